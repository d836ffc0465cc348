using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>
/// Counts down in real time, even while the node is inactive and while the computer sleeps. It draws nothing:
/// add it to the node that shows the seconds.
/// </summary>
public sealed class Countdown : Node
{
    double waiting; // the seconds, until the node is on a stage and can use its clock
    long end;       // a timestamp of the stage's clock
    Routine? steps;

    /// <summary>Raised with the remaining whole seconds: at the start, each second, and with 0 at the end.</summary>
    public event Action<long>? Ticked;

    /// <summary>Raised at the end, but not after <see cref="Stop"/>. If the node is inactive then, it is raised when the node becomes active.</summary>
    public event Action? Completed;

    public bool IsRunning { get; private set; }

    public double SecondsLeft
    {
        get
        {
            if (!IsRunning) return 0;
            if (waiting > 0) return waiting;
            long ticks = end - Stage!.Clock.GetTimestamp();
            return Math.Max(0, (double)ticks / Stage.Clock.TimestampFrequency);
        }
    }

    /// <summary>Starts again from the beginning. 0 seconds only stop the countdown.</summary>
    public void Start(double seconds)
    {
        Stop();
        if (seconds <= 0) return;
        IsRunning = true;
        waiting = seconds;
        if (Awake) OnEnable();
    }

    public void Stop()
    {
        IsRunning = false;
        steps?.Stop();
    }

    protected override void OnEnable()
    {
        if (!IsRunning) return;
        if (waiting > 0) end = Stage!.Clock.GetTimestamp() + (long)(waiting * Stage.Clock.TimestampFrequency);
        waiting = 0;
        steps = Run(Count());
    }

    IEnumerator<Wait> Count()
    {
        for (double left = SecondsLeft; left > 0; left = SecondsLeft)
        {
            double whole = Math.Ceiling(left);
            Ticked?.Invoke((long)whole);
            yield return Wait.For(left - (whole - 1));
        }
        IsRunning = false;
        Ticked?.Invoke(0);
        Completed?.Invoke();
    }
}
