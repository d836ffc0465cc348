using System;
using System.IO;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Creates the tracking service. Its disposal stores the queued calls on the disk.</summary>
public sealed class TrackPackage : IDisposable
{
    readonly BatchedTrackService? service;
    bool disposed;

    /// <summary>If the settings are invalid, there is only the raw service.</summary>
    /// <param name="storagePath">The folder for queued calls. By default it is the program's own.</param>
    public TrackPackage(
        ServicesCommonPackage servicesCommon, IHeartBeat heartBeat, INetPackage net, string? storagePath = null,
        BatchedTrackSettings? batchedTrackSettings = null)
    {
        var client = servicesCommon.Client!;
        var protector = servicesCommon.Settings!.TokenProtector;
        string folder = storagePath ?? DeviceInfo.PersistentDataPath;
        BatchedTrackSettings = batchedTrackSettings ?? new();
        RawService = new(client);
        if (!BatchedTrackSettings.Check()) return;
        var normalPriority = new FileTrackStorage(Path.Combine(folder, "trackCallsNormal"), protector);
        var highPriority = new FileTrackStorage(Path.Combine(folder, "trackCallsHigh"), protector);
        service = new(RawService, client, net.NetStatus, heartBeat, BatchedTrackSettings, normalPriority, highPriority, IsHighPriorityTrackCall);
    }

    /// <summary>Null after disposal.</summary>
    public BatchedTrackService? Service => Preconditions.False(disposed, "disposed") ? service : null;

    /// <summary>For calls that mustn't wait. They are sent at once, and lost if that fails.</summary>
    public TrackServiceJson RawService { get; }

    /// <summary>The limits can be changed at any time.</summary>
    public BatchedTrackSettings BatchedTrackSettings { get; }

    public static bool IsHighPriorityTrackCall(JsonTrackCall trackCall) =>
        trackCall.TrackType != null && TrackTypes.HighPriority.Contains(trackCall.TrackType);

    public void Dispose()
    {
        disposed = true;
        service?.Dispose();
    }
}
