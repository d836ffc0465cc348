/*
 * Three sources of a repeating event: one beats when its owner calls Pump, one is driven by a
 * clock timer and hands its beats to a dispatcher, and one passes on the frames of the main loop.
 */
using System;

namespace Quellin.Halvex.Core;

/// <summary>Beats when its method is called.</summary>
public sealed class ManualHeartBeat : IHeartBeat
{
    public event Action? HeartBeat;

    public void Pump() => EventsUtil.SafeInvoke(HeartBeat, Log<ManualHeartBeat>.Instance);
    public void Dispose() { }
}

/// <summary>Beats at regular intervals on the dispatcher's thread.</summary>
public sealed class TimerHeartBeat : IHeartBeat
{
    static readonly TimeSpan shortest = TimeSpan.FromMilliseconds(1);

    readonly System.Threading.ITimer timer;

    public TimerHeartBeat(IThreadDispatcher threadDispatcher, TimeSpan delay)
    {
        // Zero and negative delays become 1 ms too, because a timer with a period of zero fires
        // only once.
        if (delay < shortest) delay = shortest;
        timer = MainLoop.Current.Clock.CreateTimer(_ => threadDispatcher.Invoke(() => HeartBeat?.Invoke()), null, delay, delay);
    }

    public TimerHeartBeat(IThreadDispatcher threadDispatcher, float delaySeconds) : this(threadDispatcher, TimeSpan.FromSeconds(delaySeconds)) { }

    public event Action? HeartBeat;

    public void Dispose() => timer.Dispose();
}

/// <summary>Beats once per frame until it is disposed.</summary>
public sealed class EngineHeartBeat : IHeartBeat
{
    readonly MainLoop loop = MainLoop.Current;

    public EngineHeartBeat() => loop.Frame += Beat;

    public event Action? HeartBeat;

    /// <summary>
    /// The loop's event refers to this object, which stays reachable and keeps beating until it is
    /// unsubscribed here.
    /// </summary>
    public void Dispose() => loop.Frame -= Beat;

    void Beat() => HeartBeat?.Invoke();
}
