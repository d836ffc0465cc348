/*
 * Flattens a task that yields another task: the public overloads share one private method, which
 * waits for the outer task, then for the inner one, and ends a task of its own accordingly.
 */
using System;

namespace Quellin.Halvex.Core;

public static class TaskExtensions
{
    /// <summary>Returns a task that ends like the inner one, or like the outer one if that fails.</summary>
    public static Task<bool> Unwrap(this Task<Task> task) => Unwrap(task, _ => true);

    public static Task<T> Unwrap<T>(this Task<Task<T>> task) => Unwrap(task, inner => inner.Result);

    static Task<T> Unwrap<TInner, T>(Task<TInner> task, Func<TInner, T> value) where TInner : Task
    {
        var source = new TaskCompletionSource<T>();
        task.ContinueWith(outer =>
        {
            // An outer task that succeeded with null has no inner task to wait for, so the result
            // is cancelled.
            if (outer.Status != TaskStatus.RanToCompletion) source.MarshalResults(outer);
            else if (outer.Result is not { } inner) source.SetCanceled();
            else inner.ContinueWith(_ =>
            {
                if (inner.Status == TaskStatus.RanToCompletion) source.SetResult(value(inner));
                else source.MarshalResults(inner);
            });
        });
        return source.Task;
    }
}
