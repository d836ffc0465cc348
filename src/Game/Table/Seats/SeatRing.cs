using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The remaining time of a player's turn, as a ring around his picture.</summary>
public class SeatRing : CountDownTimer
{
    public SeatRing(IAudioManager audio, ApplicationResumedSignal resumed) : base(audio, resumed)
    {
        Size = new(2 * Seats.Radius);
        Active = false;
    }

    public SKColor Color => Palette.Mix(Palette.Gain, Palette.Loss, Haste);

    protected override void DrawNow(SKCanvas canvas, float alpha) =>
        Avatars.Ring(canvas, Seats.Radius, Seats.Radius, Seats.Radius, Color.Fade(alpha), Share);
}
