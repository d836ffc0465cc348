using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Sets and lifts bans, and tells the client about them.</summary>
static class Bans
{
    /// <param name="hours">0 lifts the ban.</param>
    public static void Set(Person person, BanType kind, int hours, DateTimeOffset now)
    {
        if (hours > 0) person.Account.Bans[kind] = now.AddHours(hours);
        else person.Account.Bans.Remove(kind);
        person.Send(new BanNotificationResponse { Ban = kind.ToString(), IsBanned = hours > 0 ? 1 : 0, banHours = hours });
        person.Send(new ForbiddenRoomsUpdateResponse { ForbiddenRooms = ForbiddenRooms(person.Account) });
    }

    public static void LiftEnded(Person person, DateTimeOffset now)
    {
        var ended = person.Account.Bans.Where(ban => ban.Value <= now).Select(ban => ban.Key).ToList();
        foreach (var kind in ended) Set(person, kind, 0, now);
    }

    /// <summary>Rooms in which this player's bans leave him no way to play.</summary>
    public static int[] ForbiddenRooms(Account account) =>
    [
        .. Room.All.Where(room => (!room.HasTeams || account.IsBanned(BanType.partnership)) && (!room.HasSolo || account.IsBanned(BanType.solo)))
            .Select(room => room.Id)
    ];
}
