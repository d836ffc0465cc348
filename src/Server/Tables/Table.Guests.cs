namespace Quellin.Server;

/// <summary>Friends who watch, and guests who were invited.</summary>
public sealed partial class Table
{
    const double WaitForGuestsSeconds = 15;

    static readonly TimeSpan invitationTime = TimeSpan.FromSeconds(30);

    readonly Dictionary<long, DateTimeOffset> invitations = [];
    int awaitedGuests;

    internal bool HasSeat(Person person) => seats.Any(occupant => occupant?.Person == person);

    internal bool CanBeWatched(Person person) => !IsPractice && Host is null && HasSeat(person);

    /// <summary>True if somebody who sits here has blocked the player.</summary>
    internal bool Excludes(Person person) => seats.Any(occupant => occupant?.Person?.HasBlocked(person) == true);

    internal bool HasSeatForGuest => match is null && seats.Any(occupant => occupant?.Person is null);

    internal DateTimeOffset? InvitedAt(Person person) => invitations.TryGetValue(person.Account.Id, out var moment) ? moment : null;

    internal bool HasInvited(Person person) => loop.Now - InvitedAt(person) <= invitationTime;

    /// <summary>Keeps the free seats from computer players for a while.</summary>
    internal void Invite(Person person)
    {
        invitations[person.Account.Id] = loop.Now;
        awaitedGuests++;
        loop.After(WaitForGuestsSeconds, () => awaitedGuests--);
    }

    internal void SeatGuest(Person person)
    {
        if (!seats.Contains(null)) Leave(seats.First(occupant => occupant!.Person is null)!, null);
        Seat(person);
    }

    /// <summary>An invited computer player comes, unless the seats are taken meanwhile.</summary>
    internal void SeatGuest(Account computer)
    {
        if (!HasPersons || !HasFreeSeat || Occupants.Any(occupant => occupant.Account.Id == computer.Id)) return;
        int seat = Array.IndexOf(seats, null);
        Welcome(seats[seat] = new(Computer.ForBet(computer, Terms.Bet), null, seat));
        AwaitPlayers();
    }
}
