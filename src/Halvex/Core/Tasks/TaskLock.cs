using System;
using System.Collections.Generic;

namespace Quellin.Halvex.Core;

/// <summary>Runs one task after the other. Each is created when the previous one has ended.</summary>
public sealed class TaskLock
{
    readonly Queue<Action> queuedTasks = new(2);
    bool running, pumping;

    /// <summary>The last task has ended.</summary>
    internal event Action? Emptied;

    public Task Lock(Func<Task> taskCreator) => Lock(() => taskCreator().CallbackOrForwardErrors(_ => true));

    public Task<T> Lock<T>(Func<Task<T>> taskCreator)
    {
        var source = new TaskCompletionSource<T>();
        queuedTasks.Enqueue(() => Start(taskCreator).Callback(ended =>
        {
            source.MarshalResults(ended);
            running = false;
            Pump();
        }));
        Pump();
        return source.Task;
    }

    /// <summary>Drops the tasks that haven't begun.</summary>
    internal void Clear()
    {
        queuedTasks.Clear();
        Emptied = null;
    }

    // A task that ends at once calls this method again. The loop then starts the next one, so that the stack doesn't grow.
    void Pump()
    {
        if (pumping) return;
        pumping = true;
        while (!running && queuedTasks.TryDequeue(out var next))
        {
            running = true;
            next();
        }
        pumping = false;
        if (!running) Emptied?.Invoke();
    }

    static Task<T> Start<T>(Func<Task<T>> taskCreator)
    {
        try { return taskCreator(); }
        catch (Exception e) { return Task.FromException<T>(e); }
    }
}
