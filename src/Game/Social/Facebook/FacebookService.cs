/*
 * Wraps the Facebook SDK for the game: login, permissions, Graph queries, posts and app requests.
 * Most calls pass the SDK a function that checks the result before the caller's own callback runs.
 * Login is a chain, read permissions first and then write permissions, and needs Init beforehand.
 * HasFailed turns a bad SDK result into a FacebookError, and Fail reports the errors found here;
 * both also write to the log. Methods without an error callback may end without calling back, so a
 * caller must not wait for them.
 */
using System.Globalization;
using System.Text.Json;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// The game's only access to Facebook. It is stateless: the SDK knows who is signed in and which permissions he has granted.
/// </summary>
public sealed class FacebookService(IFacebookSdk sdk, GameServer server, AppModel app, IKeltraLogger logger,
    Lazy<InviteReporter> invitations) : IFacebookService
{
    const string publishActions = "publish_actions";
    const string userInfoRequest = "?fields=id,first_name,last_name,email";
    const string friendsRequest = "/me?fields=friends.limit(100).fields(first_name,last_name,id)";

    static readonly string[] defaultReadPermissions = ["public_profile", "email", "user_friends"];
    static readonly string[] defaultWritePermissions = [publishActions];

    public bool IsOffered => server.HasFacebook;
    public string? AccessTokenString => sdk.Token?.Text;
    public string? UserId => sdk.Token?.UserId;

    public void Init(Action? initCallback = null)
    {
        // If the SDK is ready, the callback runs before Init returns, otherwise once the SDK has
        // finished.
        if (sdk.IsInitialized) initCallback?.Invoke();
        else sdk.Init(() => initCallback?.Invoke());
    }

    public void Login(Action? loginCallback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraReadPermissions = null,
        IEnumerable<string>? extraWritePermissions = null)
    {
        if (!sdk.IsInitialized) Fail("Facebook is not initialized", FacebookError.kErrorUninitializedFacebook, errorCallback);
        else if (sdk.Token != null) Fail("Already logged in", FacebookError.kErrorAlreadyLoggedIn, errorCallback);
        else ReadLogin(() => WriteLogin(loginCallback, errorCallback, extraWritePermissions), errorCallback, extraReadPermissions);
    }

    public void ReadLogin(Action? callback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraReadPermissions = null) =>
        LogIn("Read", [.. defaultReadPermissions, .. extraReadPermissions ?? []], callback, errorCallback);

    public void WriteLogin(Action? callback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraWritePermissions = null) =>
        LogIn("Write", [.. defaultWritePermissions, .. extraWritePermissions ?? []], callback, errorCallback);

    public void Logout()
    {
        if (sdk.Token != null) sdk.LogOut();
    }

    /// <summary>
    /// Success means that the SDK gave an answer, not that the player agreed. The caller has to ask
    /// IsPermissionGranted afterwards.
    /// </summary>
    public void GetReadPermission(string permission, Action? successCallback, Action<FacebookError>? errorCallback)
    {
        if (IsSignedOut(errorCallback)) return;
        sdk.LogIn([permission], result =>
        {
            if (HasFailed("Read permission error", result, errorCallback)) return;
            // A result without an error but with an empty text counts as a failure too.
            if (result.Text == "")
            {
                Fail("Unexpected error: ", FacebookError.kErrorEmptyResponse, errorCallback);
                return;
            }
            logger.I($"OnAddFromFacebook: Success | {result.Text}");
            successCallback?.Invoke();
        });
    }

    /// <summary>
    /// Without a token the expression is null, which isn't equal to true, so nothing is granted
    /// while nobody is signed in.
    /// </summary>
    public bool IsPermissionGranted(string permissionName) => sdk.Token?.Permissions.Contains(permissionName) == true;

    /// <summary>
    /// For the uid "42" the path is "/42?fields=id,first_name,last_name,email".
    /// </summary>
    public void RequestUserInfo(string uid, Action<FacebookUser>? callback, Action<FacebookError>? errorCallback) =>
        Query("User request error", $"/{uid}{userInfoRequest}", callback, errorCallback);

    /// <summary>
    /// The friends field wins over invitable_friends. If the answer has neither, the callback gets
    /// an empty list, not null.
    /// </summary>
    public void GetFriends(Action<List<FacebookUser>>? callback, Action<FacebookError>? errorCallback) =>
        Query<FacebookFriendsResponse>("Get friends error", friendsRequest, answer =>
            callback?.Invoke(answer.friends?.data ?? answer.invitable_friends?.data ?? []), errorCallback);

    /// <summary>
    /// Calls back only on success: with no ids, no sign-in, an error or an unreadable answer, the
    /// callback isn't called. The answer is an object with user ids as its keys, so the keys alone
    /// are the result.
    /// </summary>
    public void GetInstalledUsers(List<string>? uids, Action<List<string>>? callback)
    {
        if (uids is not { Count: > 0 } || callback == null) return;
        if (sdk.Token == null) logger.W("Facebook user not logged in.");
        else
        {
            string path = $"?ids={string.Join(',', uids)}";
            sdk.CallGraph(path, null, result =>
            {
                if (result.Error != null) logger.W($"Get installed users error: {result.Error}");
                else if (Read<Dictionary<string, JsonElement>>(result.Text) is { } answer) callback([.. answer.Keys]);
            });
        }
    }

    /// <summary>
    /// Removes the installed users from the caller's own list and hands the same list back, so the
    /// caller must not need its old content. As the work hangs on GetInstalledUsers, an empty list
    /// or an error means no callback.
    /// </summary>
    public void GetUninstalledUsers(List<string> uids, Action<List<string>> callback) => GetInstalledUsers(uids, installed =>
    {
        foreach (string uid in installed) uids.Remove(uid);
        callback(uids);
    });

    /// <summary>
    /// Without the publish permission nothing is sent, and the callback isn't called.
    /// </summary>
    public void SendOpenGraphPost(OpenGraphPost openGraphPost, Action<FacebookResult>? openGraphCallback)
    {
        if (!IsPermissionGranted(publishActions)) return;
        var (game, action, name, parameters, isExplicit) = openGraphPost;
        string path = $"/me/{game}:{action}{(isExplicit ? "?fb:explicitly_shared=true" : "")}";
        string query = string.Join('&',
            (parameters ?? []).Select(each => $"{Uri.EscapeDataString(each.Key)}={Uri.EscapeDataString(each.Value)}"));
        // The action "win", the name "cup" and a parameter a = "x&y" give OpenGraphUrl followed by
        // "win/cup?a=x%26y". The escaping keeps the & of a value from starting a new parameter.
        string address = $"{app.OpenGraphUrl}{action}/{name}{(query == "" ? "" : $"?{query}")}";
        sdk.CallGraph(path, new() { [name] = address }, result =>
        {
            // The callback gets failed results as well, so it has to look at Error itself.
            openGraphCallback?.Invoke(result);
            if (result.Error != null) logger.I($"Graph post error: {result.Error}");
        });
    }

    public void SendAppRequest(string message, OGActionType actionType, string objectId, string[] uids, string data, string title,
        Action<FacebookResult> callback) =>
        sdk.SendAppRequest(new(message, title, uids, new(actionType, objectId), data), callback);

    public void SendAppRequest(string message, IReadOnlyCollection<string> to, string title, Action<FacebookResult> callback) =>
        sdk.SendAppRequest(new(message, title, to), callback);

    /// <summary>
    /// The recipients are left empty for the player to choose in the dialog. An invitation is
    /// reported to the server only if it wasn't cancelled and has at least one recipient; the
    /// reporter is taken from the Lazy only then.
    /// </summary>
    public void InviteFriends() => sdk.SendAppRequest(new("Come and play Quellin With Me! It's free!", "Quellin", []), result =>
    {
        if (!string.IsNullOrEmpty(result.Error)) logger.E($"Facebook Invite Friends Error: {result.Error}");
        else if (result is { IsCancelled: false, RequestId: not "", To.Count: > 0 }) invitations.Value.Report(result.RequestId, result.To);
    });

    /// <summary>
    /// The invariant culture keeps the decimal point: a width of 50.5 would become "50,5" in some
    /// cultures.
    /// </summary>
    public string GetUserPictureUrl(string uid, float width, float height) =>
        string.Create(CultureInfo.InvariantCulture,
            $"{sdk.GraphHost}{uid}/picture?width={width}&height={height}&fields=picture&breaking_change=profile_picture");

    public void SetDataProcessingOptions(bool optedIn)
    {
        // Does nothing unless somebody is signed in, and the choice isn't remembered, so a call
        // before the login has no later effect.
        if (!optedIn && sdk.IsInitialized && sdk.Token != null) sdk.SetDataProcessingOptions(["LDU"], country: 1, state: 1000);
    }

    void LogIn(string kind, string[] permissions, Action? callback, Action<FacebookError>? errorCallback)
    {
        sdk.LogIn(permissions, result =>
        {
            if (HasFailed($"{kind} Login Error", result, errorCallback)) return;
            // An answer without an error isn't enough for a login: only a token shows that
            // somebody is signed in.
            if (sdk.Token == null) errorCallback?.Invoke(new(FacebookError.kErrorLoginUnsuccessful));
            else callback?.Invoke();
        });
    }

    /// <summary>
    /// The common path of the Graph queries. For each answer one of the two callbacks runs: the
    /// first with the parsed object, the second if nobody is signed in, the call fails or the text
    /// can't be read.
    /// </summary>
    void Query<T>(string title, string path, Action<T>? callback, Action<FacebookError>? errorCallback) where T : class
    {
        if (IsSignedOut(errorCallback)) return;
        sdk.CallGraph(path, null, result =>
        {
            if (HasFailed(title, result, errorCallback)) return;
            if (Read<T>(result.Text) is { } answer) callback?.Invoke(answer);
            else Fail($"{title}: the answer can't be read.", FacebookError.kErrorEmptyResponse, errorCallback);
        });
    }

    /// <summary>
    /// Gives null for text that isn't valid JSON for T and also for the JSON literal null, so
    /// callers need only one check.
    /// </summary>
    static T? Read<T>(string text) where T : class
    {
        try { return JsonSerializer.Deserialize<T>(text); }
        catch (JsonException) { return null; }
    }

    /// <summary>
    /// Reports the error itself when it returns true, so the caller only has to stop.
    /// </summary>
    bool IsSignedOut(Action<FacebookError>? errorCallback)
    {
        if (sdk.Token != null) return false;
        Fail("User not logged in", FacebookError.kErrorNotLoggedIn, errorCallback);
        return true;
    }

    bool HasFailed(string title, FacebookResult result, Action<FacebookError>? errorCallback)
    {
        // An error outweighs a cancellation: a result with both gives kErrorFacebookSdk. A plain
        // cancellation gives kErrorCancelled with a null text.
        if (result is { Error: null, IsCancelled: false }) return false;
        logger.I($"{title}: {result.Error ?? "Cancelled"}");
        int code = result.Error != null ? FacebookError.kErrorFacebookSdk : FacebookError.kErrorCancelled;
        errorCallback?.Invoke(new(code, result.Error));
        return true;
    }

    void Fail(string text, int code, Action<FacebookError>? errorCallback)
    {
        logger.I(text);
        errorCallback?.Invoke(new(code));
    }
}

/// <summary>Reports the player's invitations to the game's server.</summary>
public sealed class InviteReporter(HttpRequestManager requests, IHttpClient http)
{
    /// <summary>
    /// Several ids go as one text, such as "1,2". No callbacks are passed, so the game doesn't
    /// learn here whether the report arrived.
    /// </summary>
    public void Report(string requestId, IEnumerable<string> uids) =>
        http.Send(requests.CreateInvitesSentRequest(requestId, string.Join(',', uids)));
}
