using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The number of a player's tricks. It is invisible before the first one.</summary>
public sealed class TrickCounter : Node
{
    public TrickCounter() => Size = new(26, 32);

    public int Tricks { get; set { if (Set(ref field, value)) Redraw(); } }
    public SKColor Color { get; set { if (Set(ref field, value)) Redraw(); } }

    protected override void Draw(SKCanvas canvas)
    {
        if (Tricks > 0) Seats.Tricks(canvas, Size.X / 2, Size.Y / 2, Tricks, Color);
    }
}
