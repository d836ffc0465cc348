/*
 * Fetches a push token, sends it with the login request and loads the answer for the socket steps
 * that follow. A ban or an outstanding mandatory legal update arrives as a regular answer, but
 * still ends the login here.
 */
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Signs in by HTTP. The response contains the player's data, current offers and the addresses of the game servers.</summary>
public sealed class WebServerLoginCommand(LoginSettings settings, LoginTools tools, QuellinHttpClient http, HttpRequestManager requests, AppModel app,
    UserModel userModel, HalvexModel halvex, LegalModel legal, LoginDataLoader loader, IFacebookService facebook, IKeltraAnalyticsService analytics,
    HttpLoginSuccessSignal success) : LoginStep(settings, tools)
{
    public override void Execute()
    {
        Logger.I("WebServerLoginCommand started.");
        Begin();
        app.loginPlatform = Settings.platform;
        // Stays false until the socket login succeeds, so a connection lost in between isn't
        // restored automatically.
        userModel.IsUserLoggedIn = false;
        halvex.ForgetBan();
        legal.Type = LegalModel.FlowType.None;
        analytics.StartRequestPushToken(LogIn);
    }

    protected override void CommandTimeouted() => FailWith("WebServerLoginCommand::Timeouted");

    void LogIn(string pushToken)
    {
        var request = requests.CreateLoginRequest(pushToken, Settings.AcceptLegal);
        Settings.AcceptLegal = false;
        http.Send<HttpLoginResponseModel>(request, SuccessCallback, ErrorCallback);
    }

    void SuccessCallback(HttpLoginResponseModel answer)
    {
        // The step may have timed out or been abandoned while the request was under way; its late
        // answer must not change the models.
        if (!IsRetained) return;
        if (answer.Banned != null)
        {
            halvex.Update(answer.Banned);
            FailWith("Gdpr failed.");
            return;
        }
        legal.Update(answer.Login!.Legal);
        // A mandatory update blocks the login only if the server has withheld the user; otherwise
        // the login goes on.
        if (legal.Type == LegalModel.FlowType.Mandatory && answer.Login.User == null) FailWith("Mandatory legal policy update.");
        else
        {
            loader.Load(answer.Login);
            success.Dispatch();
            Release();
        }
    }

    void ErrorCallback(HttpError error, QuellinHttpErrorType type)
    {
        // Must come before FailWith, which ends the retention. The check keeps the late error of
        // an abandoned login from signing out of Facebook during a newer one.
        if (IsRetained && Settings.platform == LoginPlatform.FACEBOOK) facebook.Logout();
        FailWith(error.Text);
    }
}
