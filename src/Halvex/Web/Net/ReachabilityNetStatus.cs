using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public enum NetworkReachability { NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork }

/// <summary>Believes what the system says.</summary>
public sealed class ReachabilityNetStatus(Func<NetworkReachability> internetReachabilityFunc, NetSettings settings, IThreadDispatcher? threadDispatcher)
    : NetStatusCommon(settings, threadDispatcher)
{
    NetworkReachability reachability;
    bool monitoring;

    public event EventHandler? LostReachability, GainedCarrierDataNet, GainedLocalAreaNet;

    public NetworkReachability Reachability
    {
        get => IsAlive() ? reachability : NetworkReachability.NotReachable;
        set
        {
            if (!IsAlive()) return;
            Log<ReachabilityNetStatus>.Info("Set reachability: {0}", value);
            var before = reachability;
            reachability = value;
            IsOnline = value != NetworkReachability.NotReachable;
            if (value == before) return;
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

    /// <summary>Looks itself when nobody else does.</summary>
    public bool GetLatestOnlineStatus()
    {
        if (!monitoring && IsAlive()) IsOnline = internetReachabilityFunc() != NetworkReachability.NotReachable;
        return IsOnline;
    }

    public override void StartPeriodicCheck()
    {
        monitoring = !IsDisposed;
        base.StartPeriodicCheck();
    }

    public override void StopPeriodicCheck()
    {
        monitoring = false;
        base.StopPeriodicCheck();
    }

    protected override Task ActiveCheck()
    {
        Reachability = internetReachabilityFunc();
        return Task.CompletedTask;
    }
}
