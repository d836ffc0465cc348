using System;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Analytics;

/// <summary>The state that all parts of the library share.</summary>
sealed class SharedState(AnalyticsSettings settings, TrackFacadeBase trackService, IPreferences preferences, IAppFrames app)
{
    readonly TimeProvider clock = MainLoop.Current.Clock;
    readonly string deviceModel = DeviceInfo.DeviceModel;
    readonly ClientId clientId = DeviceInfo.ClientId;
    readonly double deviceMemoryMB = DeviceInfo.DeviceMemoryMB;

    public AnalyticsSettings Settings => settings;
    public TrackFacadeBase Track => trackService;
    public AnalyticsPreferences Preferences { get; } = new(preferences, settings.AppId);
    public IAppFrames App => app;

    /// <summary>In handlers of a pause, this and <see cref="Elapsed"/> are the time at which the pause began.</summary>
    public DateTime UtcNow => clock.GetUtcNow().UtcDateTime - app.PausedFor;

    /// <summary>A steady time that doesn't depend on changes of the system clock.</summary>
    public TimeSpan Elapsed => TimeSpan.FromSeconds((double)clock.GetTimestamp() / clock.TimestampFrequency) - app.PausedFor;

    public string DeviceModel => deviceModel;
    public string CarrierName { get; } = DeviceInfo.CarrierName;

    public bool IsOffline { get; set; } = settings.IsOffline;
    public string? SessionId { get; set; }
    public bool HasStarted { get; set; }
    public GamePhase CurrentGamePhase { get; set; }
    public string CurrentUserData { get; set; } = "";

    /// <param name="operation">The name for the log message if the library hasn't started.</param>
    public bool CheckStarted(string operation)
    {
        if (!HasStarted) Log<SharedState>.Error("{0}() has been called before OnAppStarted().", operation);
        return HasStarted;
    }

    public static string Describe(GamePhase phase, string userData) => userData == "" ? $"{phase}" : $"{phase}-{userData}";

    public T Fill<T>(T builder) where T : LogBuilderBase => Fill(builder, CurrentGamePhase, CurrentUserData);

    public T Fill<T>(T builder, GamePhase phase, string userData) where T : LogBuilderBase
    {
        builder.GamePhase = Describe(phase, userData);
        builder.AppVersion = settings.AppVersion;
        builder.MemoryUsageMB = DeviceInfo.CurrentMemoryMB;
        builder.SessionId = SessionId;
        builder.DeviceModel = deviceModel;
        builder.ClientId = clientId;
        builder.DeviceMemoryMB = deviceMemoryMB;
        builder.CarrierName = CarrierName;
        return builder;
    }
}
