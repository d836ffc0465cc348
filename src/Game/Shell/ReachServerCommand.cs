using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The first step of the login: waits until the local server has started.</summary>
public sealed class ReachServerCommand(LoginSettings settings, LoginTools tools, GameServer server, ServerModel servers, Stage stage) :
    LoginStep(settings, tools)
{
    public override void Execute()
    {
        if (Settings.IsSwitching() && servers.RetryInProgress)
        {
            Logger.I("The platform can't be changed before the connection is back."); // the new login would cancel the reconnect
            Retain();
            Cancel();
            return;
        }
        Begin();
        _ = Reach();
    }

    protected override void CommandTimeouted() => FailWith("The server hasn't started in time.");

    async Task Reach()
    {
        try
        {
            await server.Reach();
            stage.Post(Release);
        }
        catch (Exception fault) { stage.Post(() => FailWith(fault.Message)); }
    }
}
