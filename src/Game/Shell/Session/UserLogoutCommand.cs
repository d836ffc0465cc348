using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Signs the player out. If he has requested it himself, there is no automatic login the next time.</summary>
public sealed class UserLogoutCommand(bool userRequested, KeltraDirector director, Preferences preferences, IFacebookService facebook, INetworkService network,
    AppModel app, UserModel userModel, GameModel game, LobbyModel lobby, HalvexModel halvex, Drafts drafts,
    INotificationService notifications) : Command
{
    public override void Execute()
    {
        if (userRequested) LeaveServer();
        userModel.Reset();
        game.Reset();
        lobby.Reset();
        halvex.Pin = "";
        notifications.ClearNotifications(); // their buttons would act for nobody
    }

    void LeaveServer()
    {
        app.Reset(); // after a lost session "Reconnect" needs to know how the player had signed in
        director.ChangeScene(QuellinScenes.IntroScene);
        preferences.SetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.LOGOUT);
        facebook.Logout();
        network.Disconnect();
        drafts.Clear(); // after a lost session the same player returns and finds them again
    }
}
