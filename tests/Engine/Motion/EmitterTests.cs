/*
 * Follows an emitter through start, stop and restart by drawing the stage into a small bitmap and
 * noting one character for each look.
 */
using SkiaSharp;

namespace Quellin.Engine.Tests;

public sealed class EmitterTests
{
    [Fact]
    public void Sparks_come_after_their_delay_and_the_last_ones_fly_on_when_it_stops()
    {
        using var stage = new Stage();
        using var window = new SKBitmap(160, 80);
        using var canvas = new SKCanvas(window);
        var sparks = stage.Root.Add(new Emitter(new(20), on => on.Clear(SKColors.White)) { Life = 0.5f });
        // * means that some pictures are visible, - that nothing changes any more
        char Look(double after)
        {
            stage.Run(after);
            if (!stage.Changed) return '-';
            canvas.Clear();
            stage.Draw(canvas, new(160, 80));
            return window.Pixels.Any(pixel => pixel.Alpha > 0) ? '*' : ' ';
        }

        sparks.Play(delay: 0.3f);
        string seen = $"{Look(0.2)}{Look(0.3)}{Look(2)}";
        sparks.Stop();
        seen += $"{Look(0.3)}{Look(0.3)}{Look(0.1)}";
        sparks.Play();
        // Sparks live 0.5 seconds, so some are left 0.3 seconds after the stop. At 0.6 the picture
        // changes once more, to empty, and at 0.7 nothing changes.
        Assert.Equal(" *** -*", seen + Look(0.2));
    }
}
