/*
 * Two one-shot timers that can be cancelled and started anew. EngineTimer doesn't wait by itself:
 * while it runs, it listens to a heart beat and compares the elapsed time with its delay at each
 * beat. ThreadedTimer creates one clock timer and rearms it for each restart until it is disposed.
 */
using System;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>Runs its action on the main thread, in the first frame after the delay.</summary>
sealed class EngineTimer : ITimer
{
    readonly Action action;
    readonly IHeartBeat frames;
    readonly TimeProvider clock;
    TimeSpan delay;
    long start;
    bool running;

    public EngineTimer(TimeSpan delay, Action action, IHeartBeat frames, TimeProvider clock)
    {
        this.action = action;
        this.frames = frames;
        this.clock = clock;
        RestartWithTime(delay);
    }

    public void Cancel()
    {
        running = false;
        frames.HeartBeat -= Check;
    }

    public void RestartWithTime(float newTime) => RestartWithTime(TimeSpan.FromSeconds(newTime));

    public void RestartWithTime(TimeSpan newTime)
    {
        // Cancelling first keeps Check subscribed only once; after two subscriptions, one Cancel
        // would leave the other behind.
        Cancel();
        delay = newTime;
        start = clock.GetTimestamp();
        running = true;
        frames.HeartBeat += Check;
    }

    // If another handler of the same frame has cancelled the timer, this method is still called once.
    void Check()
    {
        if (!running || clock.GetElapsedTime(start) < delay) return;
        // Comes before the action, because the action may restart the timer, and a later Cancel
        // would undo that.
        Cancel();
        action();
    }
}

/// <summary>Runs its action on a thread of the thread pool.</summary>
public sealed class ThreadedTimer : ITimer, IDisposable
{
    readonly System.Threading.ITimer timer;
    bool disposed;

    public ThreadedTimer(TimeSpan delay, Action action)
    {
        timer = MainLoop.Current.Clock.CreateTimer(_ => action.Try(Log<ThreadedTimer>.Instance), null, Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        RestartWithTime(delay);
    }

    public ThreadedTimer(float delaySeconds, Action action) : this(TimeSpan.FromSeconds(delaySeconds), action) { }

    public void Cancel() => Change(Timeout.InfiniteTimeSpan);
    public void RestartWithTime(float newTime) => RestartWithTime(TimeSpan.FromSeconds(newTime));
    /// <summary>
    /// The clock's timer takes -1 ms as an infinite wait, so negative delays become zero and fire
    /// at once.
    /// </summary>
    public void RestartWithTime(TimeSpan newTime) => Change(newTime > TimeSpan.Zero ? newTime : TimeSpan.Zero);

    public void Dispose()
    {
        disposed = true;
        timer.Dispose();
    }

    void Change(TimeSpan time)
    {
        if (Preconditions.False(disposed, "disposed")) timer.Change(time, Timeout.InfiniteTimeSpan);
    }
}
