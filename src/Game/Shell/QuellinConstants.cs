namespace Quellin.Game;

public static class QuellinConstants
{
    /// <summary>Seconds. A table to which the player comes back later than that has gone on without him.</summary>
    public const int MaxAllowedBackgroundTime = 20;

    /// <summary>The server is asked for that many friends of each kind.</summary>
    public const int MaxNumberOfFriends = 1000;

    public const int SpectatorPosition = -1;

    /// <summary>Seconds after the login in which no invitation disturbs the player.</summary>
    public const float InviteNotificationDelay = 90;

    /// <summary>What <see cref="LoginFailedSignal"/> says when the player has changed his mind.</summary>
    public const string LoginCancelledError = "LoginFailedSignal::Cancelled";

    public const string LoginErrorText = "An error occured while logging in, please try again.";

    // Keys of the preferences.
    public const string LastLoginTypeKey = "LAST_LOGIN_TYPE";
    public const string TutorialGroupId = "TutorialGroupId";
    public const string CurrentGiftsVersion = "GiftsVersion";
}
