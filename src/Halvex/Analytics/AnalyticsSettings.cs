using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>The kind of build that sends the reports.</summary>
public enum AnalyticsEnvironment { Development, Sandbox, Production }

/// <summary>The settings of the reports. All parts of the library share one object.</summary>
public sealed class AnalyticsSettings(string appId, string appVersion)
{
    public string AppId => appId;
    public string AppVersion => appVersion;
    public AnalyticsEnvironment Environment { get; init; } = AnalyticsEnvironment.Production;
    public UserAcquisitionAdapterBase? UserAcquisitionAdapter { get; init; }

    /// <summary>Whether the program starts without a connection. <see cref="AnalyticsService.SetOfflineStatus"/> changes it later.</summary>
    public bool IsOffline { get; init; }

    /// <summary>For performance, load times and crashes. If it is null, these are reported as counts.</summary>
    public LogFacadeBase? LogServiceFacade { get; set; }

    /// <summary>Whether calls of the log facade are measured, too.</summary>
    public bool LogServiceAnalyticsRequired { get; init; } = true;

    /// <summary>Whether less important reports are sent, unless the sampler decides otherwise.</summary>
    public bool TrackNonCritical { get; init; } = true;

    /// <summary>The installation was already reported.</summary>
    public bool WasAlreadyInstalled { get; init; }

    public Demographic Demographic { get; set; } = new();

    /// <summary>How many seconds the program took before it started this library.</summary>
    public int ColdStartLoadTime { get; init; }

    /// <summary>A new session begins after a pause that is longer than this.</summary>
    public TimeSpan NewSessionAfterInactivityTimeSpan { get; init; } = TimeSpan.FromMinutes(15);

    /// <summary>If the program is killed, at most this much of the session is lost.</summary>
    public TimeSpan AutoSaveEndSessionAfterTimeSpan { get; init; } = TimeSpan.FromMinutes(1);

    public TimeSpan BetweenVisitLogTimeSpan { get; init; } = TimeSpan.FromHours(12);

    // For the facts about the user, unless a sign-in repeats them all.
    public TimeSpan BetweenLanguageLogTimeSpan { get; init; } = TimeSpan.FromDays(7);
    public TimeSpan BetweenDemographicLogTimeSpan { get; init; } = TimeSpan.FromDays(7);
    public TimeSpan BetweenNotificationLogTimeSpan { get; init; } = TimeSpan.FromDays(7);

    /// <summary>If the average frame takes at least this long, frames count as slow.</summary>
    public float LowFrameRateInMs { get; init; } = 1000f / 15;

    /// <summary>The interval between summaries of frame times grows by this factor.</summary>
    public float FrameRateLimiterMultiplier { get; init; } = 2;

    public TimeSpan SendFpsToBackendForHighFrameRatesTimeSpan { get; init; } = TimeSpan.FromSeconds(60);
    public TimeSpan SendFpsToBackendForLowFrameRatesTimeSpan { get; init; } = TimeSpan.FromSeconds(15);

    /// <summary>Longer frames count as this many milliseconds. 0 switches off the measurement.</summary>
    public int MaxFrameTimeStored { get; init; } = 250;

    /// <summary>Events that aren't ended within this time are discarded.</summary>
    public TimeSpan DiscardRecordedEventTimeSpan { get; init; } = TimeSpan.FromMinutes(5);

    /// <inheritdoc cref="DiscardRecordedEventTimeSpan"/>
    public TimeSpan MissingCodeFlowTimeSpan { get; init; } = TimeSpan.FromMinutes(5);

    public TimeSpan SendRecordedEventEveryTimeSpan { get; init; } = TimeSpan.FromSeconds(60);
    public float SentRecordedEventLimiterMultiplier { get; init; } = 2;
    public TimeSpan SendCodeFlowEveryTimeSpan { get; init; } = TimeSpan.FromSeconds(60);
    public float SentCodeFlowLimiterMultiplier { get; init; } = 2;

    /// <summary>Longer events count as this long.</summary>
    public TimeSpan MaxRecordedEventTime { get; init; } = TimeSpan.FromMinutes(1);

    /// <summary>The range of each group of event times is larger than the previous one by this factor.</summary>
    public double RecordedEventTimePowerBase { get; init; } = 1.5;

    public int TelemetryCodeFlowLimit { get; init; } = 500;
    public int TelemetryRecordEventLimit { get; init; } = 500;

    /// <summary>Logs all errors, not only the first.</summary>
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
