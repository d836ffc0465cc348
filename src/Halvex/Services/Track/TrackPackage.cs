using System;
using System.IO;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Creates the tracking service. Its disposal stores the queued calls on the disk.</summary>
/// <param name="storagePath">The folder for queued calls.</param>
public sealed class TrackPackage(
    ServicesCommonPackage servicesCommon, IHeartBeat heartBeat, INetPackage net, string storagePath,
    BatchedTrackSettings? batchedTrackSettings = null) : IDisposable
{
    readonly BatchedTrackService service = Make(servicesCommon, heartBeat, net, storagePath, batchedTrackSettings ?? new());
    bool disposed;

    /// <summary>Null after disposal.</summary>
    public BatchedTrackService? Service => Preconditions.False(disposed, "disposed") ? service : null;

    public static bool IsHighPriorityTrackCall(JsonTrackCall trackCall) =>
        trackCall.TrackType != null && TrackTypes.HighPriority.Contains(trackCall.TrackType);

    public void Dispose()
    {
        disposed = true;
        service.Dispose();
    }

    static BatchedTrackService Make(
        ServicesCommonPackage services, IHeartBeat heartBeat, INetPackage net, string storagePath, BatchedTrackSettings settings)
    {
        var client = services.Client!;
        var serializer = new TrackJobSerializer(services.Settings!.TokenProtector);
        var normalPriority = MakeStorage("trackCallsNormal", settings.NormalPrioritySettings);
        var highPriority = MakeStorage("trackCallsHigh", settings.HighPrioritySettings);
        return new(new(client), client, net.NetStatus, heartBeat, settings, normalPriority, highPriority, IsHighPriorityTrackCall);

        FileJobStorage<JsonTrackCall> MakeStorage(string folder, BatcherSettings batcherSettings) =>
            new(Path.Combine(storagePath, folder, "trackCalls"), "TrackCalls", batcherSettings, serializer);
    }
}
