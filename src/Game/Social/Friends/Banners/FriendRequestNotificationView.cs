/*
 * Shows one friend request at a time and takes the player's answer to it. SetData fills the view
 * from a notification and keeps the request, which the buttons and the signal handlers then read.
 * The view is reused for later notifications, so the kept request is the latest one shown. Besides
 * its buttons, an answer given elsewhere, a block or a change in the friends list can hide it.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A notification of a friend request.</summary>
public sealed class FriendRequestNotificationView : PlayerNotificationView
{
    readonly UserModel userModel;
    readonly ProfilePictureHelper pictures;
    readonly AddFriendRespondRequestSignal answer;
    readonly InboxService inbox;
    AddFriendResponse? request;

    public FriendRequestNotificationView(INotificationService notifications, UserModel userModel, ProfilePictureHelper pictures,
        AddFriendRespondRequestSignal answer, InboxService inbox, BlockUserSignal blocked, FriendListUpdatedSignal friendsUpdated) :
        base(notifications, buttons: 290)
    {
        this.userModel = userModel;
        this.pictures = pictures;
        this.answer = answer;
        this.inbox = inbox;
        Add(new Button("Reject", Kind.Ghost, () => Answer(0)) { Size = new(124, 58) }, Place.Right(212));
        Add(new Button("Accept", Kind.Go, () => Answer(1)) { Size = new(120, 58) }, Place.Right(78));
        this.Listen(answer, HideAnswered); // it may be answered in the inbox, too
        this.Listen(blocked, _ => HideUseless());
        this.Listen(friendsUpdated, (_, _, _) => HideUseless());
    }

    public override NotificationType Type => NotificationType.FriendRequest;

    protected override void SetData(NotificationModel model)
    {
        request = (AddFriendResponse)model.rawData!;
        // The blank face replaces the previous requester's picture, which would otherwise stay
        // visible beside the new name until the requested picture arrives.
        Face.Show(Avatar.Blank);
        pictures.RequestProfilePicture($"{request.RequesterUid}", request.PlatformUid, request.PlatformType, Face);
        Show(TextUtil.GetShortName(request.FullName), "wants to be your friend.", request.RequesterChips,
            (Icon.Star, $"Level {request.RequesterLevel}"));
    }

    /// <summary>
    /// Doesn't hide the view itself: the dispatched signal also reaches HideAnswered, which finds
    /// the same uid and hides it. The action is 1 to accept and 0 to reject.
    /// </summary>
    void Answer(int action)
    {
        answer.Dispatch(request!.RequesterUid, action);
        inbox.DeleteAnswered($"{request.NotificationUid}");
    }

    void HideAnswered(long uid, int action)
    {
        // Before the first notification the request is null, and the comparison is then false for
        // every uid.
        if (uid == request?.RequesterUid) Hide();
    }

    // The two are friends by now, or one has blocked the other.
    void HideUseless()
    {
        if (request != null && !userModel.CanBefriend(request.RequesterUid)) Hide();
    }
}
