using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

/// <summary>Whether the jobs of a batch are tried again. Only counted retries are limited.</summary>
public enum BatchRetryType { None, CountedRetry, UncountedRetry }

public enum JobDroppedCause { QueueSizeExceeded, MaxRetriesReached, Canceled }

/// <summary>Sends a batch. The callback can be called on any thread.</summary>
public delegate void RunJobRetryTypeDelegate<T>(IEnumerable<T> jobs, Action<BatchRetryType> callbackWithRetry);

/// <summary>Sends a batch. The callback receives the indices of the jobs that should be tried again; these retries count.</summary>
public delegate void RunJobRetrySomeDelegate<T>(IReadOnlyList<T> jobs, Action<IReadOnlyCollection<int>> callbackWithRetries);

/// <summary>Like <see cref="RunJobRetryTypeDelegate{T}"/>, with a counted retry or none.</summary>
public delegate void RunJobRetryDelegate<T>(IEnumerable<T> jobs, Action<bool> callbackWithRetry);

/// <summary>Like <see cref="RunJobRetryTypeDelegate{T}"/>, without retries.</summary>
public delegate void RunJobDelegate<T>(IEnumerable<T> jobs, Action callback);

public sealed class CancelableJob<T>(T job)
{
    public T Job { get; set; } = job;
    public bool IsCanceled { get; set; }
    public string? CancelReason { get; set; }
}

public sealed class JobBatchEventArgs<T>(IReadOnlyList<CancelableJob<T>> jobs) : EventArgs
{
    public IReadOnlyList<CancelableJob<T>> Jobs => jobs;
}

public sealed class JobDroppedEventArgs<T>(T job, JobDroppedCause cause, string? cancelReason) : EventArgs
{
    public T Job => job;
    public JobDroppedCause Cause => cause;
    public string? CancelReason => cancelReason;
}
