/*
 * Shows a list of messages and a list of notifications side by side, then removes rows by
 * simulated presses. OnStart fills both lists from fixed data and starts Play, which waits a
 * second and calls Press once for each list. Press goes through the stage with real coordinates,
 * so it depends on where the buttons are laid out.
 */
using Quellin.Engine;
using Quellin.Game;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The inbox's two lists, while rows are being removed.</summary>
sealed class InboxPage() : Page("Inbox")
{
    readonly InboxMessageScroller messages = new(People.Pictures) { Size = new(690, 700) };
    readonly InboxNotificationScroller notifications = new(People.Pictures) { Size = new(690, 700) };

    /// <summary>
    /// One moment before the presses at 1 second, one just after them, and one a second later.
    /// </summary>
    public override float[] Moments => [0.5f, 1.2f, 2];

    protected override void OnStart()
    {
        Add(new Controls.Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);
        Add(messages, Place.Left(16).ByEdge);
        Add(notifications, Place.Right(16).ByEdge);
        messages.SetItems(
        [
            Message(1, "Two chests are waiting for you", "Just now"), Message(1004, "Are you in for a round tonight?", "2 hours ago"),
            Message(1006, "Thanks for the coins! I will send you some tomorrow.", "Yesterday", isRead: true),
            Message(1009, "هل تلعب الليلة؟", "12 December", isRead: true)
        ]);
        notifications.SetItems(
        [
            Notification(1003, InboxNotificationDataModel.FriendRequest, "Kenji wants to be your friend."),
            Notification(1005, InboxNotificationDataModel.SendCoins, "Zola A. sent you 100 coins."),
            Notification(1007, InboxNotificationDataModel.SendCoins, "Milo sent you 100 coins.", expired: 1)
        ]);
        Run(Play());
    }

    IEnumerator<Wait> Play()
    {
        // The rows need to be laid out before Press can use the middle of a button.
        yield return Wait.For(1);
        Press(messages, "Read", beside: true);
        Press(notifications, "Accept", beside: false);
    }

    // The button that removes a row is beside the other one.
    void Press(Node list, string text, bool beside)
    {
        // Takes the first button with this text, so just one row is affected even if several have
        // it. First throws when no button matches.
        var button = list.FindAll<Controls.Button>().First(button => button.Text == text);
        var middle = button.Middle;
        // The point moves 116 to the right of the button found, onto its neighbour. A change to
        // the width or spacing of the row's buttons can make this miss.
        if (beside) middle.Offset(116, 0);
        Stage!.Press(middle);
        Stage.Release(middle);
    }

    /// <summary>
    /// The model keeps the read state as a number: true becomes 1, false 0.
    /// </summary>
    static InboxMessageDataModel Message(long sender, string text, string date, bool isRead = false) =>
        new() { friend_uid = sender, friend_platform = LoginPlatform.GUEST, message = text, create_date = date, is_read = isRead ? 1 : 0 };

    static InboxNotificationDataModel Notification(long sender, string type, string text, int expired = 0) =>
        new() { friend_uid = sender, friend_platform = LoginPlatform.GUEST, type = type, notification = text, create_date = "1 hour ago", expired = expired };
}
