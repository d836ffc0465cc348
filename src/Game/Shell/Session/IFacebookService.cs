namespace Quellin.Game;

/// <summary>The player's account at Facebook.</summary>
public interface IFacebookService
{
    /// <summary>Players can sign in this way.</summary>
    bool IsOffered { get; }

    /// <summary>Nothing while nobody is signed in there.</summary>
    string? AccessTokenString { get; }

    /// <inheritdoc cref="AccessTokenString"/>
    string? UserId { get; }

    /// <summary>One of them is called, perhaps at once.</summary>
    void ReadLogin(Action callback, Action<FacebookError> errorCallback);

    /// <param name="permission">Such as "user_friends".</param>
    bool IsPermissionGranted(string permission);

    /// <summary>Asks the player whom he wants to invite to the game.</summary>
    void InviteFriends();

    void Logout();

    /// <inheritdoc cref="ReadLogin"/>
    void GetReadPermission(string permission, Action successCallback, Action<FacebookError> errorCallback);

    /// <summary>Lets the player send something to friends at Facebook.</summary>
    /// <param name="callback">Gets the request's id; null if he has cancelled it.</param>
    void SendAppRequest(string message, IReadOnlyCollection<string> to, string title, Action<string?> callback) => callback(null);

    /// <summary>Without the player's consent Facebook may use his data in a limited way only.</summary>
    void SetDataProcessingOptions(bool optedIn);
}

public readonly record struct FacebookError(int errorCode, string? errorText = null)
{
    public const int kErrorUninitializedFacebook = 122, kErrorNotLoggedIn = 123;

    /// <summary>The player has changed his mind.</summary>
    public const int kErrorCancelled = 127;
}
