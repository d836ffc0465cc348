using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>A pulsing light behind a button that the player should notice. Give it the button's size and add it before the button.</summary>
public sealed class ButtonGlow : Node
{
    readonly SKColor color;
    Motion? pulse;

    public ButtonGlow(SKColor? color = null)
    {
        this.color = color ?? Palette.Gold;
        Alpha = 0;
    }

    public void Glow()
    {
        Stop();
        pulse = FadeTo(1, 1, Ease.QuadInOut).Repeat(Loop.BackAndForth).Pace(20);
    }

    public void Stop()
    {
        pulse?.Kill();
        Alpha = 0;
    }

    protected override void OnDisable() => Stop();

    protected override void Draw(SKCanvas canvas) => canvas.DrawRoundRect(new(-8, -8, Size.X + 8, Size.Y + 8), 24, 24, Brush.Soft(color, 12));
}
