using Quellin.Protocol;

namespace Quellin.Game;

public enum LoginType
{
    LOGIN_USER,

    /// <summary>A guest who is signed in connects his Facebook account.</summary>
    SWITCH_PLATFORM,

    /// <summary>The connection was lost and comes back.</summary>
    RECONNECT
}

/// <summary>One way of signing in. The presets are shared by all who use them.</summary>
public sealed class LoginSettings(LoginPlatform platform, LoginType type)
{
    public static LoginSettings Guest_Login { get; } = new(LoginPlatform.GUEST, LoginType.LOGIN_USER);
    public static LoginSettings Guest_Reconnect { get; } = new(LoginPlatform.GUEST, LoginType.RECONNECT);
    public static LoginSettings Facebook_Login { get; } = new(LoginPlatform.FACEBOOK, LoginType.LOGIN_USER);
    public static LoginSettings Facebook_Switch { get; } = new(LoginPlatform.FACEBOOK, LoginType.SWITCH_PLATFORM);
    public static LoginSettings Facebook_Reconnect { get; } = new(LoginPlatform.FACEBOOK, LoginType.RECONNECT);
    public static LoginSettings Apple_Login { get; } = new(LoginPlatform.APPLE, LoginType.LOGIN_USER);
    public static LoginSettings Apple_Reconnect { get; } = new(LoginPlatform.APPLE, LoginType.RECONNECT);

    static readonly LoginSettings[] Presets =
        [Guest_Login, Guest_Reconnect, Facebook_Login, Facebook_Switch, Facebook_Reconnect, Apple_Login, Apple_Reconnect];

    public LoginPlatform platform { get; set; } = platform;
    public LoginType type { get; set; } = type;

    /// <summary>The player has just accepted the legal texts. The next login tells the server, once.</summary>
    public bool AcceptLegal { get; set; }

    /// <summary>None for a platform by which nobody signs in.</summary>
    public static LoginSettings? Of(LoginPlatform platform, LoginType type) =>
        Array.Find(Presets, preset => preset.platform == platform && preset.type == type);

    public bool isSwitchingToFacebook() => platform == LoginPlatform.FACEBOOK && IsSwitching();
    public bool IsSwitching() => type == LoginType.SWITCH_PLATFORM;
    public bool IsReconnecting() => type == LoginType.RECONNECT;

    public override string ToString() => $"LoginSettings : platform={platform}, type={type}, Accept Legal={AcceptLegal}";
}
