using System;
using System.Collections.Concurrent;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>Runs actions on its own thread. If the queue is full, callers wait. Disposal waits for the queued actions.</summary>
public sealed class SingleThreadDispatcher : ThreadDispatcherBase
{
    readonly BlockingCollection<Action> queuedActions;
    readonly Thread thread;

    public SingleThreadDispatcher(int maxCapacity)
    {
        queuedActions = new(maxCapacity);
        thread = new(Work) { IsBackground = true, Name = nameof(SingleThreadDispatcher), Priority = ThreadPriority.Highest };
        thread.Start();
    }

    public int Count => queuedActions.Count;

    /// <summary>Waits until everything that was queued before has run. Must not be called on the thread itself.</summary>
    public void WaitToFinish()
    {
        using var finished = new ManualResetEventSlim();
        if (TryQueue(finished.Set)) finished.Wait();
    }

    protected override void Deliver(Action action)
    {
        if (Thread.CurrentThread == thread) action();
        else TryQueue(action);
    }

    protected override void Dispose(bool disposing)
    {
        if (IsDisposed) return;
        queuedActions.CompleteAdding();
        thread.Join();
        base.Dispose(disposing);
    }

    // The object may be disposed while a caller waits for a free place.
    bool TryQueue(Action action)
    {
        try { queuedActions.Add(action); }
        catch (InvalidOperationException) { return false; }
        return true;
    }

    void Work()
    {
        foreach (var action in queuedActions.GetConsumingEnumerable())
            action.Try(Log<SingleThreadDispatcher>.Instance, "Exception thrown during execution on invoke thread, continuing to potential next action.");
    }
}
