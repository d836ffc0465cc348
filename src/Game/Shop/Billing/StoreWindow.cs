/*
 * Shows a package with its price and reports the player's decision through one of two callbacks.
 * The constructor builds a dark mask and a sheet with the buttons; DrawSheet paints the rest from
 * the product and level captured there. Both buttons and OnEscape go through Answer, which lets
 * only the first decision count. The window doesn't close itself: its owner does that, at once
 * after a refusal, but after a confirmation only when the purchase has an outcome.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The window of the pretend store. It always shows that no real money is taken.</summary>
sealed class StoreWindow : ForegroundWindow
{
    const float Width = 580, Height = 456;

    readonly Mask mask = new() { Active = true, Alpha = Surfaces.Dark };
    readonly Node sheet;
    readonly Button buy, cancel;
    readonly Action refuse;

    /// <param name="level">0 is the smallest package.</param>
    public StoreWindow(ProxyProduct? product, int level, string player, Action confirm, Action refuse)
    {
        this.refuse = refuse;
        Add(mask, Place.Ground);
        sheet = Add(new Drawing(Width, Height, (canvas, area) => DrawSheet(canvas, area, product, level)), Place.Center());
        // The pivot at the right middle keeps the name's right edge fixed, so a long name grows to
        // the left.
        sheet.Add(new Label(player, Text.Body, Palette.Clay), Place.TopRight(30, 42) with { Pivot = new(1, 0.5f) });
        cancel = sheet.Add(
            new Button("Cancel", Kind.Secondary, () => Answer(refuse)) { Size = new(200, 64) }, Place.BottomLeft(30, 30).ByEdge);
        buy = sheet.Add(new Button("Buy", Kind.Go, () => Answer(confirm)) { Size = new(304, 64) }, Place.BottomRight(30, 30).ByEdge);
    }

    protected override void OnEscape()
    {
        if (cancel.Usable) Answer(refuse);
    }

    void Answer(Action answer)
    {
        // Disabled before the callback runs, since the window may stay visible for a while;
        // OnEscape checks the same flag.
        buy.Usable = cancel.Usable = false;
        answer();
    }

    static void DrawSheet(SKCanvas canvas, SKRect area, ProxyProduct? product, int level)
    {
        Surfaces.Paper(canvas, area, 28);
        Icons.Draw(canvas, Icon.Shop, 44, 42, 28, Palette.Clay);
        Text.Draw(canvas, "Store", 68, 42, Text.Heading, Palette.Ink);
        canvas.DrawLine(24, 76, area.Right - 24, 76, Brush.Line(Palette.Sand, 2));
        // A product that is unknown or has no amount is left out, but the sheet and the promise
        // still appear.
        if (product is { Amount: > 0 }) DrawProduct(canvas, Brush.Box(30, 100, 132, 132), product, level);
        DrawPromise(canvas, new(30, 258, area.Right - 30, 330));
    }

    static void DrawProduct(SKCanvas canvas, SKRect picture, ProxyProduct product, int level)
    {
        Felt.Swatch(canvas, picture, 20, Felt.Colors[6]);
        // Levels above 5 share the picture of level 5; level 7, for example, is drawn as 5.
        if (product.IsCash) Goods.Notes(canvas, picture.MidX, picture.MidY, 112, Math.Min(level, 5));
        else Goods.Chips(canvas, picture.MidX, picture.MidY, 118, Math.Min(level, 5));
        string name = $"{product.Amount.ToString("N0", CultureInfo.InvariantCulture)} {(product.IsCash ? "cash" : "coins")}";
        Text.Draw(canvas, name, picture.Right + 26, picture.Top + 42, Text.Title, Palette.Ink);
        Text.Draw(canvas, "Quellin", picture.Right + 26, picture.Top + 72, Text.Body, Palette.Clay);
        Text.Draw(canvas, PackageTexts.PriceOf(product), picture.Right + 26, picture.Top + 108, Text.Title, Palette.Ink);
    }

    static void DrawPromise(SKCanvas canvas, SKRect plate)
    {
        canvas.DrawRoundRect(plate, 16, 16, Brush.Fill(Palette.Leaf.Fade(0.16f)));
        canvas.DrawRoundRect(plate, 16, 16, Brush.Line(Palette.Leaf.Darker(0.15f), 2));
        // The disc ends at 38 + 20 = 58, which leaves 16 before the texts at 74.
        Brush.Disc(canvas, plate.Left + 38, plate.MidY, 20, Palette.Leaf, Palette.Leaf.Darker(0.2f));
        Icons.Draw(canvas, Icon.Check, plate.Left + 38, plate.MidY, 26, SKColors.White);
        Text.Draw(canvas, "This is a pretend purchase", plate.Left + 74, plate.MidY - 11, Text.Label, Palette.Ink);
        Text.Draw(canvas, "You won't be charged any real money.", plate.Left + 74, plate.MidY + 13, Text.Body, Palette.Ink);
    }
}
