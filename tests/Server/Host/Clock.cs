/*
 * Holds a time that stands still until Pass moves it, and rings the timers that fall due on the
 * way. CreateTimer hands out an Alarm, which stays in alarms while it waits; Pass takes the due
 * ones out and rings them. The lock guards now and alarms, and callbacks run after it is released.
 */
namespace Quellin.Server.Tests;

/// <summary>Time that passes when the test says so, for waits and timers too.</summary>
sealed class Clock : TimeProvider
{
    readonly Lock guard = new();
    readonly List<Alarm> alarms = [];
    DateTimeOffset now = new(2030, 1, 1, 12, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override DateTimeOffset GetUtcNow() { lock (guard) return now; }
    public override long GetTimestamp() => GetUtcNow().Ticks;

    public void Pass(double seconds)
    {
        List<Alarm> ringing;
        lock (guard)
        {
            now += TimeSpan.FromSeconds(seconds);
            // The comparison includes the exact moment, so a wait of 3 seconds rings at Pass(3).
            // Alarms ring in the order in which they were last set.
            ringing = alarms.FindAll(alarm => alarm.Due <= now);
            alarms.RemoveAll(ringing.Contains);
        }
        foreach (var alarm in ringing) alarm.Ring();
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var alarm = new Alarm(this, () => callback(state));
        alarm.Change(dueTime, period);
        return alarm;
    }

    sealed class Alarm(Clock clock, Action ring) : ITimer
    {
        public DateTimeOffset Due { get; private set; }
        public void Ring() => ring();

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            if (dueTime == TimeSpan.Zero) ring();
            lock (clock.guard)
            {
                // Removing first keeps an alarm from being listed twice. A negative dueTime, such
                // as Timeout.InfiniteTimeSpan, only cancels.
                clock.alarms.Remove(this);
                if (dueTime > TimeSpan.Zero)
                {
                    Due = clock.now + dueTime;
                    clock.alarms.Add(this);
                }
            }
            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        public ValueTask DisposeAsync() { Dispose(); return default; }
    }
}
