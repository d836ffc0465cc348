/*
 * Draws bursts that repeat until Stop is called. Play notes the time and runs Burn, which asks for
 * a new drawing in each frame; DrawNow works out the state of each burst from the time alone.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Bursts in the evening sky, for as long as they play.</summary>
public sealed class TreasureHuntFireworks : Node
{
    const float Life = 1.6f;

    /// <summary>
    /// X counts from the middle, for a width of 1422, and is scaled to the real one.
    /// </summary>
    static readonly (float X, float Y, float Size, SKColor Color, float Delay)[] bursts =
    [
        (-520, 190, 170, Palette.Gold, 0), (500, 150, 150, Palette.Players[1], 0.5f), (-350, 420, 110, Palette.Players[0], 0.9f),
        (420, 400, 130, Palette.Players[2], 0.3f), (-340, 84, 84, Palette.Players[3].Lighter(0.3f), 1.2f),
    ];

    double began;
    bool isPlaying;

    public void Play()
    {
        began = Stage!.Time;
        isPlaying = true;
        Run(Burn());
    }

    public void Stop() => isPlaying = false;

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        if (!isPlaying) return;
        float time = (float)(Stage!.Time - began);
        foreach (var (x, y, size, color, delay) in bursts)
        {
            // Negative until the burst's delay is over. An age of 2.4 gives 0.8 / 1.6, halfway
            // through the second round.
            float age = time - delay;
            if (age >= 0) Festive.Firework(canvas, Size.X / 2 + x * Size.X / 1422, y, size, color.Fade(alpha), age % Life / Life);
        }
    }

    IEnumerator<Wait> Burn()
    {
        while (isPlaying)
        {
            Invalidate();
            yield return Wait.Frame;
        }
        // One last drawing, which clears the sky after the stop.
        Invalidate();
    }
}
