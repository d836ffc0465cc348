using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The first step of signing in: a server that the game brings along may still be getting up.</summary>
public sealed class ReachServerCommand(LoginSettings settings, GameServer server, Stage stage, LoginFailedSignal failed, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        Retain();
        _ = Reach();
    }

    async Task Reach()
    {
        try
        {
            await server.Reach();
            stage.Post(Release);
        }
        catch (Exception fault)
        {
            logger.E("There is no server.", fault);
            stage.Post(() => Fail(fault.Message));
        }
    }

    void Fail(string why)
    {
        Fail();
        failed.Dispatch(settings, why);
    }
}
