using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The first step of signing in: a server that the game brings along may still be getting up.</summary>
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
