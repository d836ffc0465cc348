namespace Quellin.Server;

/// <summary>Friends who watch, and guests who were invited.</summary>
public sealed partial class Table
{
    const double WaitForGuestsSeconds = 15;

    static readonly TimeSpan invitationTime = TimeSpan.FromSeconds(30);

    readonly Dictionary<long, Invitation> invitations = [];
    int awaitedGuests;

    internal bool HasSeat(Person person) => seats.Any(occupant => occupant?.Person == person);

    internal bool CanBeWatched(Person person) => !IsPractice && Host is null && HasSeat(person);

    /// <summary>True if somebody who sits here has blocked the player.</summary>
    internal bool Excludes(Person person) => seats.Any(occupant => occupant?.Person?.HasBlocked(person) == true);

    /// <summary>True if the player has blocked somebody who sits here.</summary>
    internal bool HasBlockedBy(Person person) => seats.Any(occupant => occupant?.Person is { } other && person.HasBlocked(other));

    /// <summary>True if a friend of the player sits here.</summary>
    internal bool HasFriendOf(Person person) => seats.Any(occupant => occupant?.Person?.IsFriendOf(person) == true);

    internal bool HasSeatForGuest => match is null && seats.Any(occupant => occupant?.Person is null);

    internal TimeSpan? InvitedAt(Person person) => invitations.GetValueOrDefault(person.Account.Id)?.Sent;

    internal bool HasInvited(Person person) => loop.Uptime - InvitedAt(person) <= invitationTime;

    /// <summary>Keeps the free seats from computer players for a while.</summary>
    internal void Invite(Person person, Person inviter)
    {
        invitations[person.Account.Id] = new(loop.Uptime, inviter);
        awaitedGuests++;
        loop.After(WaitForGuestsSeconds, () => awaitedGuests--);
    }

    /// <summary>The guest becomes the partner of the player who has invited him, unless another person has that seat.</summary>
    internal void SeatGuest(Person person)
    {
        int seat = SeatOpposite(invitations[person.Account.Id].Inviter);
        if (seats[seat] is { Person: null } partner) MoveAway(partner);
        else if (!seats.Contains(null)) Leave(seats.First(occupant => occupant!.Person is null)!, null);
        Seat(person, seat);
    }

    /// <summary>An invited computer player comes, unless the seats are taken meanwhile.</summary>
    internal void SeatGuest(Account computer, Person inviter)
    {
        if (!HasPersons || !HasFreeSeat || Occupants.Any(occupant => occupant.Account.Id == computer.Id)) return;
        int seat = SeatOpposite(inviter);
        if (seats[seat] is not null) seat = Array.IndexOf(seats, null);
        Welcome(seats[seat] = new(Computer.ForBet(computer, Terms.Bet), null, seat));
        AwaitPlayers();
    }

    // The computer player takes another seat if one is free.
    void MoveAway(Occupant computer)
    {
        int free = Array.IndexOf(seats, null);
        Leave(computer, null);
        if (free >= 0) Welcome(seats[free] = new(computer.Account, null, free));
    }

    // Any seat if the player has left the table.
    int SeatOpposite(Person player) => (Array.FindIndex(seats, occupant => occupant?.Person == player) + Seats / 2) % Seats;

    sealed record Invitation(TimeSpan Sent, Person Inviter);
}
