using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public enum NetworkReachability { NotReachable, ReachableViaCarrierDataNetwork, ReachableViaLocalAreaNetwork }

/// <summary>Uses the status that the operating system reports.</summary>
public sealed class ReachabilityNetStatus : NetStatusCommon
{
    readonly Func<NetworkReachability> internetReachabilityFunc;
    NetworkReachability reachability;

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
        if (!IsCheckedPeriodically && IsAlive()) IsOnline = internetReachabilityFunc() != NetworkReachability.NotReachable;
        return IsOnline;
    }

    public override Task ActiveCheck()
    {
        Reachability = internetReachabilityFunc();
        return Task.CompletedTask;
    }
}
