/*
 * Builds the requests of the game's HTTP API but sends none; callers pass them to a client. Each
 * one starts in GetBuilderWithMandatoryParameters, which adds the identity, the signature and the
 * device. Post then names an "action" and Query names "data", and the public methods add their own
 * fields and choose the logging. Identity and address are read when a request is created, so the
 * login platform has to be set and the server started before that.
 */
using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Creates the requests of the game's HTTP API: the player's identity, a signature, and the parameters of the call.</summary>
public sealed class HttpRequestManager(AppModel app, GameServer server, BuildInfo build, TimeProvider clock, IFacebookService facebook,
    AppleSignInManager apple)
{
    /// <summary>
    /// Sent as the uid for every login except Facebook's, so also for Apple's.
    /// </summary>
    const string DefaultGuestId = "0";

    /// <summary>
    /// If the player accepts the legal texts, one request carries both actions, so no separate call
    /// has to succeed before the login.
    /// </summary>
    public HttpRequest CreateLoginRequest(string pushToken, bool acceptLegal)
    {
        // The time zone is cut to whole hours toward zero: an offset of +5:30 is sent as 5, and
        // -3:30 as -3.
        var request = GetBuilderWithMandatoryParameters(RequestMethod.GET)
            .AddParameter("action", acceptLegal ? "accept_tos_pp,login" : "login")
            .AddParameter("device_locale", build.LanguageCode)
            .AddParameter("push_token", pushToken)
            .AddParameter("timezone", GetTimeZone().ToString(CultureInfo.InvariantCulture))
            .AddParameter("version", BuildInfo.BuildNumber);
        if (BuildInfo.BuildType == BuildType.DEBUG) request.AddParameter("keltradebug", "enable_debug").AddParameter("nocache", "1");
        return request.GoFirst().EnableLog();
    }

    /// <param name="adid">The attribution service's id for this installation.</param>
    public HttpRequest CreateAdjustInstallRequest(string adid) => GetBuilderWithMandatoryParameters(RequestMethod.GET)
        .AddParameter("action", "adjust_install")
        .AddParameter("adid", adid)
        .EnableLog();

    /// <summary>Asks whether the Facebook account can be linked to the guest's, or has its own account in the game already.</summary>
    public HttpRequest CheckFacebookAccountRequest() => CreateLinkRequest("check_facebook_account");

    public HttpRequest LinkFacebookAccountRequest() => CreateLinkRequest("link_facebook_account");

    /// <summary>Separates accounts that were linked. Only for developers.</summary>
    public HttpRequest ResetMergedAccountsRequest() => Post("reset_merged_accounts").EnableLog();

    /// <summary>
    /// The invariant culture keeps the number's form independent of the computer's language
    /// settings.
    /// </summary>
    public HttpRequest CreateInGameNotificationMessageRequest(int messageId) =>
        Query("get_online_notification").AddFormField("id", messageId.ToString(CultureInfo.InvariantCulture)).EnableLog();

    public HttpRequest CreateInGameNotificationClaimGiftRequest(int messageId) =>
        Post("claim_notification_gift").AddFormField("notification_id", messageId.ToString(CultureInfo.InvariantCulture)).EnableLog();

    public HttpRequest CreateUnreadMessageCountRequest() => Query("message_box_count").EnableLog();
    public HttpRequest CreateClaimDailyBonusRequest() => Post("claim_dailybonus").EnableLog();
    public HttpRequest ClaimTimeBonusRequest() => Post("claim_time_bonus").EnableLog();
    public HttpRequest CreateSpecialOfferRequest() => Query("get_special_offer").EnableLog();
    public HttpRequest CreateGetEventDataRequest() => Query("get_event_data").EnableLog();

    /// <summary>
    /// The request is the same for both choices, except that the field exists only if the player
    /// doesn't want to be asked again. It is left out otherwise, not sent as "0".
    /// </summary>
    public HttpRequest ClaimRatePopupRequest(bool dontShowAgain)
    {
        var request = Post("close_rate_popup").EnableLog();
        return dontShowAgain ? request.AddFormField("dontshowagain", "1") : request;
    }

    public HttpRequest CreateAndroidPurchaseVerificationRequest(string receipt, string signature) =>
        Post("verify_android_payment").AddFormField("purchase_token", receipt).AddFormField("signature", signature).EnableLog();

    public HttpRequest CreateIosPurchaseVerificationRequest(string receipt) =>
        Post("verify_ios_payment").AddFormField("receipt_id", receipt).EnableLog();

    /// <summary>
    /// Asks for both lists in a single GET, each with its own limit. If the limit were 50, the
    /// value would be "installed_friends:50,not_installed_friends:50".
    /// </summary>
    public HttpRequest CreateRetrieveFriendsRequest() => GetBuilderWithMandatoryParameters(RequestMethod.GET)
        .AddParameter("data", $"installed_friends:{QuellinConstants.MaxNumberOfFriends},not_installed_friends:{QuellinConstants.MaxNumberOfFriends}")
        .EnableBriefLog();

    /// <summary>
    /// The caller joins the ids into one text, which is sent as it is.
    /// </summary>
    public HttpRequest CreateDeleteFriendsRequest(string uids) => Post("delete_friends").AddFormField("friend_uids", uids).EnableLog();

    public HttpRequest CreateInvitesSentRequest(string requestId, string ids) =>
        Post("invites_sent").AddFormField("request_id", requestId).AddFormField("uids", ids).EnableLog();

    /// <summary>For calls of a single feature, which adds its "action" or "data".</summary>
    public HttpRequest GetBuilderWithMandatoryParameters(RequestMethod method)
    {
        // Read only once, because the signature is made from this text and the same text is sent
        // beside it. With two readings, the server couldn't reproduce the key.
        string time = clock.CurrentTimeMillis().ToString(CultureInfo.InvariantCulture);
        bool isFacebook = app.loginPlatform == LoginPlatform.FACEBOOK;
        // The same uid goes into the parameter and the signature. A missing Facebook id becomes an
        // empty text in both.
        string uid = isFacebook ? facebook.UserId ?? "" : DefaultGuestId;
        var request = new HttpRequest(app.HttpServerUrl, method)
            .AddParameter("uid", uid)
            .AddParameter("time", time)
            .AddParameter("key", Utils.GenerateSecretKey(server.SigningKey, uid, time))
            .AddParameter("device_type", BuildInfo.DeviceType.ToString().ToLowerInvariant())
            .AddParameter("device_id", build.DeviceUID)
            .AddParameter(isFacebook ? "facebook_access_token" : "access_token", isFacebook ? facebook.AccessTokenString ?? "" : "");
        // An Apple login has the guest's uid and an empty access token, so these two headers are
        // what identifies the player.
        if (app.loginPlatform == LoginPlatform.APPLE)
            request.AddHeader("APPLE-IDENTIFY-TOKEN", apple.GetIdToken()).AddHeader("APPLE-AUTHORIZATION-CODE", apple.GetAuthorizationCode());
        return request;
    }

    /// <summary>
    /// The action is a parameter like the signature, while most callers add their own values as
    /// form fields.
    /// </summary>
    public HttpRequest Post(string action) => GetBuilderWithMandatoryParameters(RequestMethod.POST).AddParameter("action", action);

    /// <summary>
    /// Differs from Post only in the parameter's name: "data" says what to fetch, "action" what to
    /// do. Both use the POST method.
    /// </summary>
    HttpRequest Query(string data) => GetBuilderWithMandatoryParameters(RequestMethod.POST).AddParameter("data", data);

    /// <summary>
    /// The token has its own parameter, because the mandatory ones describe the current login. For
    /// a guest they hold the uid "0" and an empty access_token, and this one names the Facebook
    /// account to link.
    /// </summary>
    HttpRequest CreateLinkRequest(string action) => Post(action)
        .AddParameter("link_facebook_access_token", facebook.AccessTokenString ?? "")
        .EnableLog();

    /// <summary>In whole hours.</summary>
    int GetTimeZone() => clock.GetLocalNow().Offset.Hours;
}
