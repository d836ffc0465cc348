using System;
using System.Collections.Concurrent;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>Runs everything synchronously on the caller's thread.</summary>
public sealed class ImmediateThreadDispatcher : ThreadDispatcherBase
{
    protected override void Deliver(Action action) => Try(action);
}

/// <summary>Queues everything until its owner calls <see cref="ProcessQueue"/>.</summary>
/// <param name="invokeOnThisThread">Actions from the thread that created this object run at once.</param>
public sealed class ManualThreadDispatcher(bool invokeOnThisThread) : ThreadDispatcherBase
{
    readonly ConcurrentQueue<Action> queuedActions = new();
    readonly Thread? thread = invokeOnThisThread ? Thread.CurrentThread : null;

    /// <summary>Also runs actions that are added meanwhile.</summary>
    public void ProcessQueue()
    {
        if (!IsAlive()) return;
        while (queuedActions.TryDequeue(out var action)) Try(action);
    }

    protected override void Deliver(Action action)
    {
        if (thread == Thread.CurrentThread) Try(action);
        else queuedActions.Enqueue(action);
    }
}

/// <summary>Runs actions on the main thread: at once if called from there, otherwise in the next frame. Its heart beats once per frame.</summary>
public sealed class EngineThreadDispatcher : ThreadDispatcherBase
{
    readonly MainLoop loop = MainLoop.Current;
    readonly ManualHeartBeat heartBeat = new();

    public EngineThreadDispatcher() => loop.Frame += heartBeat.Pump;

    public override ITimer? StartTimer(TimeSpan delay, Action action) => IsAlive() ? new EngineTimer(delay, action, heartBeat, loop.Clock) : null;

    /// <summary>Always returns the same object.</summary>
    public override IHeartBeat? GenerateHeartBeat() => IsAlive() ? heartBeat : null;

    protected override void Deliver(Action action) => loop.Do(() =>
    {
        if (!IsDisposed) Try(action);
    });

    protected override void Dispose(bool disposing)
    {
        loop.Frame -= heartBeat.Pump;
        base.Dispose(disposing);
    }
}
