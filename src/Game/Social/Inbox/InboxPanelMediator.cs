/*
 * Connects the inbox panel with the server calls and with signals from elsewhere in the game.
 * Opening the panel or returning to its lists leads to FetchInbox, which shows a waiting indicator
 * and hands the response to the panel. A rising or equal unread count leads to UpdateLists, which
 * fetches quietly and only adds to the lists. Both compare a copy of the request counter with its
 * present value, so that a response overtaken by a newer full fetch or by closing is dropped.
 * Clicks on rows become calls of the inbox service or dispatched signals.
 */
using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Fetches the contents of the inbox, and sends the player's actions to the server.</summary>
public sealed class InboxPanelMediator(InboxPanel view, InboxService inbox, RequestInboxUnreadCountSignal askUnreadCount,
    LoadingWidgetService waiting, INotificationService notifications, AddFriendRespondRequestSignal answerFriend,
    UserProfileRequestSignal askProfile, UserModel userModel, BlockUserSignal blocked, FriendListUpdatedSignal friendsUpdated,
    CheckMessageBoxSuccessSignal unreadChanged) : Mediator
{
    const float UpdateDelay = 0.5f; // seconds, because several messages may come together

    static readonly Vector2 CoinPlace = new(0, -40);

    LoadingWidgetService.Ticket? fetching;
    Motion? update;
    /// <summary>
    /// request is the number of the latest full fetch, raised by closing, too; unread is the last
    /// count received.
    /// </summary>
    int request, unread;

    protected override void OnRegister()
    {
        view.Requested += FetchInbox;
        view.Closed += OnClosed;
        view.Messages.ProfileClicked += askProfile.Dispatch;
        view.Messages.Dismissed += Delete;
        view.Notifications.ProfileClicked += askProfile.Dispatch;
        view.Notifications.Accepted += Accept;
        view.Notifications.Rejected += Reject;
        view.Notifications.AcceptAllClicked += AcceptAndSendAllCoins;
        Listen(blocked, _ => RemoveUselessRequests());
        Listen(friendsUpdated, (_, _, _) => RemoveUselessRequests());
        // AnswerRequest dispatches this signal as well, so an answer given in the list also passes
        // through here.
        Listen(answerFriend, (uid, _) => RemoveRequest(uid));
        Listen(unreadChanged, OnUnreadCountChanged);
    }

    // The two are friends by now, or one has blocked the other.
    void RemoveUselessRequests() =>
        view.Notifications.RemoveItems(item => item.IsFriendRequest && !userModel.CanBefriend(item.friend_uid));

    // It may have been answered in its banner.
    void RemoveRequest(long uid) => view.Notifications.RemoveItems(item => item.IsFriendRequest && item.friend_uid == uid);

    void FetchInbox()
    {
        int current = ++request;
        // The overtaken fetch returns early from its callbacks and wouldn't hide its own
        // indicator. With fetches 1 and 2 under way, the response to 1 finds request at 2 and does
        // nothing.
        fetching?.Hide();
        fetching = waiting.ShowCanvas(delay: 0.3f, position: CoinPlace, interactable: true);
        inbox.FetchInbox(data =>
        {
            if (current != request) return;
            fetching.Hide();
            view.OnInboxReceived(data);
        }, () =>
        {
            if (current != request) return;
            fetching.Hide();
            view.Close();
            const string reason = "Inbox service is currently unavailable. Please try again later.";
            notifications.AddNotification(new NotificationModel(reason) { priority = NotificationPriority.Instant });
        });
    }

    // The number falls when the player has seen his notifications. It stays the same when a friend writes again.
    void OnUnreadCountChanged(int count)
    {
        // Equal counts pass: after 3, another 3 starts an update, while 2 is only stored.
        bool hasNews = count >= unread;
        unread = count;
        if (!hasNews || !view.IsOpen) return;
        // Each new count restarts the delay: counts at 0 and 0.3 seconds give one fetch, at 0.8
        // seconds.
        update?.Kill();
        update = view.After(UpdateDelay, UpdateLists);
    }

    void UpdateLists()
    {
        // Also false while CurrentMode is NONE, when a full fetch is still to fill the lists.
        if (!view.ShowsList) return;
        // The counter isn't raised here, so a quiet update never invalidates a full fetch. A
        // failure is ignored, and the rows stay as they are.
        int current = request;
        inbox.FetchInbox(data =>
        {
            if (current == request) view.Update(data);
        }, () => { });
    }

    void OnClosed()
    {
        request++; // late responses aren't shown any more
        fetching?.Hide();
        askUnreadCount.Dispatch();
    }

    // The list shows only the first line of a message, so the player may not know of its coins.
    void Delete(InboxMessageDataModel message)
    {
        if (message.GetGiftAmount() > 0) CollectBehaviour.Collect(message, inbox, notifications);
        inbox.DeleteMessage(message.friend_uid);
    }

    void Accept(InboxNotificationDataModel notification)
    {
        if (notification.IsFriendRequest)
        {
            AnswerRequest(notification, 1);
            return;
        }
        inbox.AcceptCoinsRequest(notification.id ?? "", notification.friend_uid, onError: () =>
        {
            notifications.Apologise();
            view.Notifications.Restore(notification);
            UpdateLists(); // perhaps only the answer was lost
        });
        // Sent without waiting for the answer to the acceptance. An expired gift, or a friend who
        // has been sent coins already, gets nothing back.
        if (notification.IsAllowedSendCoins) inbox.SendCoinsRequest(notification.friend_uid, notification.friend_platform);
    }

    void Reject(InboxNotificationDataModel notification)
    {
        if (notification.IsFriendRequest) AnswerRequest(notification, 0);
        else inbox.DeleteNotification(notification.id ?? "");
    }

    /// <summary>
    /// The action is 1 to accept and 0 to reject. The parameter hides the counter of the same name.
    /// </summary>
    void AnswerRequest(InboxNotificationDataModel request, int action)
    {
        answerFriend.Dispatch(request.friend_uid, action);
        inbox.DeleteAnswered(request.id ?? "");
    }

    void AcceptAndSendAllCoins()
    {
        var wait = waiting.ShowCanvas(position: CoinPlace, interactable: true);
        bool hasBegun = inbox.AcceptAndSendAll(view.Notifications.TakeAcceptable(), () => End(hasFailed: false), () => End(hasFailed: true));
        // Neither callback runs in this case, so nothing else would hide the indicator.
        if (!hasBegun) wait.Hide();

        void End(bool hasFailed)
        {
            // Comes before the check, because the indicator must go even if the panel was closed
            // meanwhile. Otherwise the lists are fetched anew, after a failure as well as a
            // success.
            wait.Hide();
            if (view.Gone || !view.IsOpen) return;
            if (hasFailed) notifications.Apologise();
            FetchInbox();
        }
    }
}
