using System;

namespace Quellin.Halvex.Core;

public static partial class HTaskExtensions
{
    static readonly ContinuationOptions Always = new() { RunsAlways = true };
    static readonly ContinuationOptions OnSuccess = new();

    static Continuation<T> After<T>(T task, ContinuationOptions options) where T : Task => new(task, options);

    static Task<T> Into<T>(this Task<T> task, TaskCompletionSource<T> target)
    {
        task.ContinueWith(ended =>
        {
            if (!target.Task.IsCompleted) target.MarshalResults(ended);
        });
        return target.Task;
    }

    /// <summary>How a continuation handles a failure of the previous task.</summary>
    sealed record ContinuationOptions(Logger? Logger = null, string? Name = null)
    {
        public bool RunsAlways { get; init; }
        public bool LogsContinuation { get; init; } = true;
    }

    readonly struct Continuation<T>(T task, ContinuationOptions options) where T : Task
    {
        readonly T task = task;
        readonly ContinuationOptions options = options;

        public Task<bool> Do(Action<T> action) => Chain(action, ended => Run(action, ended));
        public Task<bool> Do(Func<T, Task> function, Delegate? callback = null) => Chain(callback ?? function, function).Unwrap();

        /// <param name="callback">The caller's own function, if this one wraps it.</param>
        public Task<U> Do<U>(Func<T, U> function, Delegate? callback = null) => Chain(callback ?? function, function);

        public Task<U> Do<U>(Func<T, Task<U>> function) => Chain(function, function).Unwrap();

        Task<U> Chain<U>(Delegate callback, Func<T, U> function)
        {
            var (task, options, source) = (this.task, this.options, new TaskCompletionSource<U>());
            var trace = EnableCallbackException ? CallbackTrace.Add(task, callback, source.Task) : null;
            task.ContinueWith(_ =>
            {
                End(task, options, source, function);
                if (trace != null) CallbackTrace.Remove(task, trace);
            });
            return source.Task;
        }

        static void End<U>(T task, ContinuationOptions options, TaskCompletionSource<U> source, Func<T, U> function)
        {
            var logs = options.Logger != null;
            if (options.RunsAlways || task.Status == TaskStatus.RanToCompletion)
            {
                U value;
                try { value = function(task); }
                catch (Exception e)
                {
                    if (options.LogsContinuation) options.Logger?.Error(e, "Callback for task '{0}' has faulted.", options.Name);
                    source.SetCallbackExceptionIfNeeded(task, e, logs);
                    return;
                }
                source.SetResult(value);
            }
            else if (task.IsCanceled)
            {
                options.Logger?.Warn("Task '{0}' has been canceled.", options.Name);
                source.SetCanceled();
            }
            else
            {
                options.Logger?.Error(task.FirstException, "Task '{0}' has faulted.", options.Name);
                source.SetCallbackExceptionIfNeeded(task, task.FirstException, logs);
            }
        }
    }
}
