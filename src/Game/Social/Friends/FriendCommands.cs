/*
 * Carries out what the player and the server do about friends and blocked users. Each command is
 * run by a signal, as FriendsBindings sets out, and gets that signal's values and the services it
 * needs through its constructor. The request commands only send a message to the server. The
 * response commands change the UserModel, raise a notification or dispatch a signal to the views,
 * so the player's lists change when the server has answered and not when he asks.
 */
using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class AddFriendRequestCommand(long uid, INetworkService network) : Command
{
    public override void Execute() => network.Send(new AddFriendRequest(uid));
}

/// <summary>Somebody wants to be the player's friend.</summary>
public sealed class AddFriendResponseCommand(AddFriendResponse response, UserModel userModel, INotificationService notifications) : Command
{
    /// <summary>
    /// A successful response that names the player himself as the requester raises no notification.
    /// The whole response travels as rawData, which FriendRequestNotificationView casts back to
    /// this type.
    /// </summary>
    public override void Execute()
    {
        if (response.isSuccess() && response.RequesterUid != userModel.user.longUID)
            notifications.AddNotification(new NotificationModel("") { type = NotificationType.FriendRequest, rawData = response });
    }
}

/// <param name="action">1 accepts, 0 rejects.</param>
public sealed class AddFriendRespondRequestCommand(long uid, int action, INetworkService network) : Command
{
    public override void Execute() => network.Send(new AddFriendRespondRequest(uid, action));
}

public sealed class NewFriendInfoResponseCommand(NewFriendInfoResponse response, UserModel userModel, FriendListUpdatedSignal updated)
    : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        var friend = new Friend(response);
        // The friend must be in the model before the signal goes out, because the number of online
        // friends sent with it is counted from the model.
        userModel.AddFriend(friend);
        updated.Dispatch(FriendListUpdateType.FriendAdded, friend, userModel.CalculateNumberOfOnlineFriends());
    }
}

public sealed class RemoveFriendRequestCommand(long uid, INetworkService network) : Command
{
    public override void Execute() => network.Send(new RemoveFriendRequest(uid));
}

public sealed class RemoveFriendResponseCommand(RemoveFriendResponse response, UserModel userModel, INotificationService notifications,
    FriendListUpdatedSignal updated) : Command
{
    /// <summary>
    /// The error code for which the player gets an explanation. Other refusals change nothing and
    /// show nothing.
    /// </summary>
    const int NoFriend = 14;
    const string NoFriendText =
        "Friend does not exist. If you removed them recently, keep in mind that it may take a few minutes to update.";

    public override void Execute()
    {
        if (response.isSuccess())
        {
            // Removing comes first, so that the count in the signal no longer includes this
            // friend. The removed friend is passed on because listeners can't find him in the
            // model any more.
            var friend = userModel.RemoveFriend(response.uid);
            updated.Dispatch(FriendListUpdateType.FriendRemoved, friend, userModel.CalculateNumberOfOnlineFriends());
        }
        else if (response.error_code == NoFriend) notifications.AddNotification(NoFriendText);
    }
}

public sealed class BlockUserRequestCommand(long uid, bool block, INetworkService network) : Command
{
    /// <summary>
    /// The message carries the choice as a number, 1 to block and 0 to unblock, the same values
    /// that BlockUserResponseCommand reads from the answer.
    /// </summary>
    public override void Execute() => network.Send(new BlockUserRequest(uid, block ? 1 : 0));
}

/// <summary>
/// The player has blocked or unblocked somebody, or somebody else has done that to him. Views are also told of a refusal, because they have
/// shown the change already.
/// </summary>
public sealed class BlockUserResponseCommand(BlockUserResponse response, UserModel userModel, BlockUserSignal updated) : Command
{
    public override void Execute()
    {
        if (response.isSuccess()) Update(userModel.user.longUID);
        updated.Dispatch(response);
    }

    /// <summary>
    /// The list depends on the player's side: if he is the blocker, the other's uid goes to
    /// usersIBlocked; if he is the one blocked, it goes to usersBlockedMe. A response about two
    /// other users changes neither.
    /// </summary>
    void Update(long own)
    {
        if (response.blockerUID == own) Update(userModel.usersIBlocked, response.blockeeUID);
        else if (response.blockeeUID == own) Update(userModel.usersBlockedMe, response.blockerUID);
    }

    /// <summary>
    /// Removing before adding keeps a repeated block from leaving the id twice: with "5" in the
    /// list, another block of 5 takes it out and puts it back once. Action 0 only removes, and
    /// other values leave the list alone.
    /// </summary>
    void Update(List<string> list, long uid)
    {
        string id = uid.ToString(CultureInfo.InvariantCulture);
        if (response.action is 0 or 1) list.Remove(id);
        if (response.action == 1) list.Add(id);
    }
}
