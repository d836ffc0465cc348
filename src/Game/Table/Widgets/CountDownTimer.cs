using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A ring that empties around the remaining seconds and turns red at the end.</summary>
public class CountDownTimer : Node
{
    const string LastSecondsSound = "Last seconds";
    const float RedFadeSeconds = 0.5f;

    readonly IAudioManager audio;
    Action? onComplete;
    Motion? run;
    double due; // in game time
    float full; // 0 while it is stopped
    bool ticks, wasRunning;

    public CountDownTimer(IAudioManager audio, ApplicationResumedSignal resumed)
    {
        this.audio = audio;
        Size = new(38);
        this.Listen(resumed, OnApplicationResumed);
    }

    /// <summary>The remaining time, from 1 to 0.</summary>
    protected float Share { get; private set; }

    public int Seconds { get; private set; }

    /// <summary>How far the ring has turned red, from 0 to 1.</summary>
    protected float Haste { get; private set; }

    /// <param name="onComplete">Runs once, when the time is over. It doesn't run if the timer is stopped or disabled before, or if the
    /// duration is 0.</param>
    /// <param name="lastSeconds">The ring turns red this many seconds before the end, and a clock ticks if <paramref
    /// name="playLastSecondsSound"/> is true.</param>
    public virtual void StartCountDown(float duration, Action? onComplete, bool playLastSecondsSound = false, int lastSeconds = 4)
    {
        run?.Kill();
        this.onComplete = onComplete;
        ticks = false;
        wasRunning = false;
        Haste = 0;
        if (full == 0) full = duration;
        Show(duration);
        if (duration <= 0 || Stage == null) return;
        due = Stage.Time + duration;
        run = new Tween(this, duration, _ =>
        {
            float left = (float)(due - Stage.Time);
            Haste = Math.Clamp((lastSeconds - left) / RedFadeSeconds, 0, 1);
            Show(left);
            if (playLastSecondsSound && left <= lastSeconds) Tick();
        }, Ease.Linear).Pace(20).Then(Complete);
    }

    public virtual void StopCountDown()
    {
        run?.Kill();
        full = 0;
        onComplete = null;
        wasRunning = false;
        Show(0);
        audio.StopSfx(LastSecondsSound);
    }

    /// <summary>Pulses without an end, for a player who has unlimited time.</summary>
    protected void Pulse()
    {
        run?.Kill();
        Share = 1;
        Haste = 0;
        Alpha = 0;
        due = double.PositiveInfinity;
        run = this.FadeTo(1, 1).Repeat(Loop.BackAndForth).Pace(20);
    }

    /// <summary>The time has continued while the timer was disabled.</summary>
    protected override void OnEnable()
    {
        if (wasRunning && due > Stage!.Time) StartCountDown((float)(due - Stage.Time), null);
    }

    protected override void OnDisable()
    {
        bool runs = run is { Ended: false };
        StopCountDown();
        wasRunning = runs;
    }

    protected override void DrawNow(SKCanvas canvas, float alpha)
    {
        if (full == 0) return; // a 0 would mean that the time is over
        canvas.SaveFaded(new(0, 0, Size.X, Size.Y), alpha);
        Timers.Ring(canvas, Size.X / 2, Size.Y / 2, Size.X / 2, Share, Seconds, Haste);
        canvas.Restore();
    }

    void Show(float left)
    {
        Share = full > 0 ? Math.Clamp(left / full, 0, 1) : 0;
        Seconds = (int)MathF.Ceiling(Math.Max(0, left));
        Invalidate();
    }

    void Tick()
    {
        if (!ticks) audio.PlaySfx(LastSecondsSound, oneShot: false);
        ticks = true;
    }

    void Complete()
    {
        var tell = onComplete;
        onComplete = null;
        tell?.Invoke();
    }

    // The game's clock stands still while the computer sleeps, but the server's doesn't.
    void OnApplicationResumed(float pause)
    {
        due -= pause;
        if (run is not { Ended: false }) return;
        float left = (float)(due - Stage!.Time);
        var tell = onComplete;
        StopCountDown();
        if (left > 0) StartCountDown(left, tell);
        else tell?.Invoke();
    }
}
