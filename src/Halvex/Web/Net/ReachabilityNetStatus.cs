using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public enum NetworkReachability { NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork }

/// <summary>Uses the status that the operating system reports.</summary>
public sealed class ReachabilityNetStatus : NetStatusBase
{
    readonly Func<NetworkReachability> internetReachabilityFunc;
    readonly TimeProvider clock = MainLoop.Current.Clock;
    NetworkReachability reachability;
    EngineHeartBeat? frames;
    long lastCheck;

    public ReachabilityNetStatus(Func<NetworkReachability> internetReachabilityFunc, NetSettings settings, IThreadDispatcher? threadDispatcher)
        : base(settings, threadDispatcher)
    {
        Preconditions.NotNull(internetReachabilityFunc, nameof(internetReachabilityFunc));
        this.internetReachabilityFunc = internetReachabilityFunc;
    }

    public event EventHandler? LostReachability, GainedCarrierDataNet, GainedLocalAreaNet;

    public NetworkReachability Reachability
    {
        get => IsAlive() ? reachability : NetworkReachability.NotReachable;
        set
        {
            if (!IsAlive()) return;
            var before = reachability;
            reachability = value;
            IsOnline = value != NetworkReachability.NotReachable;
            if (value == before) return;
            Log<ReachabilityNetStatus>.Info("Set reachability: {0}", value);
            var (name, handlers) = value switch
            {
                NetworkReachability.NotReachable => ("Lost reachability", LostReachability),
                NetworkReachability.ReachableViaLocalAreaNetwork => ("Gained local area net", GainedLocalAreaNet),
                NetworkReachability.ReachableViaCarrierDataNetwork => ("Gained carrier data net", GainedCarrierDataNet)
            };
            if (handlers != null) Log<ReachabilityNetStatus>.Trace("Firing event=({0})", name);
            Raise(handlers);
        }
    }

    /// <summary>Checks the status itself if there are no periodic checks.</summary>
    public bool GetLatestOnlineStatus()
    {
        if (frames is null && IsAlive()) IsOnline = internetReachabilityFunc() != NetworkReachability.NotReachable;
        return IsOnline;
    }

    /// <summary>The first check begins immediately.</summary>
    public override void StartPeriodicCheck()
    {
        if (!IsAlive() || frames != null) return;
        frames = new();
        frames.HeartBeat += CheckIfDue;
        Check();
    }

    public override void StopPeriodicCheck()
    {
        frames?.Dispose();
        frames = null;
    }

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        StopPeriodicCheck();
    }

    // This is called in each frame, so it allocates nothing.
    void CheckIfDue()
    {
        if (clock.GetElapsedTime(lastCheck) >= Settings.PeriodicCheckDelayTimeSpan) Check();
    }

    void Check()
    {
        lastCheck = clock.GetTimestamp();
        try { Reachability = internetReachabilityFunc(); }
        catch (Exception e) { Log<ReachabilityNetStatus>.Info(e, "Error during active check, ignoring."); }
    }
}
