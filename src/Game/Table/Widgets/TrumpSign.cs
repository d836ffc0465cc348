using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>What is trump in a round; a question mark until that is known.</summary>
public sealed class TrumpSign : Node
{
    public TrumpSign(float radius = 32) => Size = new(2 * radius);

    public Suits? Trump { get; set { if (Set(ref field, value)) Redraw(); } }

    protected override void Draw(SKCanvas canvas)
    {
        float radius = Size.X / 2;
        Brush.Shadow(canvas, Brush.Around(radius, radius, radius), radius, 4);
        Brush.Disc(canvas, radius, radius, radius, Palette.Paper, Palette.Sand);
        canvas.DrawCircle(radius, radius, radius, Brush.Line(Palette.Gold, 3));
        if (Trump is { } trump && TableSigns.Of(trump) is { } sign) Icons.Draw(canvas, sign, radius, radius, radius * 1.25f, TableSigns.Ink(sign));
        else Text.Draw(canvas, "?", radius, radius, Text.Title, Palette.Clay, Align.Center);
    }
}
