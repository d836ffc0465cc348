using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

public enum LogEntryDroppedCause
{
    QueueSizeExceeded, MaxRetriesReached, Canceled, CallsSentMaxFloodControl, CallsQueuedMaxFloodControl, BatchesSentMaxFloodControl,
    ServiceDisposed
}

public sealed class LogEntryDroppedEventArgs(LogEntry droppedCall, LogEntryDroppedCause cause, string? cancelReason) : EventArgs
{
    public LogEntry DroppedCall => droppedCall;
    public LogEntryDroppedCause Cause => cause;
    public string? CancelReason => cancelReason;
}

/// <summary>Collects entries and measurements, and sends them in batches.</summary>
public sealed class BatchedLogService : LogServiceBase
{
    static readonly Task<Result> success = Task.FromResult(Result.Success());

    readonly LogServiceBase service;
    readonly StoredBatcher<LogEntry> logBatcher;
    readonly StoredBatcher<IPerformanceMetric> performanceBatcher;

    /// <param name="storages">For queued entries, and for those that wait for a user.</param>
    public BatchedLogService(
        LogServiceBase service, IHeartBeat heartBeat, BatcherSettings logBatcherSettings, BatcherSettings performanceBatcherSettings,
        params JobStorageBase<LogEntry>[] storages)
    {
        this.service = service;
        Forward(service);
        logBatcher = new(heartBeat, logBatcherSettings, storages.FirstOrDefault(),
            (entries, end) => Judge(entries.Count, service.Log(entries), JobOutcome.Failed, end));
        performanceBatcher = new(heartBeat, performanceBatcherSettings, null,
            (metrics, end) => Judge(metrics.Count, service.LogPerformance(metrics), JobOutcome.Refused, end));
        logBatcher.Dropped += (_, args) => Report(args);
        foreach (var storage in storages)
        {
            storage.OnJobLoaded += Reload;
            storage.Init();
        }
    }

    /// <summary>An entry was dropped, at least until the next start.</summary>
    public event EventHandler<LogEntryDroppedEventArgs>? OnCallDropped;

    public override Task<LogBatchResult> Log(IReadOnlyList<LogEntry> entries) => AddAll(logBatcher, entries);
    public override Task<LogBatchResult> LogPerformance(IReadOnlyList<IPerformanceMetric> metrics) => AddAll(performanceBatcher, metrics);

    public override Task<Result> LogPerformance(IPerformanceMetric metric)
    {
        performanceBatcher.Add(metric);
        return success;
    }

    protected override Task<Result> Log(LogEntry entry)
    {
        logBatcher.Add(entry);
        return success;
    }

    protected override void Dispose(bool disposing)
    {
        service.Dispose();
        logBatcher.Dispose();
        performanceBatcher.Dispose();
    }

    static Task<LogBatchResult> AddAll<T>(StoredBatcher<T> batcher, IReadOnlyList<T> jobs) where T : class
    {
        foreach (var job in jobs) batcher.Add(job);
        return Task.FromResult(new LogBatchResult([.. jobs.Select(_ => Result.Success())]));
    }

    /// <param name="refused">What becomes of a single one that the service doesn't take.</param>
    static void Judge(int count, Task<LogBatchResult> sending, JobOutcome refused, Action<IReadOnlyList<JobOutcome>> end) => sending.ContinueWith(sent =>
    {
        var result = sent.Status == TaskStatus.RanToCompletion ? sent.Result : new("Internal error occurred.", exception: sent.Exception);
        bool isAnswered = result.IsSuccessful && result.EntryResults.Count == count;
        if (isAnswered)
        {
            end([.. result.EntryResults.Select(entry => entry.IsSuccessful ? JobOutcome.Delivered : refused)]);
            return;
        }
        Log<BatchedLogService>.Info("Error while sending logs to the Log service: {0}", result);
        end([.. Enumerable.Repeat(JobOutcome.Failed, count)]);
    });

    void Reload(LogEntry entry)
    {
        if (!IsDisposed) logBatcher.Add(entry);
    }

    void Report(JobDroppedEventArgs<LogEntry> drop)
    {
        var cause = drop.Cause switch
        {
            JobDroppedCause.QueueSizeExceeded => LogEntryDroppedCause.QueueSizeExceeded,
            JobDroppedCause.MaxRetriesReached => LogEntryDroppedCause.MaxRetriesReached,
            JobDroppedCause.Canceled => LogEntryDroppedCause.Canceled
        };
        EventsUtil.SafeInvoke(OnCallDropped, this, new(drop.Job, cause, drop.CancelReason), Log<BatchedLogService>.Instance);
    }
}
