using System;
using System.Collections.Concurrent;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>Runs everything where it is called.</summary>
public sealed class ImmediateThreadDispatcher : ThreadDispatcherBase
{
    protected override void Deliver(Action action) => Try(action);
}

/// <summary>Keeps everything until its owner calls <see cref="ProcessQueue"/>.</summary>
/// <param name="invokeOnThisThread">What comes from the thread that made this runs at once.</param>
public sealed class ManualThreadDispatcher(bool invokeOnThisThread) : ThreadDispatcherBase
{
    readonly ConcurrentQueue<Action> queuedActions = new();
    readonly Thread? thread = invokeOnThisThread ? Thread.CurrentThread : null;

    /// <summary>Also runs what is added meanwhile.</summary>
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

/// <summary>The main thread: at once for who is on it, in the next frame for others. Its heart beats once a frame, after their work.</summary>
public sealed class EngineThreadDispatcher : ThreadDispatcherBase
{
    readonly MainLoop loop = MainLoop.Current;
    readonly ManualHeartBeat heartBeat = new();

    public EngineThreadDispatcher() => loop.Frame += heartBeat.Pump;

    public override ITimer? StartTimer(TimeSpan delay, Action action) => IsAlive() ? new EngineTimer(delay, action, heartBeat, loop.Clock) : null;

    /// <summary>The same one for all.</summary>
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
