using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Goes on to the game's own login.</summary>
public sealed class CheckPlatformAccountCommand(LoginSettings settings, LoginWithoutLinkSignal loginWithoutLink, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        logger.I("CheckPlatformAccountCommand : direct login.");
        loginWithoutLink.Dispatch(settings);
    }
}
