namespace Quellin.Game;

public static class QuellinConstants
{
    /// <summary>Seconds. After a longer absence the player needs a new connection, because the table has continued without him.</summary>
    public const int MaxAllowedBackgroundTime = 20;

    /// <summary>The number of friends of each kind that is requested from the server.</summary>
    public const int MaxNumberOfFriends = 1000;

    public const int SpectatorPosition = -1;

    public const int LeastLevelForInvitations = 2;

    /// <summary>Seconds after the login without notifications of invitations.</summary>
    public const float InviteNotificationDelay = 90;

    /// <summary>The error of <see cref="LoginFailedSignal"/> when the player has cancelled the login.</summary>
    public const string LoginCancelledError = "LoginFailedSignal::Cancelled";

    /// <summary>For failures about which the player needs no details.</summary>
    public const string ErrorText = "An error occurred, please try again later.";

    public const string NotSentText = "Your message could not be sent. Please try again later.";

    public const string NoAnswerText = "The server didn't answer. Please try again.";

    public const string LoginErrorText = "An error occured while logging in, please try again.";

    // Keys of the preferences.
    public const string LastLoginTypeKey = "LAST_LOGIN_TYPE";
    public const string TutorialGroupId = "TutorialGroupId";
    public const string CurrentGiftsVersion = "GiftsVersion";
}
