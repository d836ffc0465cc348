using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

/// <summary>One task after the other: the next is made when the one before it has ended.</summary>
public sealed class TaskLock
{
    readonly Queue<Action> queuedTasks = new(2);

    /// <summary>The last task has ended.</summary>
    internal event Action? Emptied;

    public Task Lock(Func<Task> taskCreator) => Lock(() => taskCreator().CallbackOrForwardErrors(_ => true));

    public Task<T> Lock<T>(Func<Task<T>> taskCreator)
    {
        var source = new TaskCompletionSource<T>();
        queuedTasks.Enqueue(() => Start(taskCreator).Callback(ended =>
        {
            source.MarshalResults(ended);
            queuedTasks.Dequeue();
            if (queuedTasks.TryPeek(out var next)) next();
            else Emptied?.Invoke();
        }));
        if (queuedTasks.Count == 1) queuedTasks.Peek()();
        return source.Task;
    }

    static Task<T> Start<T>(Func<Task<T>> taskCreator)
    {
        try { return taskCreator(); }
        catch (Exception e) { return Task.FromException<T>(e); }
    }
}
