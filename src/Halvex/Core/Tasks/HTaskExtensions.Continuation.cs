using System;

namespace Quellin.Halvex.Core;

public static partial class HTaskExtensions
{
    static readonly Manner Always = new() { RunsAlways = true };
    static readonly Manner OnSuccess = new();

    static Continuation<T> After<T>(T task, Manner manner) where T : Task => new(task, manner);

    static Task<T> Into<T>(this Task<T> task, TaskCompletionSource<T> target)
    {
        task.ContinueWith(ended =>
        {
            if (!target.Task.IsCompleted) target.MarshalResults(ended);
        });
        return target.Task;
    }

    /// <summary>How a continuation handles a failure of the previous task.</summary>
    sealed record Manner(Logger? Logger = null, string? Name = null)
    {
        public bool RunsAlways { get; init; }
        public bool LogsContinuation { get; init; } = true;
    }

    readonly struct Continuation<T>(T task, Manner manner) where T : Task
    {
        readonly T task = task;
        readonly Manner manner = manner;

        public Task<bool> Do(Action<T> action) => Chain(action, ended => Run(action, ended));
        public Task<U> Do<U>(Func<T, U> function) => Chain(function, function);
        public Task<bool> Do(Func<T, Task> function) => Chain(function, function).Unwrap();
        public Task<U> Do<U>(Func<T, Task<U>> function) => Chain(function, function).Unwrap();

        Task<U> Chain<U>(Delegate callback, Func<T, U> function)
        {
            var (task, manner, source) = (this.task, this.manner, new TaskCompletionSource<U>());
            var trace = EnableCallbackException ? CallbackTrace.Add(task, callback, source.Task) : null;
            task.ContinueWith(_ =>
            {
                End(task, manner, source, function);
                if (trace != null) CallbackTrace.Remove(task, trace);
            });
            return source.Task;
        }

        static void End<U>(T task, Manner manner, TaskCompletionSource<U> source, Func<T, U> function)
        {
            var logs = manner.Logger != null;
            if (manner.RunsAlways || task.Status == TaskStatus.RanToCompletion)
            {
                U value;
                try { value = function(task); }
                catch (Exception e)
                {
                    if (manner.LogsContinuation) manner.Logger?.Error(e, "Callback for task '{0}' has faulted.", manner.Name);
                    source.SetCallbackExceptionIfNeeded(task, e, logs);
                    return;
                }
                source.SetResult(value);
            }
            else if (task.IsCanceled)
            {
                manner.Logger?.Warn("Task '{0}' has been canceled.", manner.Name);
                source.SetCanceled();
            }
            else
            {
                manner.Logger?.Error(task.FirstException, "Task '{0}' has faulted.", manner.Name);
                source.SetCallbackExceptionIfNeeded(task, task.FirstException, logs);
            }
        }
    }
}
