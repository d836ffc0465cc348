using Quellin.Protocol;

namespace Quellin.Game;

public enum LoginType
{
    LOGIN_USER,

    /// <summary>A guest who is signed in changes to his Facebook account.</summary>
    SWITCH_PLATFORM,

    /// <summary>A lost connection is restored.</summary>
    RECONNECT
}

/// <summary>
/// One attempt to sign in. Each use of a preset creates a new object, so that no state is carried over to the next attempt.
/// </summary>
public sealed class LoginSettings(LoginPlatform platform, LoginType type)
{
    public static LoginSettings Guest_Login => new(LoginPlatform.GUEST, LoginType.LOGIN_USER);
    public static LoginSettings Guest_Reconnect => new(LoginPlatform.GUEST, LoginType.RECONNECT);
    public static LoginSettings Facebook_Login => new(LoginPlatform.FACEBOOK, LoginType.LOGIN_USER);
    public static LoginSettings Facebook_Switch => new(LoginPlatform.FACEBOOK, LoginType.SWITCH_PLATFORM);
    public static LoginSettings Facebook_Reconnect => new(LoginPlatform.FACEBOOK, LoginType.RECONNECT);
    public static LoginSettings Apple_Login => new(LoginPlatform.APPLE, LoginType.LOGIN_USER);
    public static LoginSettings Apple_Reconnect => new(LoginPlatform.APPLE, LoginType.RECONNECT);

    public LoginPlatform platform { get; } = platform;
    public LoginType type { get; } = type;

    /// <summary>True if the player has just accepted the legal texts. Only the next login tells the server.</summary>
    public bool AcceptLegal { get; set; }

    /// <returns>Null for a platform that doesn't support signing in.</returns>
    public static LoginSettings? Of(LoginPlatform platform, LoginType type)
    {
        bool exists = platform == LoginPlatform.FACEBOOK
            || (platform is LoginPlatform.GUEST or LoginPlatform.APPLE && type != LoginType.SWITCH_PLATFORM);
        return exists ? new(platform, type) : null;
    }

    public bool isSwitchingToFacebook() => platform == LoginPlatform.FACEBOOK && IsSwitching();
    public bool IsSwitching() => type == LoginType.SWITCH_PLATFORM;
    public bool IsReconnecting() => type == LoginType.RECONNECT;

    public override string ToString() => $"LoginSettings : platform={platform}, type={type}, Accept Legal={AcceptLegal}";
}
