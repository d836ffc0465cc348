using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

/// <summary>What becomes of the jobs of a batch: they are done, or they come again. Only a counted retry brings them nearer to being given up.</summary>
public enum BatchRetryType { None, CountedRetry, UncountedRetry }

public enum JobDroppedCause { QueueSizeExceeded, MaxRetriesReached, Canceled }

/// <summary>Sends a batch and calls back when it is over, from any thread.</summary>
public delegate void RunJobRetryTypeDelegate<T>(IEnumerable<T> jobs, Action<BatchRetryType> callbackWithRetry);

/// <summary>The same, but calls back with the places of those jobs that come again. It counts for them.</summary>
public delegate void RunJobRetrySomeDelegate<T>(IReadOnlyList<T> jobs, Action<IReadOnlyCollection<int>> callbackWithRetries);

/// <summary>As <see cref="RunJobRetryTypeDelegate{T}"/>, with a counted retry or none.</summary>
public delegate void RunJobRetryDelegate<T>(IEnumerable<T> jobs, Action<bool> callbackWithRetry);

/// <summary>The same without any retry.</summary>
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
