/*
 * Answers which friends are online, and notifies friends when that changes. Connecting,
 * disconnecting and moving between tables all lead to Check, which compares the state from Of with
 * the one last sent and stays silent if they are equal. A direct request reads the current state
 * and leaves that memory alone.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Tells friends who is online and at which table.</summary>
sealed class Presence(Loop loop, People people, Tables tables)
{
    /// <summary>
    /// The last state sent for each person. Somebody missing here counts as (0, 0, 0), offline, so
    /// the first notice goes out when he is online.
    /// </summary>
    readonly Dictionary<Person, (int, int, int)> told = [];

    public void Register(Routes routes)
    {
        routes.On<OnlineFriendsStatusRequest>((person, _) =>
            person.Send(new OnlineFriendsStatusResponse { friends = [.. people.FriendsOf(person).Take(Contacts.MostFriends).Select(Of)] }));
        routes.OnConnected(Check);
        routes.OnDisconnected(Check);
        tables.Moved += Check;
    }

    public FriendInfoPrint Of(Person person)
    {
        var place = new FriendInfoPrint { UserId = person.Account.Id };
        if (!person.IsConnected) return place;
        place.IsOnline = 1;
        // Without a table the comparison is null != true, so he counts as online but not playing,
        // as he does at a table that can't be watched.
        if (person.Table?.CanBeWatched(person) != true) return place;
        place.IsPlaying = 1;
        place.RoomId = person.Table.Room.Id;
        return place;
    }

    // Delayed, because changing the table consists of two changes.
    void Check(Person person) => loop.Post(() =>
    {
        var place = Of(person);
        var now = (place.IsOnline, place.IsPlaying, place.RoomId);
        if (told.GetValueOrDefault(person) == now) return;
        told[person] = now;
        var notice = new OnlineFriendNotificationResponse
        {
            userId = person.Account.Id,
            online = place.GetIsOnline(),
            inTable = place.GetIsPlaying(),
            roomId = place.RoomId,
        };
        foreach (var friend in people.FriendsOf(person)) friend.Send(notice);
    });
}
