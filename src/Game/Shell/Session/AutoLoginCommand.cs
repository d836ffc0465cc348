using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Signs in on the platform of the last login. A player who has signed out must choose again.</summary>
public sealed class AutoLoginCommand(Preferences preferences, StartLoginSignal startLogin, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        var last = preferences.GetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.NONE);
        logger.I($"AutoLoginCommand : Last login type  is {last}");
        var settings = LoginSettings.Of(last == LoginPlatform.NONE ? LoginPlatform.GUEST : last, LoginType.LOGIN_USER);
        if (settings != null) startLogin.Dispatch(settings);
    }
}
