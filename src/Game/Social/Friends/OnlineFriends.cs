using System.Globalization;
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>A Facebook friend who doesn't have the game.</summary>
public sealed class NotInstalledFriend
{
    public string? uid { get; set; }
    public string? first_name { get; set; }
    public string? last_name { get; set; }
    public long chips { get; set; }
    public string? picture_url { get; set; }
    public bool isSelected { get; set; }

    public string GetLongName() => $"{first_name ?? "."} {last_name ?? "."}";

    /// <summary>Whether the first, the last or the full name starts with the text.</summary>
    public bool MatchName(string s) =>
        new[] { first_name, last_name, GetLongName() }.Any(name =>
            name?.StartsWith(s, StringComparison.InvariantCultureIgnoreCase) == true);
}

public sealed class HttpFriends : IHttpApiResponse
{
    public List<Friend?>? installed_friends { get; set; }
    public List<NotInstalledFriend?>? not_installed_friends { get; set; }

    public bool IsSuccess() => installed_friends != null && not_installed_friends != null;
}

/// <summary>Fetches the list of friends.</summary>
public sealed class RetrieveFriendsCommand(QuellinHttpClient http, HttpRequestManager requests, UserModel userModel,
    OnlineFriendsStatusRequestSignal askStatus, FriendsRetrievedSignal retrieved, FriendListUpdatedSignal updated, UserLogoutSignal logout) : Command
{
    bool isOutdated;

    public override void Execute()
    {
        Retain();
        Listen(logout, _ => Cancel());
        Listen(updated, (type, _, _) => isOutdated |= type is FriendListUpdateType.FriendAdded or FriendListUpdateType.FriendRemoved);
        Fetch();
    }

    void Fetch()
    {
        isOutdated = false;
        http.Send<HttpFriends>(requests.CreateRetrieveFriendsRequest(), Update, (_, _) => Fail());
    }

    void Update(HttpFriends answer)
    {
        if (!IsRetained) return; // these are friends of a player who has signed out
        if (isOutdated)
        {
            Fetch(); // the answer may not contain a friend who has come meanwhile
            return;
        }
        userModel.SetInstalledFriends([.. answer.installed_friends!.OfType<Friend>()]);
        userModel.CalculateNumberOfOnlineFriends();
        if (!userModel.reconnectedWhilePlaying) askStatus.Dispatch();
        retrieved.Dispatch();
        Release();
    }
}

/// <summary>Fetches the friends' chips and levels, which change after the login, too.</summary>
public sealed class UpdateFriendsCommand(QuellinHttpClient http, HttpRequestManager requests, UserModel userModel, FriendsRetrievedSignal retrieved,
    FriendsMissingSignal missing) : Command
{
    public override void Execute() => http.Send<HttpFriends>(requests.CreateRetrieveFriendsRequest(), Update);

    void Update(HttpFriends answer)
    {
        bool isComplete = true;
        foreach (var received in answer.installed_friends!.OfType<Friend>())
        {
            if (userModel.GetFriend(received.uid) is { } friend) Update(friend, received);
            else isComplete = false;
        }
        retrieved.Dispatch();
        if (!isComplete && userModel.IsUserLoggedIn) missing.Dispatch();
    }

    static void Update(Friend friend, Friend received)
    {
        friend.chips = received.chips;
        friend.level = received.level;
        if (received.HasSentCoins()) friend.sent_coins = received.sent_coins; // otherwise the player may just be sending some
    }
}

/// <summary>Requests which friends are online, and which of them are at a table.</summary>
public sealed class OnlineFriendsStatusCommand(INetworkService network) : Command
{
    public override void Execute() => network.Send(new OnlineFriendsStatusRequest());
}

/// <summary>The server says which friends are online, and which of them are at a table.</summary>
public sealed class OnlineFriendsStatusResponseCommand(OnlineFriendsStatusResponse answer, UserModel userModel,
    FriendListRetrievedSignal updated) : Command
{
    public override void Execute()
    {
        if (!answer.isSuccess() || answer.friends is not { } states) return;
        foreach (var state in states.OfType<FriendInfoPrint>())
        {
            if (userModel.GetFriend(state.UserId.ToString(CultureInfo.InvariantCulture)) is not { } friend) continue;
            friend.isOnline = state.GetIsOnline();
            friend.isInTable = state.GetIsPlaying();
            friend.roomID = state.RoomId;
        }
        userModel.SortInstalledFriends();
        updated.Dispatch(userModel.CalculateNumberOfOnlineFriends());
    }
}

/// <summary>A friend has signed in or out, or has joined or left a table.</summary>
public sealed class OnlineFriendNotificationCommand(OnlineFriendNotificationResponse notice, UserModel userModel,
    FriendListUpdatedSignal updated) : Command
{
    public override void Execute()
    {
        if (userModel.GetFriend(notice.userId.ToString(CultureInfo.InvariantCulture)) is not { } friend) return;
        bool wasOnline = friend.isOnline;
        friend.isOnline = notice.online;
        friend.isInTable = notice.inTable;
        friend.roomID = notice.roomId;
        userModel.SortInstalledFriends();
        updated.Dispatch(TypeOf(wasOnline), friend, userModel.CalculateNumberOfOnlineFriends());
    }

    FriendListUpdateType TypeOf(bool wasOnline) =>
        !notice.online ? FriendListUpdateType.FriendOffline
        : !wasOnline ? FriendListUpdateType.FriendOfflineToOnline
        : notice.inTable ? FriendListUpdateType.FriendInTable
        : FriendListUpdateType.FriendInTableToOnline;
}
