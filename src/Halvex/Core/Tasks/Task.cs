using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

namespace Quellin.Halvex.Core;

public enum TaskStatus { Canceled, Created, Faulted, RanToCompletion, Running, WaitingForActivation, WaitingForChildrenToComplete, WaitingToRun }

/// <summary>
/// The result of an operation that may still be running. There is no scheduler: continuations run synchronously, in the order of registration,
/// on the thread that completes the task, or on the caller's thread if the task is already completed.
/// </summary>
public class Task
{
    readonly List<Action> continuations = new(1);
    volatile TaskStatus status = TaskStatus.WaitingForActivation;
    TaskFault? fault;

    internal Task() { }

    public static Task CompletedTask { get; } = FromResult(true);

    public TaskStatus Status => status;
    public bool IsCompleted => status is TaskStatus.Canceled or TaskStatus.Faulted or TaskStatus.RanToCompletion;
    public bool IsCanceled => status == TaskStatus.Canceled;
    public bool IsFaulted => status == TaskStatus.Faulted;

    /// <summary>Reading it marks the exception as observed; otherwise <see cref="TaskScheduler"/> reports it when the task is finalized.</summary>
    public AggregateException? Exception => fault?.Observe();

    /// <summary>The original exception without the aggregate.</summary>
    internal Exception FirstException => Exception!.InnerExceptions is [var first, ..] ? first : Exception!;

    public static Task<T> FromResult<T>(T result) => Make<T>(source => source.SetResult(result));
    public static Task FromException(Exception e) => FromException<bool>(e);
    public static Task<T> FromException<T>(Exception e) => Make<T>(source => source.SetException(e));
    public static Task FromCanceled() => FromCanceled<bool>();
    public static Task<T> FromCanceled<T>() => Make<T>(source => source.SetCanceled());

    public static Task WhenAll(params IEnumerable<Task> tasks) => TaskUtil.WhenAll(tasks);
    public static Task<T[]> WhenAll<T>(params IEnumerable<Task<T>> tasks) => TaskUtil.WhenAll(tasks);
    public static Task<T> WhenAny<T>(params IEnumerable<T> tasks) where T : Task => TaskUtil.WhenAny(tasks);

    public static Task Delay(int millisecondsDelay, CancellationToken token = default) => Delay(TimeSpan.FromMilliseconds(millisecondsDelay), token);

    /// <summary>Ends in the first frame after the delay. With <see cref="Timeout.InfiniteTimeSpan"/> it never ends, whatever the token says.</summary>
    public static Task Delay(TimeSpan delay, CancellationToken token = default)
    {
        Check(delay, nameof(delay));
        if (delay == TimeSpan.Zero) return CompletedTask;
        var source = new TaskCompletionSource<bool>();
        if (delay == Timeout.InfiniteTimeSpan) return source.Task;
        var routine = TaskUtil.RunEngineRoutine(DelayRoutine((long)delay.TotalMilliseconds, isOver =>
        {
            if (isOver) source.TrySetResult(true);
            else source.TrySetCanceled();
        }, token));
        if (routine.IsFaulted) source.TrySetException(routine.FirstException);
        return source.Task;
    }

    /// <summary>Calls the callback once: with true in the first frame after the delay, or with false when the token is cancelled.</summary>
    public static IEnumerator DelayRoutine(long millisecondsDelay, Action<bool> callback, CancellationToken token = default)
    {
        var clock = MainLoop.Current.Clock;
        var start = clock.GetTimestamp();
        var ended = false;
        token.Register(() => End(false));
        while (!ended && clock.GetElapsedTime(start).TotalMilliseconds <= millisecondsDelay)
        {
            if (token.IsCancellationRequested) End(false);
            else yield return null;
        }
        End(true);

        void End(bool isOver)
        {
            if (ended) return;
            ended = true;
            callback(isOver);
        }
    }

    /// <summary>The new task fails only if the action throws, not if this task has failed.</summary>
    public Task ContinueWith(Action<Task> action) => ContinueWithGeneric(() =>
    {
        action(this);
        return true;
    });

    public bool Wait(int millisecondsTimeout = Timeout.Infinite) => Wait(TimeSpan.FromMilliseconds(millisecondsTimeout));

    /// <summary>Runs the routines meanwhile, because the task may depend on them.</summary>
    /// <returns>False if the time is over.</returns>
    public bool Wait(TimeSpan timeout)
    {
        Check(timeout, nameof(timeout));
        var clock = MainLoop.Current.Clock;
        var start = clock.GetTimestamp();
        while (!IsCompleted)
        {
            TaskUtil.PumpEngineRoutines();
            if (timeout != Timeout.InfiniteTimeSpan && clock.GetElapsedTime(start) > timeout) return false;
        }
        ThrowUnlessCompleted("The task faulted while waiting for it to finish.", "The task was canceled while waiting for it to finish.");
        return true;
    }

    internal bool TrySetCanceled() => TryComplete(TaskStatus.Canceled);

    internal bool TrySetException(AggregateException e) => TryComplete(TaskStatus.Faulted, () => fault = new(this, e));

    private protected bool TryComplete(TaskStatus outcome, Action? keep = null)
    {
        lock (continuations)
        {
            if (IsCompleted) return false;
            keep?.Invoke();
            status = outcome;
        }
        foreach (var continuation in continuations) continuation(); // none can be added any more
        return true;
    }

    private protected Task<U> ContinueWithGeneric<U>(Func<U> function)
    {
        var source = new TaskCompletionSource<U>();
        WhenCompleted(() =>
        {
            U value;
            try { value = function(); }
            catch (Exception e)
            {
                source.SetException(e);
                return;
            }
            source.SetResult(value);
        });
        return source.Task;
    }

    private protected void ThrowUnlessCompleted(string faulted, string canceled)
    {
        if (IsFaulted) throw new AggregateException(faulted, FirstException);
        if (IsCanceled) throw new AggregateException(canceled, new TaskCanceledException(this));
    }

    void WhenCompleted(Action continuation)
    {
        lock (continuations)
            if (!IsCompleted)
            {
                continuations.Add(continuation);
                return;
            }
        continuation();
    }

    static Task<T> Make<T>(Action<TaskCompletionSource<T>> complete)
    {
        var source = new TaskCompletionSource<T>();
        complete(source);
        return source.Task;
    }

    static void Check(TimeSpan time, string name)
    {
        if (time < Timeout.InfiniteTimeSpan) throw new ArgumentOutOfRangeException(name, "non valid delay less than negative one");
    }
}

public sealed class Task<T> : Task
{
    T? result;

    internal Task() { }

    /// <summary>Waits if the task isn't completed.</summary>
    public T Result
    {
        get
        {
            if (!IsCompleted) Wait();
            ThrowUnlessCompleted("Attempted to retrieve Result from a faulted task.", "Attempted to retrieve Result from a canceled task.");
            return result!;
        }
    }

    public Task ContinueWith(Action<Task<T>> action) => base.ContinueWith(_ => action(this));
    public Task<U> ContinueWithGeneric<U>(Func<Task<T>, U> function) => ContinueWithGeneric(() => function(this));

    internal bool TrySetResult(T value) => TryComplete(TaskStatus.RanToCompletion, () => result = value);
}
