using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The timer of the practice table. The player has unlimited time, so it pulses until he has answered and never ends.</summary>
public sealed class PracticeTimer(IAudioManager audio, ApplicationResumedSignal resumed) : CountDownTimer(audio, resumed)
{
    public override void StartCountDown(float duration, Action? onComplete, bool playLastSecondsSound = false, int lastSeconds = 4) => Pulse();

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        float radius = Size.X / 2;
        canvas.DrawCircle(radius, radius, radius, Brush.Fill(Palette.Night.Fade(alpha)));
        canvas.DrawCircle(radius, radius, radius - 3, Brush.Line(Palette.Gain.Fade(alpha), 4));
        Icons.Draw(canvas, Icon.Hint, radius, radius, radius, Palette.Gain.Fade(alpha));
    }
}

/// <summary>The same timer as a ring around a player's picture.</summary>
public sealed class PracticeRing(IAudioManager audio, ApplicationResumedSignal resumed) : SeatRing(audio, resumed)
{
    public override void StartCountDown(float duration, Action? onComplete, bool playLastSecondsSound = false, int lastSeconds = 4) => Pulse();
}
