/*
 * Builds the shop page that sells the remaining-cards view: a drawn sample on the left, a text and
 * up to three plans on the right. ShowPlans stores the offers, and LayOutPlans turns them into
 * rows whose buttons raise Clicked with the row's index. Time and purchase results go to a
 * ShopCashItemBehaviour, which OnResize creates anew. Since the new one knows nothing of earlier
 * calls, OnResize raises Shown again while the page is awake, so that a listener can supply the
 * data once more.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows and sells the view of the remaining cards.</summary>
public sealed class ShopRemainingCardsController : Node
{
    const int SecondsInDay = 86_400, MostPlans = 3;

    // One digit for each rank from ace to king: 1 is a card that was played.
    static readonly string[] Played = ["0100110000101", "1000011010010", "0010100011000", "0110001000011"];
    static readonly string[] Ranks = ["A", "2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K"];

    readonly Node plans = new();
    /// <summary>
    /// Null until the first OnResize. Before that, ShowPlans still keeps its offers, but the other
    /// calls have no effect.
    /// </summary>
    ShopCashItemBehaviour? cashItemBehaviour;
    IReadOnlyList<(RemainingCardsModel Plan, int Price)> offers = [];

    public event Action? Shown;

    /// <summary>Raised with the index of the plan.</summary>
    public event Action<int>? Clicked;

    public event Action? Expired;

    /// <param name="offers">With the price for this player.</param>
    public void ShowPlans(IEnumerable<(RemainingCardsModel Plan, int Price)> offers)
    {
        this.offers = [.. offers.Take(MostPlans)];
        LayOutPlans();
        cashItemBehaviour?.ForSale(0, 0, false);
    }

    public void ShowTime(int seconds) => cashItemBehaviour?.Purchased(seconds, animate: false);
    /// <summary>
    /// The index must lie within the offers that ShowPlans kept, or the lookup throws. The plan's
    /// full term is passed on: 7 days give 7 * 86,400 = 604,800 seconds.
    /// </summary>
    public void ShowPurchase(int index) => cashItemBehaviour?.Purchased(offers[index].Plan.Days * SecondsInDay, animate: true);
    public void ShowNotEnoughCash() => cashItemBehaviour?.NotEnoughCash();

    protected override void OnEnable() => Shown?.Invoke();

    protected override void OnResize()
    {
        // The node with the plans is used again, so it has to leave the old ShopCashItemBehaviour
        // before the new one receives it.
        plans.Parent?.Remove(plans);
        Clear();
        // Keeps 430 units free on the right for text and plans. At a width of 1,000 the right edge
        // is min(600, 570) = 570; from 1,075 upwards the 60% share is the smaller value.
        var picture = new SKRect(10, 10, Math.Min(Size.X * 0.6f, Size.X - 430), Size.Y - 10);
        var foot = new SKRect(picture.Right + 28, 150, Size.X - 24, Size.Y - 38);
        cashItemBehaviour = Add(new ShopCashItemBehaviour(Size, picture, foot, DrawView, plans));
        cashItemBehaviour.Expired += () => Expired?.Invoke();
        Add(new Label("See at any time which cards\nare still in play.", Text.Heading, align: Align.Center),
            Place.TopLeft(foot.MidX, 74));
        LayOutPlans();
        if (Awake) Shown?.Invoke();
    }

    void LayOutPlans()
    {
        plans.Clear();
        // A row is 116 high, so steps of 132 leave gaps of 16.
        for (int i = 0; i < offers.Count; i++) plans.Add(MakePlan(i), Place.Top(i * 132).ByEdge);
    }

    Drawing MakePlan(int index)
    {
        // The row takes its width from the plans node, which is why OnResize lays the plans out
        // again.
        var (plan, price) = offers[index];
        var row = new Drawing(plans.Size.X, 116, (canvas, area) => Surfaces.Plate(canvas, area));
        row.Add(new Label($"UNLOCK FOR\n{plan.Days} DAYS", Text.Heading), Place.Left(24) with { Pivot = new(0, 0.5f) });
        row.Add(PriceButton.For(price, () => Clicked?.Invoke(index), new(172, 62)), Place.Right(20) with { Pivot = new(1, 0.5f) });
        return row;
    }

    static void DrawView(SKCanvas canvas, SKRect picture)
    {
        Felt.Swatch(canvas, picture, 14, Felt.Colors[0]);
        var plate = SKRect.Inflate(picture, -picture.Width * 0.045f, -70);
        Surfaces.Glass(canvas, plate, 24);
        // The cells begin 76 from the plate's left edge, behind the suit's sign, and 24 stay free
        // on the right.
        float step = (plate.Width - 100) / 13, row = (plate.Height - 40) / 4;
        for (int suit = 0; suit < 4; suit++)
        {
            float y = plate.Top + 20 + row * (suit + 0.5f);
            SuitSigns.Draw(canvas, (Suit)suit, plate.Left + 42, y, 34, SuitSigns.Bright((Suit)suit));
            for (int rank = 0; rank < 13; rank++)
            {
                var place = Brush.Box(plate.Left + 76 + rank * step, y - 27, step - 6, 54);
                DrawCard(canvas, place, Ranks[rank], (Suit)suit, Played[suit][rank] == '1');
            }
        }
    }

    static void DrawCard(SKCanvas canvas, SKRect place, string rank, Suit suit, bool isPlayed)
    {
        if (isPlayed) Surfaces.Well(canvas, place, 7, Palette.Night.Fade(0.5f));
        else Brush.Shade(canvas, place, 7, Palette.Paper, Palette.Cream);
        Text.Center(canvas, rank, place, Text.Heading, isPlayed ? Palette.Mist.Fade(0.25f) : SuitSigns.Ink(suit));
    }
}

