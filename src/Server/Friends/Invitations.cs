/*
 * Offers a player at a table the people and computer players he can invite, and carries out the
 * invitation. List and Invite both draw on Guests and Computers, so a request that names somebody
 * outside these two has no effect. A computer player is seated after a delay, while a person
 * receives a message and his acceptance goes to the tables. Both paths start at TableOf, and
 * without a table the list is empty and an invitation is ignored.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Players at a table can invite others to it.</summary>
sealed class Invitations(Loop loop, People people, Tables tables, RateLimit limit, Random random)
{
    const int LeastLevel = 2, MostPeople = 50, MostComputers = 6, BetweenInvitations = 10;
    const int InvitationsAreOff = 3; // the place of this setting
    const double ComputerAnswers = 1;

    // The client doesn't show invitations in the first 90 seconds after its login.
    static readonly TimeSpan undisturbedTime = TimeSpan.FromSeconds(91);

    /// <summary>
    /// The loop's uptime at each person's latest connection. Guests indexes it without a check,
    /// which works because it first filters for connected people, and OnConnected has filled it for
    /// them.
    /// </summary>
    readonly Dictionary<Person, TimeSpan> connectedAt = [];

    public void Register(Routes routes)
    {
        routes.On<InviteListRequest>((person, _) => person.Send(List(person)));
        routes.On<InviteUserRequest>(Invite);
        routes.On<AcceptInvitationRequest>(tables.Accept);
        routes.OnConnected(person => connectedAt[person] = loop.Uptime);
    }

    InviteListResponse List(Person person)
    {
        if (TableOf(person) is not { } table) return new() { Friends = [], NonFriends = [] };
        // Guests puts friends first, so the cut drops strangers before friends: of 20 friends and
        // 45 others, 20 and 30 remain. A lookup gives an empty sequence for a missing key, so
        // having no friends here needs no special case.
        var guests = Guests(person, table).Take(MostPeople).ToLookup(person.IsFriendOf, guest => guest.Account.ToCard());
        var all = Computers(table).ToArray();
        // Shuffled before the cut to six, so that the choice varies between requests. ToArray has
        // made a new array, so the order of Computer.All stays as it is.
        random.Shuffle(all);
        var faces = table.Occupants.Select(occupant => Computer.FaceOf(occupant.Account.Id));
        var computers = all.ExceptBy(faces, computer => Computer.FaceOf(computer.Id)).Take(MostComputers) // this also leaves out doubles
            .Select(computer => Computer.ForBet(computer, table.Terms.Bet).ToCard());
        bool hasFriendsList = table.Room.Type is not RoomType.Classic; // in the other rooms the client shows only the second list
        return new()
        {
            Friends = [.. guests[true]],
            NonFriends = [.. hasFriendsList ? [] : guests[true], .. guests[false], .. computers],
        };
    }

    // There is no response, except that too many invitations are refused, and that the player is told of a guest's ban.
    void Invite(Person person, InviteUserRequest request)
    {
        if (TableOf(person) is not { } table) return;
        // Taken before the request is checked, so invitations that lead to nothing use up the
        // limit too.
        if (!limit.Take(person))
        {
            person.Refuse(request.Command, Refusal.Other);
            return;
        }
        if (Computers(table).FirstOrDefault(computer => computer.Id == request.uid) is { } computer)
        {
            loop.After(ComputerAnswers, () => table.SeatGuest(computer, person));
            return;
        }
        // The filters run again, because a guest may have sat down, disconnected or turned
        // invitations off since the list was sent. The cut at MostPeople doesn't apply here.
        if (people.Find(request.uid) is not { } guest || !Guests(person, table).Contains(guest)) return;
        // The table remembers the time, so this holds whoever invited the guest before. After
        // exactly 10 seconds he can be invited again.
        if (table.InvitedAt(guest) is { } last && loop.Uptime - last < TimeSpan.FromSeconds(BetweenInvitations)) return;
        var ban = guest.Account.IsBanned(BanType.friend) ? Refusal.FriendIsBanned
            : guest.Account.IsBanned(BanType.ip) ? Refusal.SameAddressIsBanned
            : Refusal.None;
        if (ban is not Refusal.None)
        {
            person.Send(new UserBanErrorResponse { error_code = (int)ban, name = guest.Account.FirstName });
            return;
        }
        table.Invite(guest, person);
        guest.Send(Describe(person, table));
    }

    static Table? TableOf(Person person) => person.Table is { } table && table.CanBeWatched(person) ? table : null;

    /// <summary>
    /// A guest's own ban isn't filtered out here, because Invite has to find him to report it.
    /// </summary>
    IEnumerable<Person> Guests(Person person, Table table) => person.Account.IsBanned(BanType.friend) ? [] :
        from guest in people.All
        where guest is { IsConnected: true, Table: null } && guest != person && guest.Account.Level >= LeastLevel
        where guest.Account.Settings[InvitationsAreOff] == 0 && loop.Uptime - connectedAt[guest] >= undisturbedTime
        where !HuntCalendar.IsInside(guest) // the client shows invitations only in the lobby
        where !guest.IsSeparatedFrom(person) && !table.Excludes(guest)
        where table.Room.Refuses(guest.Account, table.Terms.Bet, table.Terms.Mode.IsSolo) is Refusal.None
        orderby guest.IsFriendOf(person) descending
        select guest;

    static IEnumerable<Account> Computers(Table table) =>
        Computer.All.ExceptBy(table.Occupants.Select(occupant => occupant.Account.Id), computer => computer.Id);

    static InviteUserResponse Describe(Person person, Table table) => new()
    {
        User = person.Account.ToCard(),
        roomID = table.Room.Id,
        tableID = table.Id,
        IsPrivate = table.Terms.IsPrivate ? 1 : 0,
        IsMute = table.Terms.IsMute ? 1 : 0,
        IsFastPlay = table.Terms.IsFast ? 1 : 0,
        minimumLevel = LeastLevel,
        betAmount = table.Terms.Bet,
        gameType = table.Room.Game,
        maxGameLimit = table.Terms.Upper,
        minGameLimit = table.Terms.Lower,
        isSolo = table.Terms.Mode.IsSolo ? 1 : 0,
    };
}
