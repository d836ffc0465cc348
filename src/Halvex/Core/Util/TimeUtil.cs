using System;

namespace Quellin.Halvex.Core;

/// <summary>The time of day, which tests and tools may set, and its forms as a number since 1970.</summary>
public static class TimeUtil
{
    static readonly Lazy<DateTime> startTime = new(CurrentDateTime);
    static volatile object? overrideDateTimeUtc;

    public static DateTime? OverrideDateTimeUtc
    {
        get => (DateTime?)overrideDateTimeUtc;
        set => overrideDateTimeUtc = value;
    }

    /// <summary>Seconds since this was first asked.</summary>
    public static float CurrentTime
    {
        get
        {
            var start = startTime.Value;
            return (float)(CurrentDateTime() - start).TotalSeconds;
        }
    }

    public static DateTime CurrentDateTime() => OverrideDateTimeUtc ?? MainLoop.Current.Clock.GetUtcNow().UtcDateTime;
    public static long CurrentTimestamp() => DateTimeToTimestamp(CurrentDateTime());
    public static double CurrentTimestampDouble() => DateTimeToTimestampDouble(CurrentDateTime());

    /// <summary>Whole seconds, cut off towards 1970.</summary>
    public static long DateTimeToTimestamp(DateTime date) => (long)DateTimeToTimestampDouble(date);

    public static double DateTimeToTimestampDouble(DateTime date) => (date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;
    public static double DateTimeToMillisecondsTimestamp(DateTime date) => (date.ToUniversalTime() - DateTime.UnixEpoch).TotalMilliseconds;

    public static DateTime TimestampToDateTime(double seconds) => MillisecondsTimestampToDateTime(seconds * 1000);

    /// <summary>What lies beyond all dates gives the first or the last one.</summary>
    public static DateTime MillisecondsTimestampToDateTime(double ms)
    {
        if (!Preconditions.True(ms > TimeSpan.MinValue.TotalMilliseconds, "timestamp min ms")) return Utc(DateTime.MinValue);
        if (!Preconditions.True(ms < TimeSpan.MaxValue.TotalMilliseconds, "timestamp max ms")) return Utc(DateTime.MaxValue);
        var span = TimeSpan.FromMilliseconds(Math.Round(ms));
        if (!Preconditions.True(span <= DateTime.MaxValue - DateTime.UnixEpoch, "timestamp max ticks")) return Utc(DateTime.MaxValue);
        return span < DateTime.MinValue - DateTime.UnixEpoch ? Utc(DateTime.MinValue) : DateTime.UnixEpoch + span;
    }

    static DateTime Utc(DateTime date) => DateTime.SpecifyKind(date, DateTimeKind.Utc);
}
