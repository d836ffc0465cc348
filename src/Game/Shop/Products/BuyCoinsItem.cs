/*
 * Draws a shop card for one package and starts its purchase from a button. The constructor turns
 * the product into texts once, so a card keeps the prices known at that moment and must be built
 * anew to show others. Draw paints the ground first, then the picture, then the texts, and passes
 * the felt colour that DrawGround chose on to the picture.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A package of chips or cash in the shop.</summary>
public sealed class BuyCoinsItem : Node
{
    const float Radius = 24, Edge = 10;

    readonly PackageTexts texts;
    readonly bool isCash;
    readonly int level;

    /// <param name="level">0 is the smallest package.</param>
    public BuyCoinsItem(ProxyProduct product, int level, SKSize size, Action<string> startPurchase)
    {
        texts = PackageTexts.Of(product);
        isCash = product.IsCash;
        // Levels above 5 share the picture of level 5, so 7 becomes 5.
        this.level = Math.Min(level, 5);
        // Must be set before the button is made, because Side and Picture are calculated from
        // Size.
        Size = new(size.Width, size.Height);
        var kind = texts.IsBestValue ? Kind.Go : Kind.Primary;
        var buy = new Button(texts.Price, kind, () => startPurchase(product.Identifier)) { Size = new(Side.Width, 58) };
        Add(buy, Place.TopLeft(Side.Left, Side.Bottom - 74).ByEdge);
    }

    /// <summary>
    /// On a card 300 wide the picture runs from 10 to 148 (10 + 138), and the side with the texts
    /// from 162 to 284.
    /// </summary>
    SKRect Picture => new(Edge, Edge, Edge + Size.X * 0.46f, Size.Y - Edge);
    SKRect Side => new(Picture.Right + 14, 0, Size.X - 16, Size.Y);

    protected override void Draw(SKCanvas canvas)
    {
        var felt = DrawGround(canvas, new(0, 0, Size.X, Size.Y));
        Stall.Case(canvas, Picture, felt, DrawGoods);
        float y = Side.MidY - 18;
        if (texts.OldAmount != "") Amounts.Former(canvas, texts.OldAmount, Side.MidX, y - 27, Text.Label, Palette.Clay);
        Text.Center(canvas, texts.Amount, new(Side.Left, y - 10, Side.Right, y + 20), Text.Title with { Size = 34 }, Palette.Ink);
        if (texts.OldPrice != "") Amounts.Former(canvas, texts.OldPrice, Side.MidX, Side.Bottom - 92, Text.Label, Palette.Clay);
        if (texts.Tag != "") Badges.Tag(canvas, Side.MidX, 30, texts.Tag, ColorOf(texts), SKColors.White);
    }

    /// <summary>
    /// BuyCoinsTile uses this too, so a change affects both the shop and the sheet at the table.
    /// Discount tags get the last colour.
    /// </summary>
    public static SKColor ColorOf(PackageTexts texts) =>
        texts.IsBestValue ? Palette.Leaf.Darker(0.25f) : texts.IsMostPopular ? Palette.Sky.Darker(0.2f) : Palette.Loss;

    void DrawGoods(SKCanvas canvas, SKRect area)
    {
        if (isCash) Goods.Notes(canvas, area.MidX, area.MidY, area.Width * 0.9f, level);
        else Goods.Chips(canvas, area.MidX, area.MidY, area.Width * 0.94f, level);
    }

    // The best and the most popular package have a background of their own.
    FeltColor DrawGround(SKCanvas canvas, SKRect card)
    {
        // The glow has to be painted before the paper, which would otherwise lie beneath it.
        if (texts.IsBestValue) canvas.DrawRoundRect(card, Radius, Radius, Brush.Soft(Palette.Gold.Fade(0.8f), 12));
        Surfaces.Paper(canvas, card, Radius);
        if (texts.IsBestValue) Brush.Shade(canvas, card, Radius, Palette.Gold.Fade(0.04f), Palette.Gold.Fade(0.42f));
        if (!texts.IsBestValue && !texts.IsMostPopular) return Felt.Colors[0];
        var outline = texts.IsBestValue ? Palette.Gold : Palette.Sky;
        // The inset of 2 is half the line's width of 4, which keeps the outline inside the card.
        canvas.DrawRoundRect(SKRect.Inflate(card, -2, -2), Radius - 2, Radius - 2, Brush.Line(outline, 4));
        return Felt.Colors[texts.IsBestValue ? 6 : 2];
    }
}
