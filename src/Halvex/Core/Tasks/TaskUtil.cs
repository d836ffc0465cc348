using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Quellin.Halvex.Core;

public static partial class TaskUtil
{
    /// <summary>Runs a routine, one step per frame, whatever it yields. The task ends with the routine.</summary>
    public static Task RunEngineRoutine(IEnumerator routine) => MainLoop.Current.Routines.Run(routine);

    /// <summary>Wraps a routine. The callback is called at its end with its exception, if any.</summary>
    public static IEnumerator EngineRoutineRunner(IEnumerator routine, Action<Exception?> callback)
    {
        while (true)
        {
            try
            {
                if (!routine.MoveNext()) break;
            }
            catch (Exception e)
            {
                callback(e);
                yield break;
            }
            yield return routine.Current;
        }
        callback(null);
    }

    /// <summary>Runs the next step of all routines, for code that blocks the main thread until one of them has ended.</summary>
    public static void PumpEngineRoutines() => MainLoop.Current.Routines.Step();

    /// <summary>If some tasks fail and others are cancelled, the result is a failure. The results are in the order of the tasks.</summary>
    public static Task<T[]> WhenAll<T>(params IEnumerable<Task<T>> tasks)
    {
        var all = Check(tasks);
        return WhenAll(all, () => Array.ConvertAll(all, task => task.Result));
    }

    public static Task WhenAll(params IEnumerable<Task> tasks) => WhenAll(Check(tasks), () => true);

    /// <summary>Completes with the first task that completes, even if that one has failed.</summary>
    public static Task<T> WhenAny<T>(params IEnumerable<T> tasks) where T : Task
    {
        var all = Check(tasks);
        if (all.Length == 0) throw new ArgumentException("The tasks argument contains no tasks.", nameof(tasks));
        var first = new TaskCompletionSource<T>();
        foreach (var task in all) task.ContinueWith(_ => first.TrySetResult(task));
        return first.Task;
    }

    public static Task Delay(int millisecondsDelay, IThreadDispatcher? threadDispatcher = null) =>
        Delay(TimeSpan.FromMilliseconds(millisecondsDelay), default, threadDispatcher);
    public static Task Delay(int millisecondsDelay, CancellationToken cancellationToken, IThreadDispatcher? threadDispatcher = null) =>
        Delay(TimeSpan.FromMilliseconds(millisecondsDelay), cancellationToken, threadDispatcher);
    public static Task Delay(TimeSpan delay, IThreadDispatcher? threadDispatcher = null) => Delay(delay, default, threadDispatcher);

    /// <summary>Ends on the dispatcher's thread. Later calls without a dispatcher use the same one.</summary>
    public static Task Delay(TimeSpan delay, CancellationToken cancellationToken, IThreadDispatcher? threadDispatcher = null)
    {
        var routines = MainLoop.Current.Routines;
        routines.DelayDispatcher = threadDispatcher ?? routines.DelayDispatcher ?? new EngineThreadDispatcher();
        var source = new TaskCompletionSource<bool>();
        Task.Delay(delay, cancellationToken).ContinueWith(ended => routines.DelayDispatcher.Invoke(() => source.MarshalResults(ended)));
        return source.Task;
    }

    static Task<U> WhenAll<U>(Task[] tasks, Func<U> results)
    {
        if (tasks.Length == 0) return Task.FromResult(results());
        var source = new TaskCompletionSource<U>();
        var faults = new List<Exception>();
        var (left, canceled) = (tasks.Length, false);
        foreach (var task in tasks)
            task.ContinueWith(ended =>
            {
                lock (faults)
                {
                    if (ended.IsFaulted) faults.Add(ended.FirstException);
                    canceled |= ended.IsCanceled;
                    if (--left > 0) return;
                }
                if (faults.Count > 0) source.SetException(faults);
                else if (canceled) source.SetCanceled();
                else source.SetResult(results());
            });
        return source.Task;
    }

    static T[] Check<T>(IEnumerable<T> tasks) where T : Task
    {
        ArgumentNullException.ThrowIfNull(tasks);
        var all = tasks.ToArray();
        return all.Contains(null) ? throw new ArgumentException("The tasks argument included a null value.", nameof(tasks)) : all;
    }
}
