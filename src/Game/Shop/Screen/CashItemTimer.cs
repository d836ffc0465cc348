/*
 * Draws a clock with the time that is left and counts it down. SetTime shows the first value and
 * starts the countdown; each tick then renews the text and turns the hand a step further, and the
 * end of the countdown raises Expired.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Shows how long the player still owns an item.</summary>
public sealed class CashItemTimer : Node
{
    const double Warning = 2 * 60 * 60; // seconds
    const float Turning = 0.15f;

    readonly Countdown countdown = new();
    readonly float letters;
    string text = "";
    SKColor color;
    float quarter; // turns of the hand

    public CashItemTimer(float letters = 23)
    {
        this.letters = letters;
        Size = new(letters * 7, letters * 1.4f);
        Add(countdown);
        countdown.Ticked += Tick;
        countdown.Completed += () => Expired?.Invoke();
    }

    public event Action? Expired;

    /// <param name="remainingTime">Seconds from now.</param>
    public void SetTime(long remainingTime)
    {
        Show(Math.Max(0, remainingTime));
        countdown.Start(remainingTime);
        // A time that is already used up raises Expired at once, inside this call.
        if (remainingTime <= 0) Expired?.Invoke();
    }

    protected override void Draw(SKCanvas canvas) => Timers.Clock(canvas, Size.X / 2, Size.Y / 2, text, color, quarter, letters);

    void Show(long seconds)
    {
        text = TextUtil.FormatTime(seconds);
        color = seconds > Warning ? SKColors.White : Palette.Loss.Lighter(0.25f);
        Redraw();
    }

    void Tick(long seconds)
    {
        Show(seconds);
        // Floor drops the part of a turn still under way, so the target stays a whole number: from
        // 2.6 the hand goes to 3, from 3 to 4.
        Change(() => quarter, Turn, float.Lerp, MathF.Floor(quarter) + 1, Turning, Ease.BackOut);
    }

    void Turn(float turns)
    {
        quarter = turns;
        Redraw();
    }
}
