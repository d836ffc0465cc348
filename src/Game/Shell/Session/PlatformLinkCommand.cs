/*
 * Asks the server to link the guest's account to Facebook, or skips that if he declined. In both
 * good cases it ends the guest's session locally, and the bound chain goes on to the HTTP login. A
 * failed link cancels the command instead, which leaves the guest's session and connection
 * untouched.
 */
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Handles the guest's decision whether his account is moved to Facebook. Either way he continues with his Facebook account; if the move
/// fails, he remains a guest.
/// </summary>
public sealed class PlatformLinkCommand(bool linkAcceptedByUser, WaitingTools tools, QuellinHttpClient http,
    HttpRequestManager requests, LoadingWidgetService waiting, INetworkService network, UserModel userModel,
    INotificationService notifications, LoginSuccessSignal loginSuccess, LoginFailedSignal loginFailed) : AttributedCommand(tools)
{
    LoadingWidgetService.Ticket? waitingTicket;

    public override void Execute()
    {
        if (!linkAcceptedByUser)
        {
            Logger.I("PlatformLinkCommand: link accout not accepted by user.");
            LogoutUser();
            return;
        }
        Logger.I("PlatformLinkCommand: Trying to link accouts...");
        Retain();
        StartTimer(30);
        // After a successful link the overlay stays up through the following login steps until one
        // of these signals. FailWith dispatches neither, so it must hide the overlay itself.
        waitingTicket = waiting.ShowCanvas(timeout: 30, delay: 0, hideSignals: [loginSuccess, loginFailed]);
        http.Send<FacebookLinkResponseWrapper>(requests.LinkFacebookAccountRequest(), _ => OnLinkUserSuccess(), (error, _) => FailWith(error.Text));
    }

    protected override void CommandTimeouted() => FailWith("Link account timeout.");

    void OnLinkUserSuccess()
    {
        // An answer that arrives after the timeout must not disconnect the guest, who has already
        // been told that the move failed.
        if (!IsRetained) return;
        LogoutUser();
        Release();
    }

    void LogoutUser()
    {
        userModel.IsUserLoggedIn = false;
        network.Disconnect();
    }

    void FailWith(string text)
    {
        if (!IsRetained) return;
        Cancel();
        Logger.W($"PlatformLinkCommand failed : {text}");
        waitingTicket?.Hide();
        notifications.AddNotification("Your account could not be moved. Please try again later.");
    }
}
