using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>
/// Counts the seconds to a moment of real time, so they go on while it is switched off and while the computer sleeps. It draws nothing:
/// add it to the node that shows them.
/// </summary>
public sealed class Countdown : Node
{
    double waiting; // seconds, until there is a stage and with it a clock
    long end;       // a timestamp of the stage's clock
    Routine? steps;

    /// <summary>Tells the whole seconds that are left: at once, then with each second, and 0 at the end.</summary>
    public event Action<long>? Ticked;

    /// <summary>The time is over. Not after <see cref="Stop"/>; if it was switched off meanwhile, as soon as it is on again.</summary>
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

    /// <summary>Begins anew. Does nothing more for 0 seconds.</summary>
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
