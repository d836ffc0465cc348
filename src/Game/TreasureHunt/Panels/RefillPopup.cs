/*
 * Sells lives on cards that Show makes from the packages. A press on a card only raises Bought
 * with the package's number, and the popup stays open until Hide is called. Opening and closing
 * both go through Move, which drives one value from 0 to 1 or back, and Appear turns that value
 * into alpha, scale and the darkness of the mask.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Offers lives to a player who has lost his last one. It is part of the map, so that the shop can cover it.</summary>
public sealed class RefillPopup : Node
{
    const string TitleLowThird = "GET YOUR LIVES BACK\nAND LET'S WIN THIS GAME!";
    const string TitleMidThird = "HEY, DON'T GIVE UP YET!\nYOU CAN STILL WIN!";
    const string TitleHighThird = "YOU ARE SO CLOSE TO\nTHE GRAND TREASURE!";
    const float Duration = 0.25f, Smallest = 0.25f, Gap = 18;

    readonly Mask mask = new() { Active = true };
    readonly Frame frame;
    readonly Label title = new("", Text.Heading, Palette.Ink, align: Align.Center);
    readonly List<Node> cards = [];
    /// <summary>
    /// The one motion that opens or closes the popup. Move kills it before it starts another.
    /// </summary>
    Motion? motion;

    public RefillPopup()
    {
        Active = false;
        Place = Place.All();
        Add(mask, Place.Ground);
        frame = Add(new Frame(() => Declined?.Invoke()), Place.Center(0, -8));
        frame.Paper.Add(title, Place.Top(44));
    }

    /// <summary>Raised with the number of the package, 1 or 2, as the server counts them.</summary>
    public event Action<int>? Bought;

    /// <summary>Raised when the player doesn't want to buy any.</summary>
    public event Action? Declined;

    /// <summary>
    /// Turns false as soon as Hide is called, while the node stays active until it has faded.
    /// </summary>
    public bool IsOpen { get; private set; }

    /// <summary>False while the buttons are disabled, because the server hasn't answered yet.</summary>
    public bool CanBuy { set => frame.Usable = value; }

    public static string TitleFor(int step, int steps)
    {
        // The cast prevents a division of whole numbers, which would give 0 for each step before
        // the last. Of 10 steps, step 3 gets the low title, step 6 the middle one and step 7 the
        // high one.
        float progress = step / (float)steps;
        return progress <= 0.33f ? TitleLowThird : progress <= 0.66f ? TitleMidThird : TitleHighThird;
    }

    public void Show(IReadOnlyList<TreasureHuntGameEndStateResponse.LifePackage> packages, int step, int steps)
    {
        title.Text = TitleFor(step, steps);
        // The packages can differ from the last time, so the cards are made anew.
        foreach (var card in cards) card.Destroy();
        cards.Clear();
        for (int i = 0; i < Math.Min(packages.Count, BuyLivesRequest.SecondPackage); i++) AddCard(packages[i], i);
        // The buttons may still be disabled from an earlier purchase.
        CanBuy = true;
        IsOpen = Active = true;
        Move(1);
    }

    public void Hide()
    {
        if (!IsOpen) return;
        IsOpen = false;
        // Stays active during the fade, or the closing wouldn't be seen.
        Move(0).Then(() => Active = false);
    }

    void AddCard(TreasureHuntGameEndStateResponse.LifePackage package, int index)
    {
        // Two cards and the gap fill the paper.
        float width = (frame.Paper.Size.X - Gap) / 2;
        // Limits only the picture; the number of lives in the package stays as it is.
        int hearts = Math.Clamp(package.NumLives, 1, TreasureHuntModel.StartLives);
        var card = frame.Paper.Add(new Drawing(width, 270, (canvas, area) => DrawCard(canvas, area, hearts)),
            index == 0 ? Place.BottomLeft(0, 0).ByEdge : Place.BottomRight(0, 0).ByEdge);
        // A currency other than cash is shown as chips.
        var (money, kind) = package.Currency == Currency.Cash ? (Token.Cash, Kind.Go) : (Token.Chip, Kind.Primary);
        string price = TextUtil.GetFormattedChipString(package.Price);
        card.Add(new Button(money, price, kind, () => Bought?.Invoke(index + 1)) { Size = new(width, 64) }, Place.Bottom(32));
        cards.Add(card);
    }

    static void DrawCard(SKCanvas canvas, SKRect card, int hearts)
    {
        var felt = new SKRect(card.Left, card.Top, card.Right, card.Bottom - 80);
        Felt.Swatch(canvas, felt, 18, Felt.Colors[hearts == 1 ? 2 : 3]);
        // The hearts are centred as a row: three lie at -76, 0 and 76, with the second one raised.
        for (int i = 0; i < hearts; i++)
            Tokens.Draw(canvas, Token.Heart, card.MidX + (i - (hearts - 1) / 2f) * 76, felt.MidY + (i == 1 ? -10 : 4), 82);
    }

    Motion Move(float to)
    {
        motion?.Kill();
        // Starts from the current alpha, so a popup that is closed half open goes on from there
        // without a jump.
        float from = frame.Alpha;
        return motion = new Tween(this, Duration, share => Appear(float.Lerp(from, to, share)));
    }

    void Appear(float share)
    {
        frame.Alpha = share;
        // Grows from a quarter to full size: a share of 0.5 gives 0.625.
        frame.Scale = new(float.Lerp(Smallest, 1, share));
        mask.Alpha = share * Surfaces.Dark;
    }

    sealed class Frame : PopupFrame
    {
        /// <summary>
        /// Move reads its start from this alpha, so the first opening begins at 0.
        /// </summary>
        public Frame(Action close) : base("No lives left", 660, 470, close) => Alpha = 0;
    }
}
