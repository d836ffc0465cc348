using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services.RemoteLog;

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
        logBatcher = new(heartBeat, logBatcherSettings, storages.FirstOrDefault(), SendEntries);
        performanceBatcher = new(heartBeat, performanceBatcherSettings, null, SendMetrics);
        logBatcher.Dropped += (_, args) => Report(args);
        foreach (var storage in storages)
        {
            storage.OnJobLoaded += Reload;
            storage.Init();
        }
    }

    /// <summary>An entry was dropped, at least until the next start.</summary>
    public event EventHandler<LogEntryDroppedEventArgs>? OnCallDropped;

    protected override Task<LogBatchResult> DoLog(IReadOnlyList<LogEntry> entries) => AddAll(logBatcher, entries);
    protected override Task<LogBatchResult> DoLogPerformance(IReadOnlyList<IPerformanceMetric> metrics) => AddAll(performanceBatcher, metrics);

    protected override Task<Result> DoLogPerformance(IPerformanceMetric metric)
    {
        performanceBatcher.Add(metric);
        return success;
    }

    protected override Task<Result> DoLog(LogEntry entry)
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

    void SendEntries(IReadOnlyList<LogEntry> entries, Action<IReadOnlyList<JobOutcome>> end) => service.Log(entries).ContinueWith(sent =>
    {
        var result = sent.Status == TaskStatus.RanToCompletion ? sent.Result : new("Internal error occurred.", exception: sent.Exception);
        end(Judge(entries.Count, result, refused: JobOutcome.Failed));
    });

    /// <summary>Measurements are less important than entries, so they are repeated only if the service couldn't be reached.</summary>
    void SendMetrics(IReadOnlyList<IPerformanceMetric> metrics, Action<IReadOnlyList<JobOutcome>> end) => service.LogPerformance(metrics).ContinueWith(sent =>
    {
        if (sent.IsFaulted)
            Log<BatchedLogService>.Error(sent.Exception, "Exception occurred while sending logs to the Log service.  Dropping log messages.");
        if (sent.IsCanceled) Log<BatchedLogService>.Warn("Sending logs to the Log service was canceled.");
        if (sent.Status != TaskStatus.RanToCompletion)
        {
            end([.. metrics.Select(_ => JobOutcome.Refused)]);
            return;
        }
        foreach (var failed in sent.Result.EntryResults.Where(metric => !metric.IsSuccessful))
            Log<BatchedLogService>.Warn("Log failed in batch; dropped.  {0}", failed);
        end(Judge(metrics.Count, sent.Result, refused: JobOutcome.Refused));
    });

    /// <param name="refused">The outcome of a single one that the service has refused.</param>
    static IReadOnlyList<JobOutcome> Judge(int count, LogBatchResult result, JobOutcome refused)
    {
        if (result.IsSuccessful && result.EntryResults.Count == count)
            return [.. result.EntryResults.Select(entry => entry.IsSuccessful ? JobOutcome.Delivered : refused)];
        Log<BatchedLogService>.Info("Error while sending logs to the Log service: {0}", result);
        return [.. Enumerable.Repeat(JobOutcome.Failed, count)];
    }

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
