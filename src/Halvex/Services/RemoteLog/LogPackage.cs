using System;
using System.IO;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>Creates the remote log service.</summary>
public sealed class LogPackage : IDisposable
{
    const int Unlimited = int.MaxValue;

    readonly BatchedLogService service;

    /// <param name="storagePath">Without it, unsent entries are lost when the program ends.</param>
    public LogPackage(ServicesCommonPackage servicesCommon, IHeartBeat heartBeat, string? storagePath = null)
    {
        JobStorageBase<LogEntry>[] storages = storagePath is null ? [] : [MakeStorage("logCalls"), MakeStorage("queuedCalls")];
        if (storagePath is null) Log<LogPackage>.Warn("Consider creating LogServicePackage with threadDispatcher, prefs and "
            + "storagePath parameters to redirect the logs to storage in case of impossibility of sending.");
        var sender = new LogService(servicesCommon.Client!, servicesCommon.Settings!, storages.Length > 0 ? storages[1] : null);
        service = new(sender, heartBeat, LogBatcherSettings, PerformanceBatcherSettings, storages);

        JobStorageBase<LogEntry> MakeStorage(string folder) =>
            new FileJobStorage<LogEntry>(Path.Combine(storagePath, folder, "logCalls"), "LogCalls", new LogJobSerializer());
    }

    public BatcherSettings LogBatcherSettings { get; } = new(Unlimited, maxConcurrentBatches: 16, Unlimited, interval: 5, maxRetries: 3);
    public BatcherSettings PerformanceBatcherSettings { get; } = new(Unlimited, Unlimited, Unlimited, interval: 5, maxRetries: 3);

    /// <summary>Null after disposal.</summary>
    public LogServiceBase? Service => Preconditions.False(service.IsDisposed, "disposed") ? service : null;

    public void Dispose() => service.Dispose();
}
