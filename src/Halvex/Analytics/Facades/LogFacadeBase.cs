using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;
using Quellin.Halvex.Services.RemoteLog;

namespace Quellin.Halvex.Analytics;

/// <summary>Sends this library's measurements to the remote log.</summary>
/// <param name="batchLimit">The maximum size of a batch. If there are more measurements, the oldest are dropped.</param>
public abstract class LogFacadeBase(LogServiceBase logService, int batchLimit)
{
    readonly Queue<IPerformanceMetric> batch = [];
    bool isBatching;

    /// <summary>Raised when a request begins.</summary>
    public event EventHandler<LogEventArgs<Result>>? BeginLog
    {
        add => logService.BeginLog += value;
        remove => logService.BeginLog -= value;
    }

    /// <inheritdoc cref="BeginLog"/>
    public event EventHandler<LogEventArgs<LogBatchResult>>? BeginLogBatch
    {
        add => logService.BeginLogBatch += value;
        remove => logService.BeginLogBatch -= value;
    }

    public void LogPerformance(LogPerformanceBuilder builder) => Log(builder);
    public void LogLoadTime(LogLoadTimeBuilder builder) => Log(builder);
    public void LogCrash(LogCrashBuilder builder) => Log(builder);

    /// <summary>Measurements are collected and sent together by <see cref="EndBatch"/>.</summary>
    public void StartBatch()
    {
        if (Preconditions.False(isBatching, "mBatchMode")) isBatching = true;
    }

    public void EndBatch()
    {
        if (!Preconditions.True(isBatching, "mBatchMode")) return;
        isBatching = false;
        if (batch.Count == 0) return;
        IPerformanceMetric[] metrics = [.. batch];
        batch.Clear(); // cleared now, because measuring the request may start another batch
        logService.LogPerformance(metrics).IgnoreErrors();
    }

    void Log(LogBuilderBase builder)
    {
        var metric = new LogMetric(builder);
        if (!isBatching)
        {
            ServiceUtils.IgnoreErrors(logService.LogPerformance(metric));
            return;
        }
        if (batch.Count >= batchLimit)
        {
            Log<LogFacadeBase>.Warn("mPerformanceMetricsList has reached its batching limit of {0}. Removing oldest metric.", batchLimit);
            batch.Dequeue();
        }
        batch.Enqueue(metric);
    }
}

public sealed class HvkLogServiceWrapper(LogServiceBase logService) : LogFacadeBase(logService, int.MaxValue);

/// <inheritdoc/>
public sealed class HvkLogServiceAdapter(LogServiceBase logService, int batchLimit) : LogFacadeBase(logService, batchLimit);
