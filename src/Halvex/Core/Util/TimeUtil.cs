using System;

namespace Quellin.Halvex.Core;

/// <summary>The current time, which tests and tools can set, and conversions from and to timestamps.</summary>
public static class TimeUtil
{
    static readonly Lazy<DateTime> startTime = new(CurrentDateTime);
    static volatile object? overrideDateTimeUtc;

    public static DateTime? OverrideDateTimeUtc
    {
        get => (DateTime?)overrideDateTimeUtc;
        set => overrideDateTimeUtc = value;
    }

    /// <summary>Seconds since the first call.</summary>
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

    /// <summary>Whole seconds since 1970, rounded towards it.</summary>
    public static long DateTimeToTimestamp(DateTime date) => (long)DateTimeToTimestampDouble(date);

    public static double DateTimeToTimestampDouble(DateTime date) => (date.ToUniversalTime() - DateTime.UnixEpoch).TotalSeconds;
    public static double DateTimeToMillisecondsTimestamp(DateTime date) => (date.ToUniversalTime() - DateTime.UnixEpoch).TotalMilliseconds;

    public static DateTime TimestampToDateTime(double seconds) => MillisecondsTimestampToDateTime(seconds * 1000);

    /// <summary>Values out of range return the first or the last possible date.</summary>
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
