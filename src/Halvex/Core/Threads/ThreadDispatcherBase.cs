/*
 * Common frame of the dispatchers: the base methods check for disposal, and a subclass supplies
 * Deliver, which decides where an action runs. Default timers and heart beats come from the clock
 * but return through Invoke, so their actions end up in Deliver as well. The adapter forwards its
 * calls to another dispatcher instead.
 */
using System;

namespace Quellin.Halvex.Core;

public abstract class ThreadDispatcherBase : IThreadDispatcher
{
    static readonly TimeSpan betweenBeats = TimeSpan.FromSeconds(0.1);

    protected bool IsDisposed { get; private set; }

    public virtual void Invoke(Action action)
    {
        if (IsAlive()) Deliver(action);
    }

    public virtual ITimer? StartTimer(float delaySeconds, Action action) => StartTimer(TimeSpan.FromSeconds(delaySeconds), action);
    /// <summary>
    /// The timer may fire after disposal; going through Invoke drops the action then.
    /// </summary>
    public virtual ITimer? StartTimer(TimeSpan delay, Action action) => IsAlive() ? new ThreadedTimer(delay, () => Invoke(action)) : null;
    public virtual IHeartBeat? GenerateHeartBeat() => IsAlive() ? new TimerHeartBeat(this, betweenBeats) : null;

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Runs the action on the dispatcher's thread.</summary>
    protected abstract void Deliver(Action action);

    /// <summary>
    /// An override must call this method, or IsDisposed stays false and the dispatcher goes on
    /// accepting work.
    /// </summary>
    protected virtual void Dispose(bool disposing) => IsDisposed = true;

    protected bool IsAlive() => Preconditions.False(IsDisposed, "disposed");

    protected void Try(Action action) => action.Try(LoggerFactory.Instance.ForType(GetType()));
}

/// <summary>Wraps a shared dispatcher, which stays alive when this one is disposed.</summary>
public sealed class ThreadDispatcherAdapter(IThreadDispatcher threadDispatcher) : ThreadDispatcherBase
{
    public override void Invoke(Action action) => threadDispatcher.Invoke(action);
    public override ITimer? StartTimer(float delaySeconds, Action action) => threadDispatcher.StartTimer(delaySeconds, action);

    /// <summary>
    /// The interface takes only float seconds, so the TimeSpan overload is preferred where the
    /// inner dispatcher has it, to keep the precision.
    /// </summary>
    public override ITimer? StartTimer(TimeSpan delay, Action action) =>
        threadDispatcher is ThreadDispatcherBase full ? full.StartTimer(delay, action) : threadDispatcher.StartTimer((float)delay.TotalSeconds, action);

    public override IHeartBeat? GenerateHeartBeat() => threadDispatcher.GenerateHeartBeat();

    protected override void Deliver(Action action) => threadDispatcher.Invoke(action);
}
