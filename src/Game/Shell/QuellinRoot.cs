/*
 * The constructor subscribes to failed logins, logouts, socket states and unanswered waits, and
 * keeps what the handlers need later. OnLoginFailed leads the player back to the intro scene and
 * ends by dispatching the logout, which also reaches the handler added in the constructor and so
 * hides the waiting canvas.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Handles signals that concern every scene, for as long as the game runs.</summary>
public sealed class QuellinRoot
{
    readonly KeltraDirector director;
    readonly Preferences preferences;
    readonly INetworkService network;
    readonly IFacebookService facebook;
    readonly UserLogoutSignal logout;

    public QuellinRoot(KeltraDirector director, Preferences preferences, INetworkService network, IFacebookService facebook,
        LoginFailedSignal loginFailed, UserLogoutSignal logout, INotificationService notifications, SocketStateChangeSignal socketState,
        LoadingWidgetService waiting)
    {
        this.director = director;
        this.preferences = preferences;
        this.network = network;
        this.facebook = facebook;
        this.logout = logout;
        loginFailed.Add(OnLoginFailed);
        logout.Add(_ => waiting.ForceHideCanvas());
        socketState.Add(state =>
        {
            // Other states are ignored here.
            if (state == SocketState.SlowConnection) notifications.AddNotification("Experiencing slow internet connection!");
        });
        waiting.Unanswered += () => notifications.AddNotification(
            new NotificationModel(QuellinConstants.NoAnswerText) { priority = NotificationPriority.Instant });
    }

    // The login screen explains its own failures, and a failed reconnection is handled by SocketDisconnectedCommand.
    void OnLoginFailed(LoginSettings settings, string error)
    {
        // In both cases the stored login type and the connection stay as they are.
        if (settings.IsReconnecting() || director.TopScene == QuellinScenes.IntroScene) return;
        // The settings and the error travel to the intro scene as its data, under these two keys.
        director.ChangeScene(QuellinScenes.IntroScene, new() { ["LoginSettings"] = settings, ["error"] = error });
        // Replaces the remembered platform, so the one that has just failed is no longer the last
        // login type.
        preferences.SetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.LOGOUT);
        facebook.Logout();
        network.Disconnect();
        logout.Dispatch(false);
    }
}
