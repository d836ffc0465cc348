/*
 * Gives tests a time that stands still until Pass moves it, with timestamps counted in the ticks
 * of TimeSpan.
 */
namespace Quellin.Protocol.Tests;

sealed class Clock : TimeProvider
{
    DateTimeOffset now = DateTimeOffset.UnixEpoch;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public void Pass(double seconds) => now += TimeSpan.FromSeconds(seconds);
    public override DateTimeOffset GetUtcNow() => now;
    public override long GetTimestamp() => now.Ticks;
}
