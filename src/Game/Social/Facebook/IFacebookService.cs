namespace Quellin.Game;

/// <summary>
/// The player's Facebook account. Operations with a success and an error callback call exactly one of them, possibly before they return.
/// </summary>
public interface IFacebookService
{
    /// <summary>Whether players can sign in with Facebook.</summary>
    bool IsOffered { get; }

    /// <summary>Null if no Facebook account is signed in.</summary>
    string? AccessTokenString { get; }

    /// <inheritdoc cref="AccessTokenString"/>
    string? UserId { get; }

    void Init(Action? initCallback = null);

    /// <summary>Requests the read permissions first, and then the write permissions.</summary>
    void Login(Action? loginCallback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraReadPermissions = null,
        IEnumerable<string>? extraWritePermissions = null);

    void ReadLogin(Action? callback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraReadPermissions = null);
    void WriteLogin(Action? callback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraWritePermissions = null);
    void Logout();

    /// <summary>Asks the player for a permission. Success doesn't mean that he granted it: check <see cref="IsPermissionGranted"/>.</summary>
    /// <param name="permission">Such as "user_friends".</param>
    void GetReadPermission(string permission, Action? successCallback, Action<FacebookError>? errorCallback);

    bool IsPermissionGranted(string permissionName);

    void RequestUserInfo(string uid, Action<FacebookUser>? callback, Action<FacebookError>? errorCallback);
    void GetFriends(Action<List<FacebookUser>>? callback, Action<FacebookError>? errorCallback);

    /// <summary>Returns those of the users who have the game. The callback isn't called if no Facebook account is signed in.</summary>
    void GetInstalledUsers(List<string>? uids, Action<List<string>>? callback);

    /// <summary>Removes the users who have the game from the list, and passes the same list to the callback.</summary>
    void GetUninstalledUsers(List<string> uids, Action<List<string>> callback);

    /// <summary>Does nothing without the permission "publish_actions".</summary>
    void SendOpenGraphPost(OpenGraphPost openGraphPost, Action<FacebookResult>? openGraphCallback);

    /// <summary>Opens the dialog in which the player sends an object to these users, or asks them for one.</summary>
    /// <param name="objectId">The object's Facebook id.</param>
    /// <param name="data">Passed on to the recipient's game.</param>
    void SendAppRequest(string message, OGActionType actionType, string objectId, string[] uids, string data, string title,
        Action<FacebookResult> callback);

    /// <param name="callback">Also called if the player cancels; the request id is empty then.</param>
    void SendAppRequest(string message, IReadOnlyCollection<string> to, string title, Action<FacebookResult> callback);

    /// <summary>Opens the dialog in which the player selects friends to invite.</summary>
    void InviteFriends();

    string GetUserPictureUrl(string uid, float width, float height);

    /// <summary>Restricts how Facebook may use the player's data if he has opted out.</summary>
    void SetDataProcessingOptions(bool optedIn);
}

/// <param name="errorText">Null for all codes except <see cref="kErrorFacebookSdk"/>.</param>
public readonly record struct FacebookError(int errorCode, string? errorText = null)
{
    public const int kErrorFacebookSdk = 120;
    public const int kErrorAlreadyLoggedIn = 121;
    public const int kErrorUninitializedFacebook = 122;
    public const int kErrorNotLoggedIn = 123;
    public const int kErrorLoginUnsuccessful = 124;
    public const int kErrorEmptyResponse = 125;
    public const int kErrorHttp = 126;

    /// <summary>The player has cancelled the dialog.</summary>
    public const int kErrorCancelled = 127;
}

public sealed class FacebookUser
{
    public string? first_name { get; set; }
    public string? last_name { get; set; }
    public string? id { get; set; }
    public string? email { get; set; }
    public ProfilePictureData? picture { get; set; }
}

public sealed class ProfilePictureData
{
    public ProfilePictureFields? data { get; set; }
}

public sealed class ProfilePictureFields
{
    public int height { get; set; }
    public int width { get; set; }
    public bool is_silhouette { get; set; }
    public string? url { get; set; }
}

public sealed class FacebookFriendsResponse
{
    public FriendList? friends { get; set; }
    public FriendList? invitable_friends { get; set; }
}

public sealed class FriendList
{
    public List<FacebookUser>? data { get; set; }
}

/// <summary>Something that the player has done in the game, to be posted on his Facebook page.</summary>
public sealed record OpenGraphPost(string gameName, string actionName, string objectName, Dictionary<string, string>? parameters,
    bool isExplicit);
