using System;

namespace Quellin.Halvex.Core;

public static partial class HTaskExtensions
{
    public static Task CallbackWithTimeout<T>(this T task, Action<T, bool> action, float timeoutSeconds, IThreadDispatcher? threadDispatcher) where T : Task =>
        task.CallbackWithTimeout(action, TimeSpan.FromSeconds(timeoutSeconds), threadDispatcher);

    /// <summary>The action is told whether the time was over first. In that case the new task is canceled.</summary>
    public static Task CallbackWithTimeout<T>(this T task, Action<T, bool> action, TimeSpan timeout, IThreadDispatcher? threadDispatcher) where T : Task
    {
        if (timeout <= TimeSpan.Zero) return task.Callback(ended => action(ended, false));
        var proxy = new TaskCompletionSource<bool>();
        Race(task, timeout, threadDispatcher, timedOut =>
        {
            try { action(task, timedOut); }
            catch (Exception e)
            {
                proxy.SetCallbackExceptionIfNeeded(task, e, observeException: false);
                return;
            }
            if (timedOut) proxy.SetCanceled();
            else if (task.IsFaulted) proxy.SetCallbackExceptionIfNeeded(task, task.FirstException, observeException: false);
            else proxy.MarshalResults(task);
        });
        return proxy.Task;
    }

    /// <summary>Returns the task's own result if it ends in time; otherwise the new task is canceled.</summary>
    public static Task<T> Timeout<T>(this T task, TimeSpan duration, IThreadDispatcher? threadDispatcher) where T : Task
    {
        var source = new TaskCompletionSource<T>();
        Race(task, duration, threadDispatcher, timedOut =>
        {
            if (timedOut) source.SetCanceled();
            else source.SetResult(task);
        });
        return source.Task;
    }

    public static void SafeWait(this Task task, int millisecondsTimeout) => task.SafeWait(TimeSpan.FromMilliseconds(millisecondsTimeout));

    /// <summary>Waits without throwing, for tasks whose result doesn't matter.</summary>
    public static void SafeWait(this Task task, TimeSpan timeout)
    {
        try { task.Wait(timeout); }
        catch (Exception) { }
    }

    static void Race(Task task, TimeSpan time, IThreadDispatcher? threadDispatcher, Action<bool> decided)
    {
        var cancellation = new CancellationTokenSource();
        var delay = TaskUtil.Delay(time, cancellation.Token, threadDispatcher);
        TaskUtil.WhenAny(task, delay).ContinueWith(first =>
        {
            if (delay.IsFaulted) // there are too many routines to measure the time
            {
                task.ContinueWith(_ => decided(false));
                return;
            }
            var timedOut = first.Result == delay;
            if (!timedOut) cancellation.Cancel();
            decided(timedOut);
        });
    }
}
