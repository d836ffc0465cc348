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
    readonly IFacebookService facebook;
    readonly PopupManager popups;
    readonly AutoLoginSignal autoLogin;
    readonly UserLogoutSignal logout;
    Popup? lostConnection;

    public QuellinRoot(KeltraDirector director, Preferences preferences, INetworkService network, IFacebookService facebook, PopupManager popups,
        AutoLoginSignal autoLogin, LoginSuccessSignal loginSuccess, LoginFailedSignal loginFailed, UserLogoutSignal logout,
        DisplayConnectionErrorPopupSignal connectionError, Layers layers, INotificationService notifications, SwipeDetectedSignal swipe,
        SocketStateChangeSignal socketState)
    {
        (this.director, this.preferences, this.network, this.facebook, this.popups) = (director, preferences, network, facebook, popups);
        (this.autoLogin, this.logout) = (autoLogin, logout);
        loginSuccess.Add((_, _) => lostConnection?.Dismiss());
        loginFailed.Add(OnLoginFailed);
        connectionError.Add(OnDisplayConnectionErrorPopupSignal);
        layers.Banners.Add(new DefaultNotificationView(notifications));
        layers.Banners.Add(new RoomUnlockedNotificationView(notifications));
        socketState.Add(state =>
        {
            if (state == SocketState.SlowConnection) notifications.AddNotification("Experiencing slow internet connection!");
        });
        swipe.Add(direction =>
        {
            if (direction == SwipeDirection.Up) notifications.HideNotification();
        });
    }

    // The intro explains it. A lost connection that doesn't come back is the business of whoever tries to bring it back.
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
        lostConnection?.Dismiss();
        lostConnection = new ConnectionErrorPopup(type, autoLogin.Dispatch);
        lostConnection.Show(popups);
    }
}
