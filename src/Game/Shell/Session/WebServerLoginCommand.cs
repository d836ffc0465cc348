using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Signs in by HTTP. The response contains the player's data, current offers and the addresses of the game servers.</summary>
public sealed class WebServerLoginCommand(LoginSettings settings, LoginTools tools, QuellinHttpClient http, HttpRequestManager requests, AppModel app,
    UserModel userModel, TreasureHuntModel hunt, ServerModel servers, HalvexModel halvex, LegalModel legal, HalvexPackageProvider services,
    ProductModel products, IAdsService ads, IFacebookService facebook, IKeltraAnalyticsService analytics,
    HttpLoginSuccessSignal success) : LoginStep(settings, tools)
{
    public override void Execute()
    {
        Logger.I("WebServerLoginCommand started.");
        Begin();
        app.loginPlatform = Settings.platform;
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
        if (!IsRetained) return;
        if (answer.Banned != null)
        {
            halvex.Update(answer.Banned);
            FailWith("Gdpr failed.");
            return;
        }
        legal.Update(answer.Login!.Legal);
        if (legal.Type == LegalModel.FlowType.Mandatory && answer.Login.User == null) FailWith("Mandatory legal policy update.");
        else
        {
            UpdateModel(answer.Login);
            Release();
        }
    }

    void ErrorCallback(HttpError error, QuellinHttpErrorType type)
    {
        if (IsRetained && Settings.platform == LoginPlatform.FACEBOOK) facebook.Logout();
        FailWith(error.Text);
    }

    void UpdateModel(HttpLoginInnerModel login)
    {
        servers.CreateServerList(login.Servers);
        userModel.Load(login);
        hunt.Load(login.EventsData);
        halvex.Update(login);
        products.SetPaymentProducts(login.User!.PaymentItems);
        ads.Init(userModel.popupData?.ads);
        services.OnUserAutenticated(halvex.Hvid, login.User.Uid ?? "", halvex.Token ?? "");
        success.Dispatch();
    }
}
