/*
 * Owns the track and analytics services from the start of the game to its end. Start builds the
 * track service first and the analytics on top of it, then registers End to run on quitting, which
 * takes them down in reverse. Users read Track and Analytics and must expect null outside that
 * time. Calls that the track service drops are logged and passed on to the analytics layer.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Halvex.Analytics;
using Quellin.Halvex.Services;

namespace Quellin.Game;

/// <summary>
/// Creates the services for tracking and analytics. They are null before <see cref="Start"/> and after the end of the game; reports are
/// ignored then.
/// </summary>
public sealed class TrackingPackages(
    HalvexPackageProvider provider, IRoutineRunner runner, Stage stage, DataFolder folder, IAnalyticsLayer analyticsLayer,
    IKeltraLogger logger)
{
    TrackPackage? trackPackage;
    AnalyticsSettings? settings;

    public BatchedTrackService? Track { get; private set; }
    public AnalyticsService? Analytics { get; private set; }

    public void Start()
    {
        trackPackage = new(provider.ServicesCommon, provider.HeartBeat, provider.NetPackage, folder.Path(""));
        Track = trackPackage.Service!;
        // Subscribed before anything else uses the service, so that no dropped call is missed.
        Track.OnCallDropped += OnCallDropped;
        bool isProduction = BuildInfo.BuildType == BuildType.PRODUCTION;
        settings = new(HalvexPackageProvider.AppId, BuildInfo.BuildNumber)
        {
            Environment = isProduction ? AnalyticsEnvironment.Production : AnalyticsEnvironment.Development
        };
        // The analytics library sends its events through this wrapper, so it needs both the track
        // service and the provider's client, which must exist by now.
        var facade = new HvkTrackServiceWrapper(provider.ServicesCommon.Client!, Track);
        Analytics = new AnalyticsPackage(settings, facade, provider.Preferences, new StageFrames(stage)).AnalyticsService!;
        Analytics.OnAppStarted();
        runner.AddOnQuitListener(End);
    }

    public void SetDemographic(Demographic demographic)
    {
        // Changes the same settings object that Start gave to the analytics package. Before Start
        // there is none, and the value is dropped.
        if (settings != null) settings.Demographic = demographic;
    }

    // Unsent calls are stored on the disk, and sent after the next login.
    void End()
    {
        // Comes first, while the track service that the analytics sends through still works. Both
        // properties are null before the package is disposed, so no user finds a disposed service
        // in them.
        Analytics?.OnAppShutdown();
        Analytics = null;
        Track = null;
        trackPackage?.Dispose();
    }

    void OnCallDropped(object? sender, TrackCallDroppedEventArgs drop)
    {
        logger.D($"hTrack : event dropped cause{drop.Cause}");
        analyticsLayer.LogEvent("HTCallDropped", new Dictionary<string, string>
        {
            ["call"] = $"{drop.DroppedCall.Json}|{drop.DroppedCall.Hvid}|********|{drop.DroppedCall.Snuid}",
            ["cause"] = $"{drop.Cause}"
        });
    }
}
