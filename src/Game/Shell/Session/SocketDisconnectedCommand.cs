using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>A connection is lost. For a player who is signed in it comes back by itself, if it can.</summary>
public sealed class SocketDisconnectedCommand(SocketStateChange change, ReconnectTools tools, UserModel userModel, GameModel game, ServerModel servers,
    INetworkService network, PopupManager popups, IRoutineRunner runner, KeltraDirector director, DropReporter reporter, IKeltraLogger logger) : Command
{
    const int MaxRetryCount = 3;
    const long SessionTimeout = 300; // seconds

    int retryCount;
    Routine? pause;

    public override void Execute()
    {
        if (servers.RetryInProgress || change.State == SocketState.DisconnectedOnManual) return;
        if (userModel.hasAnotherConnection)
        {
            userModel.hasAnotherConnection = false;
            tools.ShowError.Dispatch(ConnectionErrorPopup.PopupType.AnotherConnection);
        }
        else if (change.State == SocketState.DisconnectedOnKeepAliveTimeout && runner.TimeSpentInBackground >= SessionTimeout) LogOut();
        else if (network.ServerReleaseNotification is { } notice)
            new ServerReleaseNotificationPopup(notice, () => LogIn(LoginType.LOGIN_USER)).Show(popups);
        else if (userModel.IsUserLoggedIn) StartReconnecting();
        else tools.ShowError.Dispatch(ConnectionErrorPopup.PopupType.Default);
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
        });
        Listen(tools.LoginFailed, OnLoginFailed);
        Listen(tools.LoginSuccess, (_, _) => Release());
        Listen(tools.Logout, _ => Release());
        Reconnect();
    }

    void Reconnect()
    {
        logger.I("Trying to reconnect...");
        retryCount++;
        LogIn(LoginType.RECONNECT);
    }

    // Whoever came in a way that isn't known any more has to choose another.
    void LogIn(LoginType type)
    {
        if (LoginSettings.Of(userModel.user.platform, type) is { } settings) tools.Reconnect.Dispatch(settings);
        else LogOut();
    }

    void OnLoginFailed(LoginSettings settings, string error) => pause = runner.startRoutine(GoOn());

    // The last attempt may have lost a connection, too: what is told of that still belongs to it. In a running game the player decides
    // when to try again, for his next login brings him back to his seat.
    IEnumerator<Wait> GoOn()
    {
        bool wasLast = retryCount == MaxRetryCount;
        yield return wasLast ? Wait.Frame : Wait.For(retryCount);
        if (!wasLast) Reconnect();
        else if (game.isGameInProgress) tools.ShowError.Dispatch(ConnectionErrorPopup.PopupType.Default);
        else LogOut();
    }

    void LogOut()
    {
        tools.Logout.Dispatch(false);
        director.ChangeScene(QuellinScenes.IntroScene);
        Release();
    }
}

/// <summary>What a lost connection hears and says.</summary>
public sealed record ReconnectTools(ReconnectSignal Reconnect, LoginSuccessSignal LoginSuccess, LoginFailedSignal LoginFailed, UserLogoutSignal Logout,
    DisplayConnectionErrorPopupSignal ShowError);
