using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>What is heard in every scene, for as long as the game runs.</summary>
public sealed class QuellinRoot
{
    readonly KeltraDirector director;
    readonly Preferences preferences;
    readonly INetworkService network;
    readonly UserLogoutSignal logout;

    public QuellinRoot(KeltraDirector director, Preferences preferences, INetworkService network, UserLogoutSignal logout, LoginFailedSignal loginFailed)
    {
        (this.director, this.preferences, this.network, this.logout) = (director, preferences, network, logout);
        loginFailed.Add(OnLoginFailed);
    }

    // The intro explains it. A lost connection that doesn't come back is the business of whoever tries to bring it back.
    void OnLoginFailed(LoginSettings settings, string error)
    {
        if (settings.IsReconnecting() || director.TopScene == QuellinScenes.IntroScene) return;
        director.ChangeScene(QuellinScenes.IntroScene, new() { ["LoginSettings"] = settings, ["error"] = error });
        preferences.SetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.LOGOUT);
        network.Disconnect();
        logout.Dispatch(false);
    }
}
