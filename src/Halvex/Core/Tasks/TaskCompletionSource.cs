/*
 * Hands out one task and lets its owner end it from outside with a result, a cancellation or an
 * exception; the Set methods call their Try counterparts and throw if those return false, so code
 * that may lose a race to end the task uses the Try methods.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Quellin.Halvex.Core;

/// <summary>Creates a task and completes it once.</summary>
public sealed class TaskCompletionSource<T>
{
    const string Wrapping = "Something went wrong";

    public Task<T> Task { get; } = new();

    public void SetResult(T result) => Require(TrySetResult(result), "Cannot SetResult");
    public void SetCanceled() => Require(TrySetCanceled(), "Cannot Cancel");
    public void SetException(Exception e) => Require(TrySetException(e), "Cannot SetException");
    public void SetException(IEnumerable<Exception> es) => Require(TrySetException(es), "Cannot SetException");

    public bool TrySetResult(T result) => Task.TrySetResult(result);
    public bool TrySetCanceled() => Task.TrySetCanceled();
    /// <summary>
    /// An AggregateException is passed on without another wrapper, so a failure forwarded from one
    /// task to the next doesn't nest.
    /// </summary>
    public bool TrySetException(Exception e) => Task.TrySetException(e as AggregateException ?? new(Wrapping, e));
    public bool TrySetException(IEnumerable<Exception> es) => Task.TrySetException(new(Wrapping, es.ToArray()));

    void Require(bool done, string failure)
    {
        if (!done) throw new InvalidOperationException($"{failure}. Status already: {Task.Status}");
    }
}
