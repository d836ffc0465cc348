/*
 * Shows a countdown as a clock with a turning hand. Each tick of the Countdown reaches Show, which
 * renews the text, turns the hand by a quarter and starts the pulse when WarnsAt is reached. At
 * the end Complete shows zero, stops the pulse and raises OnTimerComplete. StartTimer can be
 * called again while the time runs, because it stops the old countdown and pulse first. The last
 * call replaces the displayed text while the countdown goes on beneath it.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows the remaining time. It pulses near the end.</summary>
public sealed class Timer : Node
{
    const int FirstSecond = 2; // the display ends this many seconds before the server's time
    const float WarningScale = 1.2f, WarningTime = 0.72f, TurnTime = 0.15f;

    readonly Countdown countdown = new();
    readonly float textSize;
    readonly bool hasPlate;
    Motion? warning;
    float quarter, usualScale = 1;
    string text = TextUtil.FormatTime(0);
    bool isLastCall;

    /// <param name="hasPlate">True for places without a background of their own.</param>
    public Timer(float textSize, bool hasPlate = false)
    {
        this.textSize = textSize;
        this.hasPlate = hasPlate;
        Size = new(124, 32);
        Add(countdown);
        countdown.Ticked += Show;
        countdown.Completed += Complete;
    }

    public event Action? OnTimerComplete;

    /// <summary>The remaining seconds at which it starts to pulse; 0 for never.</summary>
    public int WarnsAt { get; init; }

    public SKColor Color { get; set { if (Set(ref field, value)) Redraw(); } } = SKColors.White;

    public string Text => isLastCall ? TreasureHuntStrings.LastCall : text;

    /// <param name="time">Seconds. If it is 0, nothing changes.</param>
    public void StartTimer(long time)
    {
        // This happens for a time of 0 too: the countdown and the pulse stop, the last text stays,
        // and OnTimerComplete isn't raised.
        StopTimer();
        if (time <= 0) return;
        // With 10 seconds the countdown runs for 8. With 1 or 2 it completes at once, so the
        // listeners run before this method returns.
        if (time > FirstSecond) countdown.Start(time - FirstSecond);
        else Complete();
    }

    public void StopTimer()
    {
        countdown.Stop();
        StopWarningAnimation();
    }

    public void SetLastCall(bool value)
    {
        isLastCall = value;
        Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        var style = new TextStyle(textSize, Weight.ExtraBold);
        float half = Look.Text.Width(Text, style) / 2 + 24;
        if (hasPlate) Surfaces.Glass(canvas, new(Size.X / 2 - half, 0, Size.X / 2 + half, Size.Y), Size.Y / 2);
        Timers.Clock(canvas, Size.X / 2, Size.Y / 2, Text, Color, quarter, textSize);
    }

    void Show(long seconds)
    {
        text = TextUtil.FormatTime(seconds);
        // The seconds must match exactly, so a countdown that starts below WarnsAt doesn't pulse.
        if (seconds > 0 && seconds == WarnsAt) StartWarningAnimation();
        // Rounding makes up for a turn that was cut short, and the remainder keeps the number
        // small: 3.98 becomes 4 and then 0, and the hand turns on to 1.
        float from = MathF.Round(quarter) % 4;
        if (Awake) new Tween(this, TurnTime, share => Turn(from + share)).Pace(20);
        Redraw();
    }

    void Turn(float quarter)
    {
        this.quarter = quarter;
        Redraw();
    }

    void StartWarningAnimation()
    {
        // An old pulse has to be undone first, or its enlarged scale would be stored as the usual
        // one.
        StopWarningAnimation();
        usualScale = Scale.X;
        warning = ScaleTo(WarningScale * usualScale, WarningTime, Ease.SineInOut).Repeat(Loop.BackAndForth).Pace(30);
    }

    void StopWarningAnimation()
    {
        // Without a running pulse the scale is left alone, since usualScale may be out of date.
        if (warning is not { Ended: false }) return;
        warning.Kill();
        Scale = new(usualScale);
    }

    void Complete()
    {
        text = TextUtil.FormatTime(0);
        StopWarningAnimation();
        Redraw();
        OnTimerComplete?.Invoke();
    }
}
