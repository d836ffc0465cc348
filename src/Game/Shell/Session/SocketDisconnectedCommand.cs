using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Restores a lost connection automatically if the player was signed in.</summary>
public sealed class SocketDisconnectedCommand(SocketStateChange change, ReconnectTools tools, UserModel userModel, GameModel game, ServerModel servers,
    INetworkService network, PopupManager popups, LoadingWidgetService waiting, Stage stage, IRoutineRunner runner, KeltraDirector director,
    DropReporter reporter, IKeltraLogger logger) : Command
{
    const int MaxRetryCount = 3;
    const long SessionTimeout = 300; // seconds
    const float UnseenSeconds = 1; // a shorter interruption doesn't disturb the player

    int retryCount;
    Routine? pause;

    public override void Execute()
    {
        if (servers.RetryInProgress || change.State == SocketState.DisconnectedOnManual) return;
        network.DropRequests(); // only what the player does from now on waits for the next login
        if (userModel.hasAnotherConnection)
        {
            userModel.hasAnotherConnection = false;
            tools.ShowError.Dispatch(ConnectionErrorPopup.PopupType.AnotherConnection);
        }
        else if (change.State == SocketState.DisconnectedOnKeepAliveTimeout && runner.TimeSpentInBackground >= SessionTimeout) LogOut();
        else if (network.ServerReleaseNotification is { } notice)
            new ServerReleaseNotificationPopup(notice, ReturnAfterUpdate).Show(popups);
        else if (userModel.IsUserLoggedIn) StartReconnecting();
        else tools.ShowError.Dispatch(ConnectionErrorPopup.PopupType.Default);
    }

    void ReturnAfterUpdate()
    {
        waiting.ShowCanvas(timeout: 0, delay: 0, hideSignals: [tools.LoginSuccess, tools.LoginFailed]);
        LogIn(LoginType.LOGIN_USER);
    }

    void StartReconnecting()
    {
        logger.I("Socket connection retry progress is starting");
        reporter.Report(change);
        Retain();
        servers.RetryInProgress = true;
        AtEnd(() =>
        {
            servers.RetryInProgress = false;
            runner.stopRoutine(pause);
            logger.I("SocketDisconnectedCommand released.");
        });
        Listen(tools.LoginFailed, OnLoginFailed);
        Listen(tools.LoginSuccess, (_, _) => Release());
        Listen(tools.Logout, _ => Release());
        bool isWriting = stage.Focus is TextField; // an overlay that blocks the game would take the keyboard away
        var coin = waiting.ShowCanvas(timeout: 0, delay: UnseenSeconds, interactable: isWriting,
            hideSignals: [tools.LoginSuccess, tools.Logout, tools.ShowError]);
        coin.HoldsRequests = true;
        Reconnect();
    }

    void Reconnect()
    {
        logger.I("Trying to reconnect...");
        retryCount++;
        LogIn(LoginType.RECONNECT);
    }

    // If the platform of the last login isn't known any more, the player must choose one.
    void LogIn(LoginType type)
    {
        if (LoginSettings.Of(userModel.user.platform, type) is { } settings) tools.Reconnect.Dispatch(settings);
        else LogOut();
    }

    void OnLoginFailed(LoginSettings settings, string error) => pause = runner.startRoutine(GoOn());

    // The last attempt may have lost a connection, too, so this waits a frame for its messages. During a game the player decides when to
    // try again, because his next login returns him to his seat.
    IEnumerator<Wait> GoOn()
    {
        bool wasLast = retryCount == MaxRetryCount;
        yield return wasLast ? Wait.Frame : Wait.For(retryCount);
        if (!wasLast) Reconnect();
        else if (game.isGameInProgress) AskPlayer();
        else LogOut();
    }

    void AskPlayer()
    {
        network.DropRequests(); // the coin of a request would cover the question
        tools.ShowError.Dispatch(ConnectionErrorPopup.PopupType.Default);
    }

    void LogOut()
    {
        tools.Logout.Dispatch(false);
        director.ChangeScene(QuellinScenes.IntroScene);
        Release();
    }
}

/// <summary>The signals for lost connections.</summary>
public sealed record ReconnectTools(ReconnectSignal Reconnect, LoginSuccessSignal LoginSuccess, LoginFailedSignal LoginFailed, UserLogoutSignal Logout,
    DisplayConnectionErrorPopupSignal ShowError);
