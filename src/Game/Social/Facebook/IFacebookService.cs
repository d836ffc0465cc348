namespace Quellin.Game;

/// <summary>The player's account at Facebook. Where an operation takes callbacks, one of them is called, perhaps at once.</summary>
public interface IFacebookService
{
    /// <summary>Players can sign in this way.</summary>
    bool IsOffered { get; }

    /// <summary>Null while nobody is signed in there.</summary>
    string? AccessTokenString { get; }

    /// <inheritdoc cref="AccessTokenString"/>
    string? UserId { get; }

    void Init(Action? initCallback = null);

    /// <summary>Signs in with permissions to read, and then with those to write.</summary>
    void Login(Action? loginCallback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraReadPermissions = null,
        IEnumerable<string>? extraWritePermissions = null);

    void ReadLogin(Action? callback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraReadPermissions = null);
    void WriteLogin(Action? callback, Action<FacebookError>? errorCallback, IEnumerable<string>? extraWritePermissions = null);
    void Logout();

    /// <summary>Asks the player for a permission. Whether he gave it says <see cref="IsPermissionGranted"/>.</summary>
    /// <param name="permission">Such as "user_friends".</param>
    void GetReadPermission(string permission, Action? successCallback, Action<FacebookError>? errorCallback);

    bool IsPermissionGranted(string permissionName);

    void RequestUserInfo(string uid, Action<FacebookUser>? callback, Action<FacebookError>? errorCallback);
    void GetFriends(Action<List<FacebookUser>>? callback, Action<FacebookError>? errorCallback);

    /// <summary>Which of these people play already. Not called back if nobody is signed in.</summary>
    void GetInstalledUsers(List<string>? uids, Action<List<string>>? callback);

    /// <summary>Takes those who play already out of the list, and hands it on.</summary>
    void GetUninstalledUsers(List<string> uids, Action<List<string>> callback);

    /// <summary>Does nothing without the permission "publish_actions".</summary>
    void SendOpenGraphPost(OpenGraphPost openGraphPost, Action<FacebookResult>? openGraphCallback);

    /// <summary>Lets the player send an object to these people, or ask them for one.</summary>
    /// <param name="objectId">Which object, by its id at Facebook.</param>
    /// <param name="data">Kept with the request, for the game of whoever gets it.</param>
    void SendAppRequest(string message, OGActionType actionType, string objectId, string[] uids, string data, string title,
        Action<FacebookResult> callback);

    /// <param name="callback">Also gets the result of a cancelled request, which has no id.</param>
    void SendAppRequest(string message, IReadOnlyCollection<string> to, string title, Action<FacebookResult> callback);

    /// <summary>Lets the player choose whom he wants to invite to the game.</summary>
    void InviteFriends();

    string GetUserPictureUrl(string uid, float width, float height);

    /// <summary>Without the player's consent Facebook may use his data in a limited way only.</summary>
    void SetDataProcessingOptions(bool optedIn);
}

/// <param name="errorText">Only with <see cref="kErrorFacebookSdk"/>.</param>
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

/// <summary>Something that the player has done in the game, for his page at Facebook.</summary>
public sealed record OpenGraphPost(string gameName, string actionName, string objectName, Dictionary<string, string>? parameters,
    bool isExplicit);
