/*
 * Replaces the system time with a value that moves only when a test calls Pass or Sleep.
 * CreateTimer puts an Alarm into a locked list; Pass rings the due ones in order of time, on the
 * calling thread.
 */
namespace Quellin.Framework.Tests;

/// <summary>A clock that the test advances. Timers fire at the right moments.</summary>
sealed class Clock : TimeProvider
{
    readonly List<Alarm> alarms = [];
    DateTimeOffset now = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// Must match GetTimestamp, which returns ticks, or elapsed times would be wrong.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public int AlarmsSet { get { lock (alarms) return alarms.Count; } }

    public override DateTimeOffset GetUtcNow() => now;
    public override long GetTimestamp() => now.Ticks;

    public void Pass(double seconds)
    {
        var end = now + TimeSpan.FromSeconds(seconds);
        // Searched anew each round, because a callback may set another alarm. If one due at 4 s
        // sets the next for 4 s later, Pass(10) rings at 4 and at 8.
        while (Next(end) is { } alarm)
        {
            // After Sleep an alarm can be overdue; the clock must not go back to it.
            if (now < alarm.Due) now = alarm.Due;
            alarm.Ring();
        }
        now = end;
    }

    /// <summary>The computer is asleep: time passes, but timers fire only afterwards.</summary>
    public void Sleep(double seconds) => now += TimeSpan.FromSeconds(seconds);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var alarm = new Alarm(this, () => callback(state));
        alarm.Change(dueTime, period);
        return alarm;
    }

    Alarm? Next(DateTimeOffset end)
    {
        lock (alarms) return alarms.Where(alarm => alarm.Due <= end).MinBy(alarm => alarm.Due);
    }

    /// <summary>A timer that fires once; no test needs more.</summary>
    sealed class Alarm(Clock clock, Action ring) : ITimer
    {
        public DateTimeOffset Due { get; private set; }

        public void Ring()
        {
            // Taken off the list before the callback, which may set this timer again through
            // Change.
            Dispose();
            ring();
        }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock.alarms)
            {
                clock.alarms.Remove(this);
                if (dueTime == Timeout.InfiniteTimeSpan) return true;
                Due = clock.now + dueTime;
                clock.alarms.Add(this);
            }
            return true;
        }

        public void Dispose()
        {
            lock (clock.alarms) clock.alarms.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
