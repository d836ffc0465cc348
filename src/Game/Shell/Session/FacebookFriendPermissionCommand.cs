/*
 * Requests the "user_friends" permission and tells the player the result in an instant
 * notification; only a grant also dispatches the signal.
 */
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Asks the player whether the game may see his friends at Facebook.</summary>
public sealed class FacebookFriendPermissionCommand(IFacebookService facebook, INotificationService notifications, FacebookFriendlistPermissionSuccessSignal granted) : Command
{
    public override void Execute() => facebook.GetReadPermission("user_friends", OnGranted, OnError);

    void OnGranted()
    {
        Say("Thank you! Friend list permission is granted successfully.");
        granted.Dispatch();
    }

    /// <summary>
    /// Cancelling is the player's own choice and gets a hint on what to do; other codes, such as
    /// kErrorNotLoggedIn, get the general text.
    /// </summary>
    void OnError(FacebookError error) => Say(error.errorCode == FacebookError.kErrorCancelled
        ? "Permission is not granted. Please make sure you have checked friend list permission."
        : "An error occured while getting your friend list permission. Please try again later.");

    void Say(string text) => notifications.AddNotification(new NotificationModel(text) { priority = NotificationPriority.Instant });
}
