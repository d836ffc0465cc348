/*
 * Shows up to three packages as cards, and closes after 30 seconds. The constructor sizes the
 * paper, fixes the end and adds the cards; each OnEnable starts the visible timer with the time
 * that is left. A card's button dismisses the popup and then passes the product's id to buy.
 * SpecialOfferPopupItem draws one card and works out the saving on its seal.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Offers one to three packages for half a minute.</summary>
public sealed class SpecialOfferPopup : Popup
{
    const float Height = 558, Seconds = 30, Gap = 18, Widest = 312, WidestAlone = 440, Margins = 68;
    const int LastSeconds = 5, Most = 3;

    readonly CountDownTimer timer;
    readonly Motion end;
    /// <summary>
    /// The end in stage time. If the popup comes back 12 seconds after it was made, the timer
    /// starts at 18, not at 30.
    /// </summary>
    readonly double due;

    public SpecialOfferPopup(List<ProxyProduct> offers, CountDownTimer timer, Stage stage, Action<string> buy)
        : base("Special offer", WidthFor(offers.Count, stage), Height)
    {
        ClosesWithScene = true;
        this.timer = timer;
        due = stage.Time + Seconds;
        end = stage.Root.After(Seconds, RunOut); // also while another popup is in front of it
        int count = Math.Min(offers.Count, Most);
        float width = CardWidth(count, stage);
        for (int i = 0; i < count; i++)
        {
            string id = offers[i].Identifier;
            // The last card is the best, which relies on offers sorted by price. A single card
            // isn't marked, as there is nothing to compare it with.
            var item = new SpecialOfferPopupItem(offers[i], i, isBest: count > 1 && i == count - 1, new(width, Paper.Size.Y - 8), () =>
            {
                Dismiss();
                buy(id);
            });
            Paper.Add(item, Place.TopLeft(i * (width + Gap), 8).ByEdge);
        }
        timer.Size = new(68);
        Add(timer, Place.TopLeft(14, 14));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        timer.StartCountDown((float)(due - Stage!.Time), null, lastSeconds: LastSeconds);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // The motion belongs to the stage's root and would outlive the popup, so RunOut would be
        // called on a destroyed one.
        end.Kill();
    }

    void RunOut()
    {
        Dismiss();
        // A popup that isn't awake, such as one behind another, is destroyed at once instead of
        // being left to Dismiss.
        if (!Awake) Destroy();
    }

    /// <summary>
    /// Shares what the stage leaves after 140 and the gaps, up to a limit. Three cards on a width
    /// of 1000 get (1000 - 140 - 36) / 3, about 275; on 1280 it would be 368, so 312 applies. The
    /// count must be at least 1.
    /// </summary>
    static float CardWidth(int count, Stage stage) =>
        Math.Min(count == 1 ? WidestAlone : Widest, (stage.Root.Size.X - 140 - Gap * (count - 1)) / count);

    /// <summary>
    /// Runs for the base call, before the constructor's body, and so has to cap the count itself.
    /// Three cards of 312 make 936 + 36 + 68 = 1040.
    /// </summary>
    static float WidthFor(int offers, Stage stage)
    {
        int count = Math.Min(offers, Most);
        return CardWidth(count, stage) * count + Gap * (count - 1) + Margins;
    }
}

/// <summary>One package, with its former amount or price.</summary>
sealed class SpecialOfferPopupItem : Node
{
    readonly ProxyProduct product;
    readonly PackageTexts texts;
    readonly int place;
    readonly bool isBest;

    public SpecialOfferPopupItem(ProxyProduct product, int place, bool isBest, SKSize size, Action buy)
    {
        this.product = product;
        this.place = place;
        this.isBest = isBest;
        texts = PackageTexts.Of(product);
        Size = new(size.Width, size.Height);
        Add(new Button(texts.Price, isBest ? Kind.Go : Kind.Primary, buy) { Size = new(size.Width, 70) }, Place.Bottom(0).ByEdge);
    }

    protected override void Draw(SKCanvas canvas)
    {
        var picture = new SKRect(0, 0, Size.X, 236);
        Felt.Swatch(canvas, picture, 18, Felt.Colors[isBest ? 6 : 0]);
        // The last argument rises with the place: three cards get 2, 3 and 5, two cards get 2 and
        // 4.
        Goods.Chips(canvas, picture.MidX + 26, picture.MidY + 14, 200, 2 + Math.Min(place, 2) + (isBest ? 1 : 0));
        // This pattern matches only a value that isn't null, so a card without a saving gets no
        // seal.
        if (Saving() is var (number, word)) DrawSeal(canvas, picture.Left + 54, picture.Top + 54, number, word);
        if (texts.OldAmount != "") Amounts.Former(canvas, texts.OldAmount, picture.MidX, picture.Bottom + 24, Text.Heading, Palette.Clay);
        var amount = new SKRect(0, picture.Bottom + 40, Size.X, picture.Bottom + 80);
        Text.Center(canvas, texts.Amount, amount, Text.Display with { Size = 40 }, Palette.Ink);
        if (texts.OldPrice != "") Amounts.Former(canvas, texts.OldPrice, picture.MidX, Size.Y - 90, Text.Label, Palette.Clay);
    }

    (string Number, string Word)? Saving()
    {
        // A lower price takes precedence over a larger amount, as the seal has room for one.
        if (product.DiscountFrom > 0) return ($"{product.Discount}%", "OFF");
        // Also keeps the division below from a former amount of 0.
        if (product.OldAmount < 1) return null;
        // The cast keeps the fraction: 1500 instead of 1000 gives "1.5 x", and 2000 gives "2.0",
        // cut to "2 x". The invariant culture guarantees the point that Replace looks for.
        string factor = ((double)product.Amount / product.OldAmount).ToString("N1", CultureInfo.InvariantCulture);
        return ($"{factor.Replace(".0", "")} x", "COINS");
    }

    static void DrawSeal(SKCanvas canvas, float x, float y, string number, string word)
    {
        Goods.Seal(canvas, x, y, 50);
        Text.Center(canvas, number, Brush.Box(x - 38, y - 20, 76, 22), new TextStyle(27, Weight.Black), SKColors.White);
        Text.Draw(canvas, word, x, y + 15, new TextStyle(15, Weight.Black), SKColors.White, Align.Center);
    }
}
