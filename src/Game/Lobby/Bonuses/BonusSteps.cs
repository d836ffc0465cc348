using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows which of five steps the player has reached: one of the factors of the daily bonus besides luck.</summary>
sealed class BonusSteps(Icon sign, string title, string[] steps) : Node
{
    const float StepHeight = 52, StepDistance = 64, Top = 76;

    /// <summary>The index of the reached step. If it is out of range, no step is highlighted.</summary>
    public int Reached { get; set { if (Set(ref field, value)) Redraw(); } } = -1;

    protected override void Draw(SKCanvas canvas)
    {
        float middle = Size.X / 2;
        Icons.Draw(canvas, sign, middle, 12, 34, Palette.Glow);
        Text.Draw(canvas, title, middle, 48, Text.Heading, Palette.Paper, Align.Center);
        for (int i = 0; i < steps.Length; i++)
        {
            var plate = Brush.Box(0, Top + i * StepDistance, Size.X, StepHeight);
            bool isReached = i == Reached;
            var color = isReached ? Palette.Orchid : Palette.Plum;
            if (isReached) canvas.DrawRoundRect(plate, 16, 16, Brush.Soft(color.Fade(0.8f), 10));
            Brush.Shade(canvas, plate, 16, color.Darker(isReached ? 0 : 0.3f), color.Darker(isReached ? 0.2f : 0.5f));
            Brush.Rim(canvas, plate, 16, isReached ? 0.6f : 0.25f);
            Text.Center(canvas, steps[i], SKRect.Inflate(plate, -8, 0), Text.Label with { Size = 20 }, isReached ? SKColors.White : Palette.Mist);
        }
    }
}
