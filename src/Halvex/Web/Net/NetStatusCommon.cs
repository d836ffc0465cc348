using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Checks the status at regular intervals.</summary>
public abstract class NetStatusCommon(NetSettings settings, IThreadDispatcher? threadDispatcher) : NetStatusBase(settings, threadDispatcher)
{
    readonly TimeProvider clock = MainLoop.Current.Clock;
    EngineHeartBeat? frames;
    Task check = Task.CompletedTask;
    TimeSpan delay;
    long lastCheck;

    protected bool IsCheckedPeriodically => frames != null;

    /// <summary>The first check begins immediately.</summary>
    public override void StartPeriodicCheck()
    {
        if (!IsAlive() || IsCheckedPeriodically) return;
        delay = Settings.PeriodicCheckDelayTimeSpan;
        Log<NetStatusCommon>.Trace("Starting periodic check.");
        frames = new();
        frames.HeartBeat += CheckIfDue;
        Check();
    }

    public override void StopPeriodicCheck()
    {
        if (!IsCheckedPeriodically) return;
        Log<NetStatusCommon>.Trace("Exiting periodic check.");
        frames!.Dispose();
        frames = null;
    }

    /// <summary>Checks the connection and sets the status.</summary>
    public abstract Task ActiveCheck();

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Log<NetStatusCommon>.Trace("Setting flag to STOP periodic check.");
        StopPeriodicCheck();
    }

    // This is called in each frame, so it allocates nothing. The delay begins when the last check has ended.
    void CheckIfDue()
    {
        if (!check.IsCompleted) lastCheck = clock.GetTimestamp();
        else if (clock.GetElapsedTime(lastCheck) >= delay) Check();
    }

    void Check()
    {
        Log<NetStatusCommon>.Trace("Running periodic net status check now.");
        lastCheck = clock.GetTimestamp();
        try { check = ActiveCheck(); }
        catch (Exception e) { check = Task.FromException(e); }
        if (check.Status == TaskStatus.RanToCompletion) return;
        check.ContinueWith(ended =>
        {
            if (ended.IsFaulted) Log<NetStatusCommon>.Info(ended.Exception, "Error during active check, ignoring.");
        });
    }
}
