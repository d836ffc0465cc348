/*
 * Decides how a login goes on. Anything but a change to Facebook is passed straight to
 * loginWithoutLink. For a change, the command stays retained while the server checks the account,
 * then dispatches linkRequest or loginWithoutLink with the same settings. Errors and the timeout
 * meet in FailWith, which starts no login.
 */
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Continues with the login at the game's server. When a guest changes to Facebook, it first checks what the server knows of the Facebook
/// account; if that fails, he remains a guest.
/// </summary>
public sealed class CheckPlatformAccountCommand(LoginSettings settings, WaitingTools tools, QuellinHttpClient http, HttpRequestManager requests,
    LoadingWidgetService waiting, IFacebookService facebook, INotificationService notifications, LoginWithoutLinkSignal loginWithoutLink,
    PlatformLinkRequestSignal linkRequest, LoginSuccessSignal loginSuccess, LoginFailedSignal loginFailed) : AttributedCommand(tools)
{
    LoadingWidgetService.Ticket? waitingTicket;

    public override void Execute()
    {
        if (!settings.isSwitchingToFacebook())
        {
            Logger.I("CheckPlatformAccountCommand : direct login.");
            loginWithoutLink.Dispatch(settings);
            return;
        }
        Logger.I("CheckPlatformAccountCommand checking account.");
        Retain();
        StartTimer(30);
        // loginWithoutLink isn't among the signals that hide the canvas, so it stays visible
        // during the login that follows, until that succeeds or fails.
        waitingTicket = waiting.ShowCanvas(timeout: 30, delay: 0, hideSignals: [loginSuccess, linkRequest, loginFailed]);
        http.Send<FacebookCheckUserResponseWrapper>(requests.CheckFacebookAccountRequest(), OnCheckUserSuccess, (error, _) => FailWith(error.Text));
    }

    protected override void CommandTimeouted() => FailWith("Check Platform Command Timed Out!");

    void OnCheckUserSuccess(FacebookCheckUserResponseWrapper answer)
    {
        // After the timeout the command is no longer retained, and a late answer mustn't start a
        // login.
        if (!IsRetained) return;
        var account = answer.Response!;
        if (!account.LinkAvailable && !account.LoginAvailable)
        {
            // Drops the token that was refused, so the next attempt doesn't use it again.
            if (account.Error == "token_error") facebook.Logout();
            FailWith($"OnCheckUserSuccess::{account.Error}");
            return;
        }
        Release();
        // If the account allows both, linking goes first.
        if (account.LinkAvailable) linkRequest.Dispatch(settings);
        else loginWithoutLink.Dispatch(settings);
    }

    void FailWith(string text)
    {
        if (!IsRetained) return;
        Cancel();
        Logger.W($"CheckPlatformAccountCommand failed => {text}");
        // None of the hiding signals is dispatched on this path, so the canvas has to be hidden
        // here.
        waitingTicket?.Hide();
        notifications.AddNotification(QuellinConstants.LoginErrorText);
    }
}
