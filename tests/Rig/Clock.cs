using Microsoft.Extensions.Time.Testing;

namespace Quellin.Rig;

/// <summary>A clock that the test advances. Timers fire at the right moments.</summary>
public sealed class Clock() : FakeTimeProvider(new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero))
{
    readonly Lock gate = new(); // the server reads the clock while a test sets it
    TimeSpan change;

    public void Pass(double seconds) => Advance(TimeSpan.FromSeconds(seconds));

    /// <summary>Somebody sets the date and the time. Timers and timestamps aren't affected.</summary>
    public void Set(DateTimeOffset time)
    {
        lock (gate)
        {
            change += time - GetUtcNow();
            AdjustTime(time);
        }
    }

    public override long GetTimestamp()
    {
        lock (gate) return (GetUtcNow() - change).Ticks;
    }
}
