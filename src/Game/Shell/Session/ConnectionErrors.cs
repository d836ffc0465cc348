using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Tells the player why he isn't connected any more, and signs him in again when he wants to.</summary>
public sealed class ConnectionErrors
{
    readonly AppModel app;
    readonly PopupManager popups;
    readonly LoadingWidgetService waiting;
    readonly KeltraDirector director;
    readonly StartLoginSignal startLogin;
    readonly LoginSuccessSignal loginSuccess;
    readonly LoginFailedSignal loginFailed;
    readonly INotificationService notifications;
    Popup? popup;

    public ConnectionErrors(AppModel app, PopupManager popups, LoadingWidgetService waiting, KeltraDirector director,
        DisplayConnectionErrorPopupSignal display, StartLoginSignal startLogin, LoginSuccessSignal loginSuccess, LoginFailedSignal loginFailed,
        INotificationService notifications)
    {
        this.app = app;
        this.popups = popups;
        this.waiting = waiting;
        this.director = director;
        this.startLogin = startLogin;
        this.loginSuccess = loginSuccess;
        this.loginFailed = loginFailed;
        this.notifications = notifications;
        display.Add(Show);
        loginSuccess.Add((_, _) => popup?.Dismiss());
    }

    void Show(ConnectionErrorPopup.PopupType type)
    {
        notifications.ClearNotifications(); // they lie in front of the popup, and their buttons need the connection
        popup?.Dismiss();
        popup = new ConnectionErrorPopup(type, Reconnect);
        popup.Show(popups);
    }

    void Reconnect()
    {
        if (LoginSettings.Of(app.loginPlatform, LoginType.LOGIN_USER) is not { } login) return;
        if (director.TopScene != QuellinScenes.IntroScene) // which shows the progress itself
            waiting.ShowCanvas(timeout: 0, delay: 0, hideSignals: [loginSuccess, loginFailed]);
        startLogin.Dispatch(login);
    }
}
