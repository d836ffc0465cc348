/*
 * Builds the connected parts of the analytics library, owns them and hands them out until it is
 * disposed. The constructor creates the hooks and the sampler first, because the telemetry needs
 * the hooks and the service needs all three. Callers must expect null from the properties, both
 * after invalid settings and after Dispose.
 */
using System;
using System.Runtime.CompilerServices;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>Creates the services of this library from its settings, the tracking service, a store for values and the program's frames.</summary>
public sealed class AnalyticsPackage : IDisposable
{
    readonly AnalyticsService? service;
    readonly AnalyticsHooks? hooks;
    readonly AnalyticsSampler? sampler;
    readonly AnalyticsTelemetry? telemetry;
    bool disposed;

    /// <summary>If the settings are invalid, no services are created.</summary>
    public AnalyticsPackage(AnalyticsSettings settings, TrackFacadeBase trackService, IPreferences preferences, IAppFrames app)
    {
        if (!settings.Check()) return;
        var state = new SharedState(settings, trackService, preferences, app);
        hooks = new();
        sampler = new(settings.TrackNonCritical);
        telemetry = new(state, hooks);
        service = new(state, hooks, sampler, telemetry);
    }

    public AnalyticsService? AnalyticsService => Get(service);
    public AnalyticsHooks? AnalyticsHooks => Get(hooks);
    public AnalyticsSampler? AnalyticsSampler => Get(sampler);
    public AnalyticsTelemetry? AnalyticsTelemetry => Get(telemetry);

    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        // The reverse of the order of creation: the service and the telemetry hold the hooks, so
        // these go last.
        service?.Dispose();
        telemetry?.Dispose();
        sampler?.Dispose();
        hooks?.Dispose();
    }

    /// <summary>
    /// Null because of invalid settings is returned silently; only access after Dispose reaches the
    /// check and its message.
    /// </summary>
    T? Get<T>(T? part, [CallerMemberName] string name = "") where T : class =>
        !disposed || Preconditions.False(disposed, $"AnalyticsPackage was already disposed when getting {name}") ? part : null;
}
