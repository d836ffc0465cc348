using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Creates the requests of the game's HTTP API: the player's identity, a signature, and the parameters of the call.</summary>
public sealed class HttpRequestManager(AppModel app, GameServer server, BuildInfo build, TimeProvider clock, IFacebookService facebook,
    AppleSignInManager apple)
{
    const string DefaultGuestId = "0";

    public HttpRequest CreateLoginRequest(string pushToken, bool acceptLegal)
    {
        var request = GetBuilderWithMandatoryParameters(RequestMethod.GET)
            .AddParameter("action", acceptLegal ? "accept_tos_pp,login" : "login")
            .AddParameter("device_locale", build.LanguageCode)
            .AddParameter("push_token", pushToken)
            .AddParameter("timezone", GetTimeZone().ToString(CultureInfo.InvariantCulture))
            .AddParameter("version", BuildInfo.BuildNumber);
        if (BuildInfo.BuildType == BuildType.DEBUG) request.AddParameter("keltradebug", "enable_debug").AddParameter("nocache", "1");
        return request.EnableLog();
    }

    /// <param name="adid">The attribution service's id for this installation.</param>
    public HttpRequest CreateAdjustInstallRequest(string adid) => GetBuilderWithMandatoryParameters(RequestMethod.GET)
        .AddParameter("action", "adjust_install")
        .AddParameter("adid", adid)
        .EnableLog();

    /// <summary>Asks whether the Facebook account can be linked to the guest's, or has its own account in the game already.</summary>
    public HttpRequest CheckFacebookAccountRequest() => CreateLinkRequest("check_facebook_account");

    public HttpRequest LinkFacebookAccountRequest() => CreateLinkRequest("link_facebook_account");

    public HttpRequest CreateGetEventDataRequest() =>
        GetBuilderWithMandatoryParameters(RequestMethod.POST).AddParameter("data", "get_event_data").EnableLog();

    public HttpRequest CreateRetrieveFriendsRequest() => GetBuilderWithMandatoryParameters(RequestMethod.GET)
        .AddParameter("data", $"installed_friends:{QuellinConstants.MaxNumberOfFriends},not_installed_friends:{QuellinConstants.MaxNumberOfFriends}")
        .EnableBriefLog();

    public HttpRequest CreateDeleteFriendsRequest(string uids) => Post("delete_friends").AddFormField("friend_uids", uids).EnableLog();

    public HttpRequest CreateInvitesSentRequest(string requestId, string ids) =>
        Post("invites_sent").AddFormField("request_id", requestId).AddFormField("uids", ids).EnableLog();

    /// <summary>For calls of a single feature, which adds its "action" or "data".</summary>
    public HttpRequest GetBuilderWithMandatoryParameters(RequestMethod method)
    {
        string time = clock.CurrentTimeMillis().ToString(CultureInfo.InvariantCulture);
        bool isFacebook = app.loginPlatform == LoginPlatform.FACEBOOK;
        string uid = isFacebook ? facebook.UserId ?? "" : DefaultGuestId;
        var request = new HttpRequest(app.HttpServerUrl, method)
            .AddParameter("uid", uid)
            .AddParameter("time", time)
            .AddParameter("key", Utils.GenerateSecretKey(server.SigningKey, uid, time))
            .AddParameter("device_type", BuildInfo.DeviceType.ToString().ToLowerInvariant())
            .AddParameter("device_id", build.DeviceUID)
            .AddParameter(isFacebook ? "facebook_access_token" : "access_token", isFacebook ? facebook.AccessTokenString ?? "" : "");
        if (app.loginPlatform == LoginPlatform.APPLE)
            request.AddHeader("APPLE-IDENTIFY-TOKEN", apple.GetIdToken()).AddHeader("APPLE-AUTHORIZATION-CODE", apple.GetAuthorizationCode());
        return request;
    }

    public HttpRequest Post(string action) => GetBuilderWithMandatoryParameters(RequestMethod.POST).AddParameter("action", action);

    HttpRequest CreateLinkRequest(string action) => Post(action)
        .AddParameter("link_facebook_access_token", facebook.AccessTokenString ?? "")
        .EnableLog();

    /// <summary>In whole hours.</summary>
    int GetTimeZone() => clock.GetLocalNow().Offset.Hours;
}
