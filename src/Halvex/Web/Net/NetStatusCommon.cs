using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Looks at regular intervals.</summary>
public abstract class NetStatusCommon(NetSettings settings, IThreadDispatcher? threadDispatcher) : NetStatusBase(settings, threadDispatcher)
{
    object? loop;

    /// <summary>The first check comes at once.</summary>
    public override void StartPeriodicCheck()
    {
        if (!IsAlive() || loop != null) return;
        Log<NetStatusCommon>.Trace("Starting periodic check.");
        Check(loop = new());
    }

    public override void StopPeriodicCheck() => loop = null;

    /// <summary>Looks now, and sets what it finds.</summary>
    protected abstract Task ActiveCheck();

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Log<NetStatusCommon>.Trace("Setting flag to STOP periodic check.");
        StopPeriodicCheck();
    }

    // Who stops the checks and starts them again meanwhile has a new loop, and the old one ends.
    void Check(object mine)
    {
        if (Ends(mine)) return;
        Log<NetStatusCommon>.Trace("Running periodic net status check now.");
        Task.CompletedTask.Callback(_ => ActiveCheck()).ContinueWith(check =>
        {
            if (check.IsFaulted) Log<NetStatusCommon>.Info(check.Exception, "Error during active check, ignoring.");
            if (!Ends(mine)) TaskUtil.Delay(Settings.PeriodicCheckDelayTimeSpan, ThreadDispatcher).ContinueWith(_ => Check(mine));
        });
    }

    bool Ends(object mine)
    {
        if (loop == mine) return false;
        Log<NetStatusCommon>.Trace("Exiting periodic check.");
        return true;
    }
}
