/*
 * Gathers effects on one desk: a counting wallet, a coin burst over a flash, a glowing button and
 * a row of cards with parallax shadows. OnStart sets them going for the timed moments, and buttons
 * repeat the count and the burst. The counter hands its text to Write, which stores it in amount
 * and redraws the wallet; Count reads the start of the next count back from that text.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Gallery;

/// <summary>The effects that draw attention to buttons, winnings and explanations.</summary>
sealed class EffectPage : ControlPage
{
    const float Wide = 176, High = 42;
    const float CardWidth = 110, CardHeight = 150, CardStep = 150;

    readonly CoinTextAnimator counter;
    readonly DrawnButton wallet;
    readonly Emitter burst = new(new(30), canvas => Tokens.Draw(canvas, Token.Coin, 15, 15, 30)) { Pieces = 24, Every = 0, Speed = 420 };
    readonly ButtonGlow glow = new(Palette.Leaf) { Size = new(300, 72) };
    readonly ScrollView cards = new(new(500, 200)) { HasBars = false };
    /// <summary>
    /// The wallet's text and the page's own record of the sum; Count can't parse it while it is
    /// empty.
    /// </summary>
    string amount = "";

    public EffectPage() : base("Effects")
    {
        wallet = Desk.Add(new DrawnButton(Wide, High, (canvas, area, press) => Wallets.Draw(canvas, area, Token.Chip, amount, press)), Place.Center(-400, 240));
        // Comes after the wallet is made, since Write redraws it.
        counter = wallet.Add(new CoinTextAnimator(Write));
        counter.SetAmount(128_450);
        Desk.Add(new Button("Win 2,500", Kind.Secondary, () => Count(2_500)), Place.Center(-180, 240));
        Desk.Add(new Button("Pay 1,000", Kind.Secondary, () => Count(-1_000)), Place.Center(20, 240));

        Desk.Add(new BackgroundFlashEffect(260), Place.Center(-300, -100));
        Desk.Add(burst, Place.Center(-300, -100));
        Desk.Add(new DrawnButton(160, 160, (canvas, area, _) => Tokens.Draw(canvas, Token.Trophy, area.MidX, area.MidY, 160), () => burst.Play()),
            Place.Center(-300, -100));

        Desk.Add(glow, Place.Center(280, -100));
        Desk.Add(new Button("I know the rules", Kind.Go) { Size = glow.Size }, Place.Center(280, -100));
        Desk.Add(cards, Place.Center(370, 190));
        AddCards();
    }

    public override float[] Moments => [0.3f, 0.7f, 1.5f];

    protected override void OnStart()
    {
        glow.Glow();
        burst.Play();
        Count(2_500);
        cards.ScrollTo(new(cards.Range.X, 0), 2);
    }

    // Their shadows move faster than the cards when these are scrolled away from the middle.
    void AddCards()
    {
        var kinds = Enum.GetValues<RoomKind>();
        // Room for one step per kind. Value 1 stands at 225, which relies on the enum's values
        // running from 0 without gaps.
        cards.Content.Size = new(kinds.Length * CardStep, cards.Size.Y);
        foreach (var kind in kinds)
        {
            var card = new Drawing(CardWidth, CardHeight, (canvas, area) => RoomCards.Art(canvas, area, kind, 14));
            var place = Place.Left((0.5f + (int)kind) * CardStep);
            cards.Content.Add(new ShadowParallaxScroll(card, 14), place);
            cards.Content.Add(card, place);
        }
    }

    void Count(long difference)
    {
        // A text of 128,450 is read as 128450, and a win of 2,500 then counts to 130950. While a
        // count runs, this is the number shown at that moment.
        long now = long.Parse(amount.Replace(",", ""));
        counter.Animate(now, now + difference);
    }

    void Write(string text)
    {
        amount = text;
        wallet.Redraw();
    }
}
