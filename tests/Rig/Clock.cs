using Microsoft.Extensions.Time.Testing;

namespace Quellin.Rig;

/// <summary>A clock that the test advances. Timers fire at the right moments.</summary>
public sealed class Clock() : FakeTimeProvider(new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero))
{
    TimeSpan change;

    public void Pass(double seconds) => Advance(TimeSpan.FromSeconds(seconds));

    /// <summary>Somebody sets the date and the time. Timers and timestamps aren't affected.</summary>
    public void Set(DateTimeOffset time)
    {
        change += time - GetUtcNow();
        AdjustTime(time);
    }

    public override long GetTimestamp() => (GetUtcNow() - change).Ticks;
}
