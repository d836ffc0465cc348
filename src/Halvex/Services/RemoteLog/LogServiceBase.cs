using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>Sends log entries and measurements to the Halvex services.</summary>
public abstract class LogServiceBase : IDisposable
{
    /// <summary>Raised when a request begins.</summary>
    public event EventHandler<LogEventArgs<Result>>? BeginLog;

    /// <inheritdoc cref="BeginLog"/>
    public event EventHandler<LogEventArgs<LogBatchResult>>? BeginLogBatch;

    public bool IsDisposed { get; private set; }

    public Task<Result> Log(string level, Dictionary<string, string> entry)
    {
        var checks = new MultiPreconditions();
        checks.False(IsDisposed, "disposed");
        checks.True(!string.IsNullOrEmpty(level), "!string.IsNullOrEmpty(level)");
        checks.True(entry?.Count > 0, "entry.Count > 0");
        return checks.IsSuccessful ? DoLog(new LogEntry(level, entry!)) : Task.FromResult(Result.Error(null, checks.ErrorMessage));
    }

    public Task<LogBatchResult> Log(IReadOnlyList<LogEntry> entries) =>
        Refuse(entries, "entries") is { } refusal ? Task.FromResult(new LogBatchResult(refusal)) : DoLog(entries);

    public Task<Result> LogPerformance(IPerformanceMetric metric) =>
        Refuse(metric, "metric") is { } refusal ? Task.FromResult(Result.Error(null, refusal)) : DoLogPerformance(metric);

    public Task<LogBatchResult> LogPerformance(IReadOnlyList<IPerformanceMetric> metrics) =>
        Refuse(metrics, "metrics") is { } refusal ? Task.FromResult(new LogBatchResult(refusal)) : DoLogPerformance(metrics);

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract Task<Result> DoLog(LogEntry entry);
    protected abstract Task<LogBatchResult> DoLog(IReadOnlyList<LogEntry> entries);
    protected abstract Task<Result> DoLogPerformance(IPerformanceMetric metric);
    protected abstract Task<LogBatchResult> DoLogPerformance(IReadOnlyList<IPerformanceMetric> metrics);
    protected abstract void Dispose(bool disposing);

    protected void RaiseBeginLog(Task<Result> task, string methodName) => BeginLog?.Invoke(this, new(task, methodName));
    protected void RaiseBeginLogBatch(Task<LogBatchResult> task, string methodName) => BeginLogBatch?.Invoke(this, new(task, methodName));

    /// <summary>Also raises this service's events for the requests of another one.</summary>
    protected void Forward(LogServiceBase other)
    {
        other.BeginLog += (_, args) => BeginLog?.Invoke(this, args);
        other.BeginLogBatch += (_, args) => BeginLogBatch?.Invoke(this, args);
    }

    /// <returns>Null if the call is valid.</returns>
    string? Refuse(object? argument, string name)
    {
        var checks = new MultiPreconditions();
        checks.False(IsDisposed, "disposed");
        checks.NotNull(argument, name);
        return checks.IsSuccessful ? null : checks.ErrorMessage;
    }
}

public sealed class LogEventArgs<T>(Task<T> logTask, string methodName) : EventArgs
{
    public Task<T> LogTask => logTask;
    public string MethodName => methodName;
}

/// <summary>The results of several entries, in their order.</summary>
public sealed class LogBatchResult : Result
{
    public LogBatchResult(IReadOnlyList<Result> entryResults) => EntryResults = entryResults;

    public LogBatchResult(string message, ErrorInfo? innerError = null, Exception? exception = null)
        : base(new ErrorInfo(null, message, innerError, exception)) { }

    public IReadOnlyList<Result> EntryResults { get; } = [];
}

public static class LogExtensions
{
    /// <summary>For entries whose result doesn't matter.</summary>
    public static void IgnoreErrors(this Task<LogBatchResult> task) => task.CallbackOrForwardErrors(ended =>
    {
        ended.Result.PreventUncheckedError();
        foreach (var entry in ended.Result.EntryResults) entry.PreventUncheckedError();
    });
}
