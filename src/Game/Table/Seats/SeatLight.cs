using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// The light behind a player. It pulses in the colour of his remaining time during his turn, and in that of his team at the start.
/// </summary>
sealed class SeatLight : Node
{
    public SeatLight()
    {
        Size = new(2 * Seats.Radius);
        Alpha = 0;
    }

    public required Func<SKColor> Color { get; init; }

    /// <param name="loops">Fading in and fading out count as one each; -1 repeats without end.</param>
    /// <param name="duration">Seconds for both together.</param>
    public Motion Breathe(int loops, float duration)
    {
        Stop();
        return FadeTo(1, duration / 2, Ease.QuadInOut).Repeat(Loop.BackAndForth, loops).Pace(20);
    }

    public void Stop()
    {
        KillMotions();
        Alpha = 0;
    }

    protected override void DrawNow(SKCanvas canvas, float alpha) =>
        Avatars.Glow(canvas, Seats.Radius, Seats.Radius, Seats.Radius, Color(), alpha);
}
