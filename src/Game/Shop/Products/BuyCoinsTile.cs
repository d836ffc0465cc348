/*
 * Draws one package as a small tile for InGameBuyCoinsView, with the picture above the amount and
 * the buy button at the bottom. The texts are taken once in the constructor, so the view builds
 * new tiles when prices change. Old amounts and old prices aren't drawn here, unlike on
 * BuyCoinsItem.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A package on the sheet at the table.</summary>
sealed class BuyCoinsTile : Node
{
    readonly PackageTexts texts;
    readonly bool isCash;
    readonly int level;

    public BuyCoinsTile(ProxyProduct product, int level, float width, Action<string> startPurchase)
    {
        texts = PackageTexts.Of(product);
        isCash = product.IsCash;
        // Not capped as in BuyCoinsItem, because the sheet passes an index from 0 to 4.
        this.level = level;
        Size = new(width, 186);
        var kind = texts.IsBestValue ? Kind.Go : Kind.Primary;
        var buy = new Button(texts.Price, kind, () => startPurchase(product.Identifier)) { Size = new(width - 24, 46) };
        Add(buy, Place.Bottom(8).ByEdge);
    }

    protected override void Draw(SKCanvas canvas)
    {
        var tile = new SKRect(0, 0, Size.X, Size.Y);
        Surfaces.Paper(canvas, tile, 18);
        if (texts.IsBestValue) canvas.DrawRoundRect(SKRect.Inflate(tile, -2, -2), 16, 16, Brush.Line(Palette.Gold, 4));
        if (isCash) Goods.Notes(canvas, tile.MidX, 54, 80, level);
        else Goods.Chips(canvas, tile.MidX, 54, 80, level);
        if (texts.Tag != "") Badges.Tag(canvas, tile.MidX, 3, texts.Tag, BuyCoinsItem.ColorOf(texts), SKColors.White);
        Text.Center(canvas, texts.Amount, Brush.Box(8, 98, tile.Width - 16, 24), Text.Heading, Palette.Ink);
    }
}
