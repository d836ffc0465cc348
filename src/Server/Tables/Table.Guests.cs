using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Who comes, who goes, and what the others hear of it.</summary>
public sealed partial class Table
{
    const double PracticePatience = 300;

    IDisposable? absence;

    internal bool HasPersons => seats.Any(guest => guest?.Person is not null);
    internal int Computers => seats.Count(guest => guest is { Person: null });

    internal bool HasFreeSeat => match is null && seats.Contains(null);
    internal bool IsOpen => HasFreeSeat && !Terms.IsPrivate;

    internal bool IsPlaying(Person person) => match is not null && !Find(person).IsWatching;

    internal Refusal Refuses(Person person) =>
        Room.Refuses(person.Account, Terms.Bet, Terms.Mode.IsSolo) is not Refusal.None and var why ? why
        : person.Account.IsBanned(BanType.ip) && seats.Any(guest => guest?.Person is { } other && other != person) ? Refusal.BannedFromSameAddress
        : Refusal.None;

    internal void SeatComputer()
    {
        int seat = Array.IndexOf(seats, null);
        Welcome(seats[seat] = NewComputer(seat));
    }

    /// <summary>Gives the player the wished seat if it is free, else the next one.</summary>
    internal void Seat(Person person, int wish = 0)
    {
        if (!HasPersons) Random = tables.NewRandom(person.Device);
        int seat = wish is >= 0 and < Seats && seats[wish] is null ? wish : Array.IndexOf(seats, null);
        Welcome(seats[seat] = new(person, seat));
        AwaitPlayers();
    }

    internal void Watch(Person person, Person followed)
    {
        var watcher = new Watcher(person, followed, Array.FindIndex(seats, guest => guest is not null));
        watchers.Add(watcher);
        Welcome(watcher);
        match?.Show(watcher);
    }

    /// <summary>Takes a free seat or that of a computer player. The client counts from the seat at the bottom of its picture.</summary>
    void TakeSeat(Watcher watcher, SitRequest wish)
    {
        var (person, centre) = (watcher.Person!, Array.FindIndex(seats, guest => guest?.Person == watcher.Followed));
        int seat = ((centre < 0 ? watcher.Centre : centre) + wish.position) & (Seats - 1);
        if ((seats[seat]?.Person is null ? Refuses(person) : Refusal.TableFull) is not Refusal.None and var why)
        {
            person.Refuse(wish.Command, why);
            return;
        }
        watchers.Remove(watcher);
        var (guest, wasFree) = (new Guest(person, seat), seats[seat] is null);
        seats[seat] = guest;
        if (match is not null) person.Account.Stake = Terms.Bet;
        Welcome(guest);
        if (match is not null)
        {
            person.TellBalance();
            match.HandOver(guest);
            match.Show(guest);
        }
        else if (wasFree) AwaitPlayers();
    }

    /// <summary>The player goes on to another table, and hears of that one.</summary>
    internal void Leave(Person person) => Leave(Find(person), null);

    void Leave(Guest guest, LeaveType? why)
    {
        bool isQuitting = match is not null && !guest.IsWatching;
        if (isQuitting) Punish(guest.Account);
        if (guest is Watcher watcher) watchers.Remove(watcher);
        else seats[guest.Seat] = isQuitting ? NewComputer(guest.Seat) : null;
        foreach (var fan in watchers.Where(fan => !guest.IsWatching && fan.Followed == guest.Person)) fan.Centre = guest.Seat;
        Dismiss(guest, why);
        TellOthers(guest, new LeaveTableNotifyResponse { userLeft = guest.IsWatching ? guest.Account.Id : guest.Seat, botSeats = isQuitting ? 1 : 0 });
        if (!HasPersons) End(LeaveType.FRIEND_LEFT);
        else if (isQuitting) match!.HandOver(seats[guest.Seat]!);
        else if (!guest.IsWatching) AwaitPlayers();
    }

    internal void Drop(Person person)
    {
        var guest = Find(person);
        if (IsPractice) absence = loop.Later(PracticePatience, () => Leave(guest, LeaveType.INTENTIONAL));
        else if (!IsPlaying(person)) Leave(guest, LeaveType.INTENTIONAL);
        else if (!loop.HasLimits)
        {
            guest.GiveUp();
            match!.HandOver(guest);
        }
    }

    /// <summary>Somebody who was away is back at his seat.</summary>
    internal void Return(Person person)
    {
        absence?.Dispose();
        var guest = Find(person);
        Activate(guest);
        guest.Send(Describe(guest));
        Show(guest);
    }

    // Who needs the whole table may have missed the result that a practice waits at.
    void Show(Guest guest)
    {
        match?.Show(guest);
        Continue();
    }

    void Activate(Guest guest)
    {
        bool wasPassive = guest.IsPassive;
        guest.ComeBack();
        if (wasPassive) match?.HandOver(guest);
    }

    /// <summary>Ends the table without a result. Stakes stay with their owners.</summary>
    internal void End(LeaveType? why)
    {
        (match, phase, Clock, afterResult) = (null, Phase.Empty, null, null);
        var guests = Guests;
        Array.Clear(seats);
        watchers.Clear();
        tables.Remove(this);
        foreach (var guest in guests)
        {
            guest.Account.Stake = 0;
            Dismiss(guest, why);
        }
    }

    internal void Handle(Person person, Request request)
    {
        var guest = Find(person);
        switch (request)
        {
            case LeaveTableRequest or LeaveRoomRequest: Leave(guest, LeaveType.INTENTIONAL); break;
            case SitRequest wish when guest is Watcher watcher: TakeSeat(watcher, wish); break;
            case SitRequest: person.Refuse(request.Command, Refusal.Other); break;
            case ContinuePracticeRequest: Continue(); break;
            case GameDataUpdateRequest: Show(guest); break;
            case InformUserActiveRequest:
                Activate(guest);
                guest.Send(new InformUserActiveResponse());
                break;
            default: match?.Handle(guest, request); break;
        }
    }

    internal void BalanceChanged(Person person) =>
        TellOthers(Find(person), new UpdatedUserInfoResponse { UserId = person.Account.Id, Coins = person.Account.Balance });

    internal void TellOthers(Guest guest, Response message)
    {
        foreach (var other in Guests)
            if (other != guest) other.Send(message);
    }

    Guest Find(Person person) => Guests.First(guest => guest.Person == person);

    Guest NewComputer(int seat) => new(Computer.Choose(Random, Terms.Bet, seats.OfType<Guest>().Select(guest => guest.Account)), null, seat);

    // Only the whole table tells a watcher that a seat has a computer player, so that he may take it.
    void Welcome(Guest guest)
    {
        if (guest.Person is { } person) (person.Table, person.Room) = (this, Room);
        guest.Send(Describe(guest));
        foreach (var other in Guests)
            if (other != guest) other.Send(guest.Person is null && other.IsWatching ? Describe(other) : new UserJoinedTableResponse { User = guest.Card, position = guest.Seat });
    }

    void Dismiss(Guest guest, LeaveType? why)
    {
        if (guest.Person is not { } person) return;
        person.Table = null;
        bool leavesRoom = Room.Type is RoomType.Classic or RoomType.Practice;
        if (leavesRoom || !person.IsConnected) person.Room = null;
        if (why is not { } reason) return;
        person.Send(leavesRoom
            ? new LeaveRoomResponse { chips = person.Account.Balance, leaveType = reason }
            : new LeaveTableResponse { leaveType = reason, currentChipAmount = person.Account.Balance });
    }

    void Punish(Account account)
    {
        account.Settle(0);
        account.Chips = Math.Max(0, account.Chips - Terms.Punishment);
    }
}
