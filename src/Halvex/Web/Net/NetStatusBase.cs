using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Stores the status and notifies listeners. Derived classes determine the status.</summary>
public abstract class NetStatusBase : INetStatus
{
    readonly NetSettings? settings;
    readonly TimeProvider clock = MainLoop.Current.Clock;
    bool online, firstCheckPerformed, checkingRequest, lagging;
    long requestStart;
    TimeSpan lagTime;

    protected NetStatusBase(NetSettings settings, IThreadDispatcher? threadDispatcher)
    {
        if (Preconditions.NotNull(settings, nameof(settings))) this.settings = settings;
        ThreadDispatcher = threadDispatcher;
    }

    public event EventHandler? WentOnline, WentOffline, StatusChanged, ConnectionUpdated, FirstCheckPerformed;

    public bool IsOnline
    {
        get => IsAlive() && online;
        set
        {
            if (!IsAlive()) return;
            var (wasOnline, isFirst) = (online, !firstCheckPerformed);
            online = value;
            firstCheckPerformed = true;
            Raise(ConnectionUpdated);
            if (isFirst) Raise(FirstCheckPerformed);
            if (wasOnline == value) return;
            Log<NetStatusBase>.Info(value ? "Went online." : "Went offline.");
            Raise(value ? WentOnline : WentOffline);
            Raise(StatusChanged);
        }
    }

    public bool IsLagging => IsAlive() && (lagging || checkingRequest && TakesLong);

    protected NetSettings Settings => settings ?? throw new ArgumentException("The network status was made without settings.");
    protected IThreadDispatcher? ThreadDispatcher { get; }
    protected bool IsDisposed { get; private set; }

    bool TakesLong => clock.GetElapsedTime(requestStart) >= lagTime;

    public Task<bool> WaitUntilOnline() => WaitFor(online, handler => WentOnline += handler, handler => WentOnline -= handler);

    public Task RunWhenOnline(Action<bool> action, float timeoutSeconds) => RunWhenOnline(action, timeoutSeconds.Seconds);

    public Task RunWhenOnline(Action<bool> action, TimeSpan timeout)
    {
        var wait = WaitUntilOnline();
        return IsDisposed ? wait : wait.CallbackWithTimeout((_, timedOut) => action(!timedOut), timeout, ThreadDispatcher);
    }

    public Task<bool> WaitForFirstCheck() => WaitFor(firstCheckPerformed, handler => FirstCheckPerformed += handler, handler => FirstCheckPerformed -= handler);

    public void AfterFirstCheckPerformed(Action<bool> action)
    {
        var wait = WaitForFirstCheck();
        if (!IsDisposed) wait.CallbackOrLogErrors(Log<NetStatusBase>.Instance, nameof(AfterFirstCheckPerformed), _ => action(online));
    }

    public abstract void StartPeriodicCheck();
    public abstract void StopPeriodicCheck();

    public void NotifyRequestStarted(float timeoutSeconds) => NotifyRequestStarted(timeoutSeconds.Seconds);

    public void NotifyRequestStarted(TimeSpan timeout)
    {
        if (!IsAlive()) return;
        Log<NetStatusBase>.Trace("Network request started at {0}.", clock.GetUtcNow());
        if (checkingRequest) return;
        lagTime = timeout * Settings.LagSignalThresholdFraction;
        requestStart = clock.GetTimestamp();
        checkingRequest = true;
    }

    public void NotifyRequestSuccess(WebRequestEventArgs? args = null)
    {
        if (!IsAlive()) return;
        Log<NetStatusBase>.Trace("Network request successful.");
        if (args?.Request.Url.StartsWith("file://", StringComparison.Ordinal) != true) IsOnline = true;
        if (!checkingRequest) return;
        lagging = TakesLong;
        checkingRequest = false;
    }

    public void NotifyRequestError()
    {
        if (!IsAlive()) return;
        Log<NetStatusBase>.Trace("Network request unsuccessful, going offline.");
        IsOnline = false;
        checkingRequest = lagging = false;
    }

    public void Dispose()
    {
        if (!IsDisposed) Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void Dispose(bool disposing) => IsDisposed = true;

    protected bool IsAlive() => Preconditions.False(IsDisposed, "disposed");

    protected void Raise(EventHandler? handlers)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            EventsUtil.SafeInvoke(() => handler(this, EventArgs.Empty), Log<NetStatusBase>.Instance);
    }

    Task<bool> WaitFor(bool already, Action<EventHandler> add, Action<EventHandler> remove)
    {
        if (!IsAlive()) return Task.FromResult(false);
        if (already) return Task.FromResult(true);
        var source = new TaskCompletionSource<bool>();
        add(Once);
        return source.Task;

        void Once(object? sender, EventArgs args)
        {
            remove(Once);
            source.TrySetResult(true);
        }
    }
}
