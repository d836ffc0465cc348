using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A small chest beside a step. It can be won until its time is over.</summary>
public sealed class MiniChestController : Node
{
    const float Width = 96, ClockHeight = 104, JumpTime = 0.33f, ShrinkTime = 0.21f, LossTime = 0.72f, FadeTime = 0.25f;
    const float LossDelay = 1; // so that the player sees which one it is when the map opens

    readonly Drawing chest;
    readonly Timer clock = new(17, hasPlate: true) { WarnsAt = 10, Active = false };
    float gone;

    public MiniChestController(int step)
    {
        Step = step;
        Name = $"Chest {step}";
        Size = new(Width);
        chest = Add(new Drawing(Width, Width, Draw));
        Add(clock);
        clock.OnTimerComplete += () => TimeExpired?.Invoke();
    }

    /// <summary>Raised when its time runs out while the player sees it.</summary>
    public event Action? TimeExpired;

    public int Step { get; }
    public ChestState State { get; private set; }

    /// <summary>Call it when the chest was scaled: the timer keeps its size, so that it stays readable.</summary>
    public void AdjustClock()
    {
        clock.Scale = new(1 / Scale.X);
        clock.Place = Place.Bottom(ClockHeight);
    }

    public void SetState(ChestState state)
    {
        State = state;
        gone = 0;
        chest.Alpha = 1;
        chest.Position = default;
        clock.Active = state == ChestState.Counting;
        if (state != ChestState.Counting) clock.StopTimer();
        Active = true;
        chest.Redraw();
    }

    /// <param name="remainingSeconds">If it is 0 or less, the time has run out while the map was covered.</param>
    public void Activate(long remainingSeconds)
    {
        SetState(ChestState.Counting);
        if (remainingSeconds > 0) clock.StartTimer(remainingSeconds);
        else After(LossDelay, () => TimeExpired?.Invoke());
        clock.Alpha = 0;
        clock.FadeTo(1, FadeTime);
    }

    /// <summary>Its clock jumps and shrinks, then the chest flies off.</summary>
    public Motion Lose()
    {
        SetState(ChestState.Lost);
        clock.Active = true;
        clock.Alpha = 1;
        float size = clock.Scale.X;
        var flight = new Tween(this, LossTime, Fly, Ease.QuadIn);
        return new Timeline(this)
            .Append(clock.ScaleTo(0.9f * size, JumpTime)).Join(clock.MoveYTo(ClockHeight + 50, JumpTime))
            .Append(clock.ScaleTo(0, ShrinkTime)).Join(clock.MoveYTo(ClockHeight - 60, JumpTime))
            .Append(flight)
            .Call(() => HideLost(size));
    }

    /// <summary>Falls in from above the window.</summary>
    public Motion DropIn(float delay)
    {
        SetState(ChestState.Waiting);
        chest.Position = new(0, 900 / Scale.X, 0);
        return new Timeline(this).Wait(delay).Append(chest.MoveYTo(0, 0.5f, Ease.BounceOut));
    }

    void Fly(float share)
    {
        gone = share;
        chest.Alpha = 1 - share;
        chest.Position = new(0, 300 * share, 0);
        chest.Redraw();
    }

    void HideLost(float clockSize)
    {
        clock.Scale = new(clockSize);
        clock.Place = Place.Bottom(ClockHeight);
        Active = false;
    }

    void Draw(SKCanvas canvas, SKRect area) => HuntPieces.Chest(canvas, new(area.MidX, area.Bottom, 1), State, gone: gone);
}
