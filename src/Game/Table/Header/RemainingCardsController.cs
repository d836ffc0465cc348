/*
 * Tracks which cards have been played and draws the whole deck with those cards faint. Full lists
 * of remaining cards replace the set of played ids, and single cards are added to it during play.
 * Whether the grid is readable or lies under the purchase offer is worked out again when the node
 * is enabled, when the status changes, when a purchase ends and when the countdown runs out.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A grid of all cards, in which those that were played are faint. It is locked until the player has bought this view.</summary>
public sealed class RemainingCardsController : Node
{
    const float Column = 27, Row = 31.5f, LockedAlpha = 0.12f;

    /// <summary>
    /// The rows from top to bottom. This field hides the enum of the same name, which is why the
    /// values are written with Protocol in front.
    /// </summary>
    static readonly (Suits Suit, Suit Sign)[] Suits =
    [
        (Protocol.Suits.HEART, Suit.Hearts),
        (Protocol.Suits.DIAMOND, Suit.Diamonds),
        (Protocol.Suits.CLUB, Suit.Clubs),
        (Protocol.Suits.SPADE, Suit.Spades)
    ];

    readonly GameModel gameModel;
    readonly RemainingCardsService service;
    readonly CashPurchases purchases;
    readonly BuyRemainingCardsRequestSignal buy;
    readonly Drawing grid;
    readonly RemainingCardsLockedPanel lockedPanel;
    readonly Countdown timer = new();
    /// <summary>
    /// Card ids from 1 to the deck's size, numbered like CardModel.Index. The grid must be redrawn
    /// after each change.
    /// </summary>
    readonly HashSet<int> played = [];

    public RemainingCardsController(GameModel gameModel, RemainingCardsService service, CashPurchases purchases,
        BuyRemainingCardsRequestSignal buy, RemainingCardsStatusChangedSignal statusChanged, UpdateRemainingCardsSignal update,
        CashPurchaseEndedSignal purchaseEnded)
    {
        this.gameModel = gameModel;
        this.service = service;
        this.purchases = purchases;
        this.buy = buy;
        Size = new(406, 128);
        grid = Add(new Drawing(DrawGrid), Place.All());
        lockedPanel = Add(new RemainingCardsLockedPanel(BuyRemainingCards), Place.All());
        Add(timer);
        timer.Completed += CheckIsFeatureUnlocked;
        this.Listen(statusChanged, CheckIsFeatureUnlocked);
        this.Listen(purchaseEnded, CheckIsFeatureUnlocked);
        this.Listen(update, answer => SetRemainingCards(answer.RemainingCards));
    }

    /// <summary>Whether this half of the panel is shown first. Until the player has chosen, it is if he has bought it.</summary>
    public bool IsShownFirst
    {
        // A stored choice wins, even if it points to the locked view.
        get => service.IsViewChosen ?? service.IsUnlocked();
        set => service.IsViewChosen = value;
    }

    public bool IsOut(int card) => !played.Contains(card);

    /// <summary>Ids of the cards that nobody has played yet. An empty list is ignored.</summary>
    public void SetRemainingCards(int[]? cards)
    {
        if (cards is not { Length: > 0 }) return;
        played.Clear();
        // The list names the cards still out, so its complement is stored: if only id 5 is missing
        // from it, played becomes {5}.
        played.UnionWith(Enumerable.Range(1, Deck.DECK_SIZE).Except(cards));
        grid.Redraw();
    }

    /// <summary>Marks a card as played.</summary>
    public void SetCard(CardModel model)
    {
        // Cards played while the view is locked aren't recorded; a full list has to bring them in.
        // Add returns false for a card already marked, which saves a redraw.
        if (service.IsUnlocked() && played.Add(model.Index)) grid.Redraw();
    }

    public void Reset()
    {
        played.Clear();
        grid.Redraw();
    }

    public void BuyRemainingCards()
    {
        // Without a plan there is nothing to buy.
        if (service.MainItem is not { } plan) return;
        buy.Dispatch(plan.Id);
        // Checks again at once, so that the offer's button is unusable if the purchase is now
        // open.
        CheckIsFeatureUnlocked();
    }

    protected override void OnEnable() => CheckIsFeatureUnlocked();

    void CheckIsFeatureUnlocked()
    {
        bool isUnlocked = service.IsUnlocked();
        grid.Alpha = isUnlocked ? 1 : LockedAlpha;
        lockedPanel.Active = !isUnlocked;
        // When the time runs out, the timer calls this method again, and the grid is locked
        // without a message from the server.
        if (isUnlocked) timer.Start(service.RemainingSeconds);
        else if (service.MainItem is { } plan)
        {
            bool isBeingBought = purchases.IsOpen(ProtocolConstants.BuyRemainingCardsCommand, plan.Id);
            // Init rebuilds the offer from nothing, so repeated calls don't pile up labels and
            // buttons.
            lockedPanel.Init(plan, service.IsFreeForPlayer(plan), isBeingBought);
        }
    }

    void DrawGrid(SKCanvas canvas, SKRect area)
    {
        for (int row = 0; row < Suits.Length; row++) DrawSuit(canvas, Row * (row + 0.5f) + 1, Suits[row].Suit, Suits[row].Sign);
        // The plain mode has no jokers. In the others, the ranks of the jokers serve directly as
        // their card ids, without a suit's offset.
        if (gameModel.IsPlain) return;
        Marks.Star(canvas, Size.X - 12, Row, 11, InkOf((int)Ranks.BIGJOKER, Palette.Gold));
        Marks.Star(canvas, Size.X - 12, Row * 3, 11, InkOf((int)Ranks.LITTLEJOKER, Palette.Paper), hollow: true);
    }

    void DrawSuit(SKCanvas canvas, float y, Suits suit, Suit sign)
    {
        var ink = SuitSigns.Bright(sign);
        SuitSigns.Draw(canvas, sign, 12, y, 17, ink);
        for (var rank = Ranks.TWO; rank <= Ranks.ACE; rank++)
        {
            // TWO counts as 1, so it stands at 44 and each higher rank 27 further right.
            float x = 44 + ((int)rank - 1) * Column;
            // The id is thirteen per suit plus the rank, and must agree with CardModel.Index or
            // the wrong card turns faint.
            Text.Draw(canvas, TextOf(rank), x, y, Text.Label with { Size = 17 }, InkOf((int)suit * 13 + (int)rank, ink), Align.Center);
        }
    }

    SKColor InkOf(int card, SKColor ink) => IsOut(card) ? ink : Palette.Mist.Fade(0.25f);

    /// <summary>
    /// Number cards show their value plus one, so TWO gives "2"; from the jack on it is the first
    /// letter of the name, as in "J".
    /// </summary>
    static string TextOf(Ranks rank) => rank < Ranks.JACK ? $"{(int)rank + 1}" : $"{rank}"[..1];
}
