using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The progress of a login. Its duration is unknown, so the bar slows down towards the end.</summary>
sealed class LoadingBar : Node
{
    const float Rim = 9, FillSeconds = 8;

    readonly ProgressBar bar = new(460, Palette.Amber) { Size = new(460, 28) };

    public LoadingBar()
    {
        Size = new(460 + 2 * Rim, 28 + 2 * Rim);
        Add(bar);
        Add(new Label("Loading...", Look.Text.Heading, Palette.Paper), Place.Bottom(-31));
    }

    public void Begin()
    {
        bar.KillMotions();
        bar.Share = 0;
        bar.FillTo(0.95f, FillSeconds, Ease.ExpoOut);
    }

    protected override void Draw(SKCanvas canvas) => Surfaces.Glass(canvas, new(0, 0, Size.X, Size.Y), Size.Y / 2);
}
