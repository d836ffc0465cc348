using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The first step of the login: waits until the local server has started.</summary>
public sealed class ReachServerCommand(LoginSettings settings, LoginTools tools, GameServer server, Stage stage) : LoginStep(settings, tools)
{
    public override void Execute()
    {
        Begin();
        _ = Reach();
    }

    protected override void CommandTimeouted() => FailWith("The server doesn't get up.");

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
