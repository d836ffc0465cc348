/*
 * Connects the friends panel with the user model, the HTTP client and the signals. OnRegister
 * subscribes to the view's events and to three signals; those signals and the opening of the panel
 * lead to UpdateList, which first picks the panel's state and then hands the sorted friends to the
 * scroller. Clicks go the other way: they dispatch a signal, send coins through the inbox, or ask
 * for confirmation and then delete friends over HTTP. The friends live in the user model, so a
 * removal is made there first and then announced by a signal, which fills the list again.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Updates the friends list from the model, and handles the player's actions.</summary>
public sealed class FriendsListMediator(FriendsListController view, UserModel userModel, IFacebookService facebook, PopupManager popups,
    LoadingWidgetService waiting, QuellinHttpClient http, HttpRequestManager requests, InboxService inbox, INotificationService notifications,
    FriendsListSignals signals) : Mediator
{
    List<Friend> Friends => userModel.friends;

    protected override void OnRegister()
    {
        view.Opened += OnOpened;
        view.ModeChanged += UpdateState;
        view.InviteClicked += signals.Invite.Dispatch;
        view.FacebookClicked += () => signals.StartLogin.Dispatch(LoginSettings.Facebook_Switch);
        view.RemoveClicked += AskBeforeRemoving;
        view.Scroller.JoinClicked += Join;
        view.Scroller.CoinsClicked += SendCoins;
        view.Scroller.ProfileClicked += friend => signals.AskProfile.Dispatch(IdOf(friend));
        Listen(signals.Retrieved, () => UpdateList(keepPosition: true));
        Listen(signals.StatusRetrieved, _ => UpdateList(keepPosition: true));
        Listen(signals.Updated, (_, _, _) => UpdateList(keepPosition: true));
    }

    void OnOpened()
    {
        view.Reward = userModel.gameSettings?.FriendInviteReward ?? 0;
        // The friends already known are shown at once, from the top. The request for newer data
        // comes afterwards, and its result arrives through Retrieved, which keeps the scroll
        // position.
        UpdateList(keepPosition: false);
        signals.AskForUpdate.Dispatch();
    }

    void UpdateList(bool keepPosition)
    {
        UpdateState();
        // False sorts before true, so the descending order puts friends who are online first;
        // within both groups the first name decides, then the last name.
        var sorted = from friend in Friends
                     orderby friend.isOnline descending, Alphabet.KeyOf(friend.first_name), Alphabet.KeyOf(friend.last_name)
                     select friend;
        view.Scroller.SetData(sorted, keepPosition);
    }

    void UpdateState() => view.SwitchTo(StateOf(userModel.user), facebook.IsOffered, Friends.Count > 0);

    /// <summary>
    /// The first matching rule wins. Remove mode comes first, so an update that arrives meanwhile
    /// doesn't throw the player out of it. A player who is neither a guest nor a Facebook user gets
    /// FriendsList even without friends.
    /// </summary>
    FriendsListState StateOf(Protocol.User user)
    {
        bool hasFriends = Friends.Count > 0;
        if (view.IsRemoving) return FriendsListState.RemoveFriends;
        if (facebook.HidesFriendsOf(user)) return FriendsListState.FbNoPermissions;
        if (user.isFacebookUser && !hasFriends) return FriendsListState.FbNoFriends;
        if (!user.isGuest) return FriendsListState.FriendsList;
        return hasFriends ? FriendsListState.Guest : FriendsListState.GuestNoFriends;
    }

    void Join(Friend friend)
    {
        waiting.ShowCanvasWithHideSignals(signals.JoinAnswer);
        signals.JoinFriend.Dispatch(friend.uid!);
    }

    void SendCoins(Friend friend)
    {
        // The friend is marked before the server has answered, so that the row changes at once; a
        // failure sets the mark back to 0.
        Show(1);
        inbox.SendCoinsRequest(IdOf(friend), friend.platform, view.Scroller.Refresh, () => // the list may have been fetched again meanwhile
        {
            Show(0);
            notifications.Apologise();
        });

        void Show(int sent)
        {
            friend.sent_coins = sent;
            view.Scroller.Refresh();
        }
    }

    void AskBeforeRemoving()
    {
        // Copied, because the player may change the selection before the server has answered.
        string[] chosen = [.. view.Scroller.Selection];
        if (chosen.Length == 0) return;
        new OkCancelPopup(new()
        {
            Title = "ARE YOU SURE?",
            Content = chosen.Length == 1 ? "Do you want to remove your friend?" : $"Do you want to remove {chosen.Length} of your friends?",
            OkButtonTitle = "REMOVE",
            CancelButtonTitle = "CANCEL",
            OkButtonCallback = () => Remove(chosen),
            Kind = Kind.Danger
        })
        { ClosesWithScene = true }.Show(popups);
    }

    void Remove(string[] uids)
    {
        var wait = waiting.ShowCanvas(delay: 0.5f);
        http.Send<HttpDeleteFriendsWrapper>(requests.CreateDeleteFriendsRequest(string.Join(',', uids)), _ =>
        {
            wait.Hide();
            // The model must change before the signal is dispatched, because the handler in
            // OnRegister reads the friends from it. The scroller then drops the removed ids from
            // its selection.
            foreach (string uid in uids) userModel.RemoveFriend(uid);
            signals.Updated.Dispatch(FriendListUpdateType.FriendRemoved, null, userModel.CalculateNumberOfOnlineFriends());
        }, (_, _) =>
        {
            wait.Hide();
            notifications.Apologise();
        });
    }

    /// <summary>
    /// An id that is missing or isn't a number gives 0: "123" becomes 123, null becomes 0.
    /// </summary>
    static long IdOf(Friend friend) => long.TryParse(friend.uid, out long uid) ? uid : 0;
}

public sealed class HttpDeleteFriendsWrapper : IHttpApiResponse
{
    public bool delete_friends { get; set; }

    /// <summary>
    /// The flag is false until the answer sets it, so an answer without it doesn't count as a
    /// success.
    /// </summary>
    public bool IsSuccess() => delete_friends;
}

/// <summary>The signals to which the friends list listens, and those that it dispatches.</summary>
public sealed record FriendsListSignals(UpdateFriendsRequestSignal AskForUpdate, FriendsRetrievedSignal Retrieved, FriendListRetrievedSignal StatusRetrieved,
    FriendListUpdatedSignal Updated, InGameNotificationInviteFriendsSignal Invite, StartLoginSignal StartLogin,
    UserProfileRequestSignal AskProfile, JoinFriendRequestSignal JoinFriend, JoinTableResponseSignal JoinAnswer);
