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
    readonly PopupManager popups;
    readonly INotificationService notifications;
    readonly AutoLoginSignal autoLogin;
    readonly UserLogoutSignal logout;
    Popup? lostConnection;

    public QuellinRoot(KeltraDirector director, Preferences preferences, INetworkService network, IFacebookService facebook, PopupManager popups,
        AutoLoginSignal autoLogin, LoginSuccessSignal loginSuccess, LoginFailedSignal loginFailed, UserLogoutSignal logout,
        DisplayConnectionErrorPopupSignal connectionError, INotificationService notifications, SocketStateChangeSignal socketState)
    {
        this.director = director;
        this.preferences = preferences;
        this.network = network;
        this.facebook = facebook;
        this.popups = popups;
        this.notifications = notifications;
        this.autoLogin = autoLogin;
        this.logout = logout;
        loginSuccess.Add((_, _) => lostConnection?.Dismiss());
        loginFailed.Add(OnLoginFailed);
        connectionError.Add(OnDisplayConnectionErrorPopupSignal);
        socketState.Add(state =>
        {
            if (state == SocketState.SlowConnection) notifications.AddNotification("Experiencing slow internet connection!");
        });
    }

    // The login screen explains its own failures, and a failed reconnection is handled by SocketDisconnectedCommand.
    void OnLoginFailed(LoginSettings settings, string error)
    {
        if (settings.IsReconnecting() || director.TopScene == QuellinScenes.IntroScene) return;
        director.ChangeScene(QuellinScenes.IntroScene, new() { ["LoginSettings"] = settings, ["error"] = error });
        preferences.SetEnum(QuellinConstants.LastLoginTypeKey, LoginPlatform.LOGOUT);
        facebook.Logout();
        network.Disconnect();
        logout.Dispatch(false);
    }

    void OnDisplayConnectionErrorPopupSignal(ConnectionErrorPopup.PopupType type)
    {
        notifications.ClearNotifications(); // they lie in front of the popup, and their buttons need the connection
        lostConnection?.Dismiss();
        lostConnection = new ConnectionErrorPopup(type, autoLogin.Dispatch);
        lostConnection.Show(popups);
    }
}
