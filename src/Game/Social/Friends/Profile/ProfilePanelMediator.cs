/*
 * Fills ProfilePanel from the player's models and turns its events into requests. When the panel
 * raises Shown, OnShown fills it and ShowStates adds the block and friendship states. Clicks
 * change the view at once, before the server has answered; later signals compute the states again
 * from UserModel and the profile. The handlers work on view.Profile, whose FriendAddStatus they
 * also update, so it has to be checked for null wherever a signal can arrive before the first
 * profile.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Connects a profile with friendships, blocks and reports.</summary>
public sealed class ProfilePanelMediator(ProfilePanel view, UserModel userModel, GameModel game, GameServer server, ReportService reports,
    INotificationService notifications, FriendListUpdatedSignal friendsUpdated, BlockUserSignal blocked,
    AddFriendResponseSignal friendRequestAnswered, FriendsRetrievedSignal friendsRetrieved, RefreshUserInfoSignal balanceChanged,
    ProfileRequests requests, Drafts drafts) : Mediator
{
    int otherFriends; // number of friends of the profile's owner, without the player
    /// <summary>
    /// The friendship state that the card shows now. ChangeFriendship decides by it what a click
    /// means, so it must change only together with the card, through Show.
    /// </summary>
    FriendState shown;

    protected override void OnRegister()
    {
        view.KeepsReportsHere = server.HttpBase.IsLoopback;
        view.Shown += OnShown;
        view.FriendClicked += ChangeFriendship;
        view.BlockClicked += Block;
        view.ReportSent += Report;
        Listen(friendsUpdated, OnFriendsUpdated);
        Listen(blocked, _ => ShowStates());
        Listen(friendRequestAnswered, OnFriendRequestAnswered);
        Listen(friendsRetrieved, OnSignedInAgain);
        Listen(balanceChanged, (_, _) => ShowOwnBalance());
    }

    void OnShown()
    {
        var profile = view.Profile!;
        // Taking the player out lets OnFriendsUpdated add him again according to the current
        // friendship. With 12 friends including the player this is 11; the card then shows 11
        // after a removal and 12 after a new friendship.
        otherFriends = profile.friendCount - CountPlayer(profile.user);
        view.Fill(profile, IsOwn(profile), userModel.experiencePercentage, drafts.ReportAbout(profile.user.longUID));
        ShowStates();
    }

    bool IsOwn(UserProfileResponse profile) => profile.user.uid == userModel.user.uid;

    /// <returns>1 if the player is a friend of this user.</returns>
    int CountPlayer(User user) => userModel.IsFriendWith(user.longUID) == 0 ? 0 : 1;

    void ShowStates()
    {
        // Signals can arrive before a profile has been shown, and then there is nothing to update.
        if (view.Profile is not { user: { } user } profile) return;
        view.ShowBlocked(userModel.usersIBlocked.Contains(user.uid!));
        Show(StateOf(profile));
    }

    void Show(FriendState state)
    {
        shown = state;
        view.Show(state);
    }

    // Friends and balance may have changed while there was no connection.
    void OnSignedInAgain()
    {
        ShowStates();
        ShowOwnBalance();
    }

    void ShowOwnBalance()
    {
        if (view.Profile is { } profile && IsOwn(profile)) view.ShowOwnBalance(userModel.user);
    }

    /// <summary>
    /// The order of the cases matters: an existing relation (1 or 2) wins over a separation and
    /// over FriendAddStatus 0. Only when none of these applies does canAddFriend choose between Add
    /// and Awaiting.
    /// </summary>
    FriendState StateOf(UserProfileResponse profile)
    {
        var user = profile.user;
        return userModel.IsFriendWith(user.longUID) switch
        {
            1 => FriendState.Remove,
            2 => FriendState.CannotAdd,
            _ when userModel.IsSeparatedFrom(user.longUID) || profile.FriendAddStatus == 0 => FriendState.CannotAdd,
            _ => profile.canAddFriend ? FriendState.Add : FriendState.Awaiting,
        };
    }

    /// <summary>
    /// Remove leads to a removal, and any other state sends a friend request. If the server refuses
    /// the request, OnFriendRequestAnswered sets the status back to 1.
    /// </summary>
    void ChangeFriendship()
    {
        var profile = view.Profile!;
        long uid = profile.user.longUID;
        if (shown == FriendState.Remove)
        {
            requests.RemoveFriend.Dispatch(uid);
            Show(FriendState.Add);
            return;
        }
        requests.AddFriend.Dispatch(uid);
        profile.FriendAddStatus = 2;
        Show(FriendState.Awaiting);
    }

    void Block(bool isBlocked)
    {
        var profile = view.Profile!;
        profile.FriendAddStatus = 1; // a block also ends open requests
        // The view changes without waiting for an answer. The blocked signal later runs
        // ShowStates, which reads usersIBlocked again.
        requests.Block.Dispatch(profile.user.longUID, isBlocked);
        view.ShowBlocked(isBlocked);
    }

    void OnFriendsUpdated(FriendListUpdateType type, Friend? friend, int online)
    {
        if (view.Profile is not { } profile) return;
        // The count is refreshed on any change in the friend list, even one about somebody else,
        // while the states below are computed again only if the change concerns this profile's
        // user.
        view.ShowFriendCount(IsOwn(profile) ? userModel.friends.Count : otherFriends + CountPlayer(profile.user));
        if (friend == null || friend.uid != profile.user.uid) return;
        if (type == FriendListUpdateType.FriendRemoved) profile.FriendAddStatus = 1;
        ShowStates();
    }

    // The server answers a friend request only if it refuses it. Successful messages are requests from other players.
    void OnFriendRequestAnswered(AddFriendResponse answer)
    {
        if (answer.isSuccess() || !view.IsOpen || view.Profile is not { } profile) return;
        profile.FriendAddStatus = 1;
        ShowStates();
    }

    void Report(string reason, string cheat, string text)
    {
        // Kept in a local variable because the panel may show another profile when the answer
        // arrives. Both callbacks must refer to the player who was reported.
        var reported = view.Profile!;
        reports.SendReport(new(reported.user.uid!, reason, text, cheat, game.chatLogs.ToString()),
            () =>
            {
                // Only a success drops the draft, so a failed report doesn't cost the player his
                // text.
                drafts.ForgetReport(reported.user.longUID);
                Finish(server.HttpBase.IsLoopback
                    ? "Thanks, your report has been saved on this computer."
                    : "Thanks, we have received your report and we will be looking into it as soon as possible.");
            },
            () => Finish("Sorry, an error occured while reporting the user, please try again later."));

        void Finish(string news)
        {
            if (view.Profile == reported) view.Close(); // otherwise the player looks at another profile by now
            notifications.AddNotification(news);
        }
    }
}

/// <summary>The requests that can be sent from another player's profile.</summary>
public sealed record ProfileRequests(AddFriendRequestSignal AddFriend, RemoveFriendRequestSignal RemoveFriend,
    BlockUserRequestSignal Block);
