using System.Runtime.InteropServices;

namespace Quellin.Engine;

/// <summary>The computer's clock. Whether .NET's own timestamps include the time that the computer sleeps depends on the system.</summary>
public sealed partial class SystemClock : TimeProvider
{
    /// <summary>Its timestamps include the time that the computer sleeps.</summary>
    public static readonly SystemClock Real = new(linux: 7, mac: 6);

    /// <summary>Its timestamps stand still while the computer sleeps.</summary>
    public static readonly SystemClock Awake = new(linux: 1, mac: 8);

    readonly int id;

    SystemClock(int linux, int mac) => id = OperatingSystem.IsMacOS() ? mac : linux;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        long ticks;
        if (!OperatingSystem.IsWindows())
        {
            _ = clock_gettime(id, out var time);
            ticks = time.Seconds * TimeSpan.TicksPerSecond + time.Nanoseconds / TimeSpan.NanosecondsPerTick;
        }
        else if (this == Real) QueryInterruptTimePrecise(out ticks);
        else QueryUnbiasedInterruptTimePrecise(out ticks);
        return ticks;
    }

    readonly record struct Moment(nint Seconds, nint Nanoseconds);

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out Moment time);

    [LibraryImport("api-ms-win-core-realtime-l1-1-1")]
    private static partial void QueryInterruptTimePrecise(out long ticks);

    [LibraryImport("api-ms-win-core-realtime-l1-1-1")]
    private static partial void QueryUnbiasedInterruptTimePrecise(out long ticks);
}
