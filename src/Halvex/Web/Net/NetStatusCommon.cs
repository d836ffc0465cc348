using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Checks the status at regular intervals.</summary>
public abstract class NetStatusCommon(NetSettings settings, IThreadDispatcher? threadDispatcher) : NetStatusBase(settings, threadDispatcher)
{
    object? loop;

    /// <summary>The first check begins immediately.</summary>
    public override void StartPeriodicCheck()
    {
        if (!IsAlive() || loop != null) return;
        Log<NetStatusCommon>.Trace("Starting periodic check.");
        Check(loop = new());
    }

    public override void StopPeriodicCheck() => loop = null;

    /// <summary>Checks the connection and sets the status.</summary>
    protected abstract Task ActiveCheck();

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Log<NetStatusCommon>.Trace("Setting flag to STOP periodic check.");
        StopPeriodicCheck();
    }

    // If the checks were stopped and started again meanwhile, there is a new loop, and this one has to end.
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
