using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>Which build of the program reports.</summary>
public enum AnalyticsEnvironment { Development, Sandbox, Production }

/// <summary>What the program decides about its reports. All parts of the library read the same object.</summary>
public sealed class AnalyticsSettings(string appId, string appVersion)
{
    public string AppId => appId;
    public string AppVersion => appVersion;
    public AnalyticsEnvironment Environment { get; init; } = AnalyticsEnvironment.Production;
    public UserAcquisitionAdapterBase? UserAcquisitionAdapter { get; init; }

    /// <summary>For performance, load times and crashes. Without it these are counts like all else.</summary>
    public LogFacadeBase? LogServiceFacade { get; set; }

    /// <summary>The calls of the log facade are measured themselves.</summary>
    public bool LogServiceAnalyticsRequired { get; init; } = true;

    /// <summary>Reports are sent that could be left out, unless the sampler says no.</summary>
    public bool TrackNonCritical { get; init; } = true;

    /// <summary>The installation counts as reported.</summary>
    public bool WasAlreadyInstalled { get; init; }

    public Demographic Demographic { get; set; } = new();

    /// <summary>Seconds that the program needed before it started this library.</summary>
    public int ColdStartLoadTime { get; init; }

    /// <summary>After a longer pause a new session begins.</summary>
    public TimeSpan NewSessionAfterInactivityTimeSpan { get; init; } = TimeSpan.FromMinutes(15);

    /// <summary>A program that is killed loses at most so much of its session.</summary>
    public TimeSpan AutoSaveEndSessionAfterTimeSpan { get; init; } = TimeSpan.FromMinutes(1);

    public TimeSpan BetweenVisitLogTimeSpan { get; init; } = TimeSpan.FromHours(12);

    /// <summary>From this average on, frames are slow.</summary>
    public float LowFrameRateInMs { get; init; } = 1000f / 15;

    /// <summary>Each summary of frame times waits so many times longer than the one before.</summary>
    public float FrameRateLimiterMultiplier { get; init; } = 2;

    public TimeSpan SendFpsToBackendForHighFrameRatesTimeSpan { get; init; } = TimeSpan.FromSeconds(60);
    public TimeSpan SendFpsToBackendForLowFrameRatesTimeSpan { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>Longer frames count as so many milliseconds. With 0 no frame counts.</summary>
    public int MaxFrameTimeStored { get; init; } = 250;

    /// <summary>Who has begun an event and not ended it until then never will.</summary>
    public TimeSpan DiscardRecordedEventTimeSpan { get; init; } = TimeSpan.FromMinutes(5);

    /// <inheritdoc cref="DiscardRecordedEventTimeSpan"/>
    public TimeSpan MissingCodeFlowTimeSpan { get; init; } = TimeSpan.FromMinutes(5);

    public TimeSpan SendRecordedEventEveryTimeSpan { get; init; } = TimeSpan.FromSeconds(60);
    public float SentRecordedEventLimiterMultiplier { get; init; } = 2;
    public TimeSpan SendCodeFlowEveryTimeSpan { get; init; } = TimeSpan.FromSeconds(60);
    public float SentCodeFlowLimiterMultiplier { get; init; } = 2;

    /// <summary>Longer events count as this long.</summary>
    public TimeSpan MaxRecordedEventTime { get; init; } = TimeSpan.FromMinutes(1);

    /// <summary>Each group of event times reaches so many times further than the one before.</summary>
    public double RecordedEventTimePowerBase { get; init; } = 1.5;

    public int TelemetryCodeFlowLimit { get; init; } = 500;
    public int TelemetryRecordEventLimit { get; init; } = 500;

    /// <summary>All faults are logged, not only the first.</summary>
    internal bool Check()
    {
        var checks = new MultiPreconditions();
        checks.NotNull(AppId, "appId");
        checks.NotNull(AppVersion, "appVersion");
        checks.NotNull(Demographic, "Demographic");
        checks.True(ColdStartLoadTime >= 0, "ColdStartLoadTime >= 0");
        checks.True(LowFrameRateInMs >= 0, "LowFrameRateInMs >= 0");
        checks.True(FrameRateLimiterMultiplier > 0, "FrameRateLimiterMultiplier > 0");
        checks.True(MaxFrameTimeStored >= 0, "MaxFrameTimeStored >= 0");
        checks.True(SentRecordedEventLimiterMultiplier >= 0, "SentRecordedEventLimiterMultiplier >= 0");
        checks.True(SentCodeFlowLimiterMultiplier >= 0, "SentCodeFlowLimiterMultiplier >= 0");
        checks.True(RecordedEventTimePowerBase >= 0, "RecordedEventTimePowerBase >= 0");
        return checks.IsSuccessful;
    }
}
