using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Asks the player whether the game may see his friends at Facebook.</summary>
public sealed class FacebookFriendPermissionCommand(IFacebookService facebook, INotificationService notifications,
    FacebookFriendlistPermissionSuccessSignal granted) : Command
{
    const string NotGranted = "Permission is not granted. Please make sure you have checked friend list permission.";

    public override void Execute() => facebook.GetReadPermission(FriendListPermission.Name, OnAnswered, OnError);

    // Facebook reports a success even if the player has unticked the friends permission.
    void OnAnswered()
    {
        bool isGranted = facebook.IsPermissionGranted(FriendListPermission.Name);
        Say(isGranted ? "Thank you! Friend list permission is granted successfully." : NotGranted);
        if (isGranted) granted.Dispatch();
    }

    void OnError(FacebookError error) => Say(error.errorCode == FacebookError.kErrorCancelled
        ? NotGranted
        : "An error occured while getting your friend list permission. Please try again later.");

    void Say(string text) => notifications.AddNotification(new NotificationModel(text) { priority = NotificationPriority.Instant });
}
