/*
 * Changes who holds the entries of `seats` and `watchers`, and tells clients, the host and the
 * other tables about it. An arrival is stored first and then passed to `Welcome`, which describes
 * the table to him and announces him to the others. Departures go through the private `Leave` or
 * `End`, and both use `Dismiss` to detach the person. Between two games `AwaitPlayers` then
 * decides how the table goes on, while in a running game `match.HandOver` gets the new holder of
 * the seat. No seat is empty during a match, because `Leave` puts a substitute there.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Players come, leave, lose their connection and return.</summary>
public sealed partial class Table
{
    const double PracticeAbsenceSeconds = 300;

    /// <summary>
    /// The pending departure of a disconnected practice player. `Return` and `End` dispose it, or
    /// it would later remove somebody who is back or whose table is closed.
    /// </summary>
    IDisposable? absence;

    internal bool HasPersons => seats.Any(occupant => occupant?.Person is not null);
    /// <summary>
    /// Substitutes count too; free seats don't, as null doesn't match the pattern.
    /// </summary>
    internal int Computers => seats.Count(occupant => occupant is { Person: null });

    internal bool HasFreeSeat => match is null && Host is null && seats.Contains(null);
    internal bool IsOpen => HasFreeSeat && !Terms.IsPrivate;

    /// <summary>
    /// Between two games this is false without a lookup. During one, `Find` throws if the person
    /// isn't at this table.
    /// </summary>
    internal bool IsPlaying(Person person) => match is not null && !Find(person).IsWatching;

    /// <summary>
    /// The first reason that applies wins. A ban by address matters only if another person sits
    /// here, so such a player can still join computer players.
    /// </summary>
    internal Refusal Refuses(Person person) =>
        Room.Refuses(person.Account, Terms.Bet, Terms.Mode.IsSolo) is not Refusal.None and var why ? why
        : Excludes(person) ? Refusal.Blocked
        : person.Account.IsBanned(BanType.ip) && seats.Any(other => other?.Person is { } player && player != person) ? Refusal.BannedFromSameAddress
        : Refusal.None;

    /// <summary>
    /// Needs a free seat, as the index would be -1 otherwise. It starts no countdown; that is left
    /// to the caller.
    /// </summary>
    internal void SeatComputer()
    {
        int seat = Array.IndexOf(seats, null);
        Welcome(seats[seat] = NewComputerPlayer(seat));
    }

    /// <summary>Gives the player the seat that he wants if it is free, else the next one.</summary>
    internal void Seat(Person person, int preferred = 0)
    {
        // Must come before the seat is filled, since `HasPersons` is true afterwards. A waiting
        // table was opened without a device, so its first person supplies one.
        if (!HasPersons) Random = tables.NewRandom(person.Device);
        // The fallback is the lowest free seat: with seats 0 and 2 taken, a wish for 2 gives 1.
        int seat = preferred is >= 0 and < Seats && seats[preferred] is null ? preferred : Array.IndexOf(seats, null);
        seats[seat] = new(person, seat);
        // Runs before `Welcome`, so that the description sent to the newcomer already shows the
        // replacement.
        ReplaceLookalike(person);
        Welcome(seats[seat]!);
        AwaitPlayers();
    }

    // A computer player who has waited here may have the newcomer's face.
    void ReplaceLookalike(Person person)
    {
        long face = Computer.FaceOf(person.Account.Id);
        int seat = Array.FindIndex(seats, other => other is { Person: null } && Computer.FaceOf(other.Account.Id) == face);
        if (seat < 0) return;
        // Emptied first, so that the accounts passed to `Computer.Choose` include the newcomer but
        // no longer the lookalike.
        seats[seat] = null;
        Welcome(seats[seat] = NewComputerPlayer(seat));
    }

    /// <summary>Seats four players at once, so that each sees a full table from the start.</summary>
    internal void SeatAll(IReadOnlyList<Person?> persons, IReadOnlyList<Account> accounts)
    {
        for (int seat = 0; seat < Seats; seat++) seats[seat] = new(accounts[seat], persons[seat], seat);
        foreach (var person in persons.OfType<Person>()) (person.Table, person.Room) = (this, Room);
        foreach (var occupant in Occupants) occupant.Send(Describe(occupant));
        AwaitPlayers();
    }

    internal void Watch(Person person, Person followed)
    {
        // The centre given here is the first occupied seat. `Leave` overwrites it with the
        // followed player's seat when he goes.
        var watcher = new Watcher(person, followed, Array.FindIndex(seats, occupant => occupant is not null));
        watchers.Add(watcher);
        Welcome(watcher);
        match?.Show(watcher);
    }

    /// <summary>Takes a free seat or that of a computer player. The client counts from the seat at the bottom of its picture.</summary>
    void TakeSeat(Watcher watcher, SitRequest request)
    {
        var person = watcher.Person!;
        int centre = Array.FindIndex(seats, occupant => occupant?.Person == watcher.Followed);
        // Adds the position to the followed player's seat, or to the remembered centre if he has
        // left. The mask wraps the sum because `Seats` is a power of two: seat 3 and position 2
        // give 5 & 3 = 1.
        int seat = ((centre < 0 ? watcher.Centre : centre) + request.position) & (Seats - 1);
        if ((seats[seat]?.Person is null ? Refuses(person) : Refusal.TableFull) is not Refusal.None and var why)
        {
            person.Refuse(request.Command, why);
            return;
        }
        // If he stayed in the list, `Occupants` would hold him twice and `Welcome` would announce
        // him to himself.
        watchers.Remove(watcher);
        // Read before the seat is overwritten. Replacing a computer player leaves the number of
        // free seats as it was, so the running clock simply goes on.
        bool wasFree = seats[seat] is null;
        var occupant = new Occupant(person, seat);
        seats[seat] = occupant;
        if (match is not null) TakeBet(occupant);
        Welcome(occupant);
        if (match is not null)
        {
            person.TellBalance();
            match.HandOver(occupant);
            match.Show(occupant);
        }
        else if (wasFree) AwaitPlayers();
    }

    /// <summary>The player goes to another table. He gets that table's messages next.</summary>
    internal void Leave(Person person) => Leave(Find(person), null);

    void Leave(Occupant occupant, LeaveType? why)
    {
        bool isPlaying = match is not null && !occupant.IsWatching;
        // Within the withdrawal time the stake is just cleared. Later the player is punished, and
        // his quitting is reported as a game without winnings.
        if (isPlaying && occupant.MayWithdraw) occupant.Account.Stake = 0;
        else if (isPlaying)
        {
            Punish(occupant.Account);
            Report(occupant, match!.Game, won: 0, hasQuit: true);
            TellHostOfQuitting(occupant, match.Game);
        }
        if (occupant is Watcher watcher) watchers.Remove(watcher);
        else seats[occupant.Seat] = isPlaying ? NewComputerPlayer(occupant.Seat, isSubstitute: true) : null;
        // Once he is gone his seat can't be looked up any more, so his followers keep its number
        // for `TakeSeat`.
        foreach (var follower in watchers.Where(other => !occupant.IsWatching && other.Followed == occupant.Person))
            follower.Centre = occupant.Seat;
        Dismiss(occupant, why);
        // Watchers are named by account id, players by seat number.
        long whoLeft = occupant.IsWatching ? occupant.Account.Id : occupant.Seat;
        TellOthers(occupant, new LeaveTableNotifyResponse { userLeft = whoLeft, botSeats = isPlaying ? 1 : 0 });
        // Only seated persons keep a table open; `End` dismisses watchers who remain.
        if (!HasPersons) End(LeaveType.FRIEND_LEFT);
        else if (isPlaying) match!.HandOver(seats[occupant.Seat]!);
        else if (!occupant.IsWatching) AwaitPlayers();
    }

    void TellHostOfQuitting(Occupant occupant, Game game)
    {
        if (Host is null || occupant.Person is not { } person) return;
        var outcome = new GameOutcome(person, this, game, occupant.Seat, Won: 0, HasQuit: true);
        Host.Book(outcome);
        Host.Tell(outcome);
    }

    /// <summary>
    /// The connection is lost. A practice keeps the seat for `PracticeAbsenceSeconds`, and anybody
    /// not in a game leaves at once. A player in a game keeps his seat, which is handed over
    /// immediately only if the loop has no limits.
    /// </summary>
    internal void Drop(Person person)
    {
        var occupant = Find(person);
        if (IsPractice) absence = loop.Later(PracticeAbsenceSeconds, () => Leave(occupant, LeaveType.INTENTIONAL));
        else if (!IsPlaying(person)) Leave(occupant, LeaveType.INTENTIONAL);
        else if (!loop.HasLimits)
        {
            occupant.GiveUp();
            match!.HandOver(occupant);
        }
    }

    /// <summary>A player has reconnected and continues at his seat.</summary>
    internal void Return(Person person)
    {
        absence?.Dispose();
        var occupant = Find(person);
        Activate(occupant);
        Host?.Greet(person);
        occupant.Send(Describe(occupant));
        match?.Show(occupant); // a practice still waits for the player if he is reading a result
    }

    // The client may have missed the result at which the practice waits.
    void Show(Occupant occupant)
    {
        match?.Show(occupant);
        Continue();
    }

    void Activate(Occupant occupant)
    {
        // Read before `ComeBack` can change it, as the seat is handed back only to a player who
        // was passive.
        bool wasPassive = occupant.IsPassive;
        occupant.ComeBack();
        if (wasPassive) match?.HandOver(occupant);
    }

    /// <summary>Ends the table without a result. Stakes stay with their owners.</summary>
    internal void End(LeaveType? why)
    {
        match = null;
        phase = Phase.Empty;
        Clock = null;
        absence?.Dispose();
        afterResult = null;
        // A separate list, so clearing the seats and watchers doesn't empty it. Somebody whose
        // leaving closes the table is no longer in it, so his punishment stands and he isn't
        // dismissed twice.
        var occupants = Occupants;
        Array.Clear(seats);
        watchers.Clear();
        tables.Remove(this);
        foreach (var occupant in occupants)
        {
            occupant.Account.Stake = 0;
            Dismiss(occupant, why);
        }
    }

    internal void Handle(Person person, Request request)
    {
        var occupant = Find(person);
        switch (request)
        {
            case LeaveTableRequest or LeaveRoomRequest: Leave(occupant, LeaveType.INTENTIONAL); break;
            // Must precede the general case below, which refuses players who already have a seat.
            case SitRequest sit when occupant is Watcher watcher: TakeSeat(watcher, sit); break;
            case SitRequest: person.Refuse(request.Command, Refusal.Other); break;
            case ContinuePracticeRequest: Continue(); break;
            case GameDataUpdateRequest: Show(occupant); break;
            case InformUserActiveRequest:
                Activate(occupant);
                occupant.Send(new InformUserActiveResponse());
                break;
            default: match?.Handle(occupant, request); break;
        }
    }

    internal void BalanceChanged(Person person) =>
        TellOthers(Find(person), new UpdatedUserInfoResponse { UserId = person.Account.Id, Coins = person.Account.Balance });

    /// <summary>
    /// The occupant may already have been removed, as in `Leave`; then everybody left gets the
    /// message.
    /// </summary>
    internal void TellOthers(Occupant occupant, Response message)
    {
        foreach (var other in Occupants)
            if (other != occupant) other.Send(message);
    }

    internal Occupant Find(Person person) => Occupants.First(occupant => occupant.Person == person);

    /// <summary>
    /// Only creates the occupant; the caller stores him in the seat and announces him.
    /// </summary>
    Occupant NewComputerPlayer(int seat, bool isSubstitute = false)
    {
        var present = seats.OfType<Occupant>().Select(occupant => occupant.Account);
        return new(Computer.Choose(Random, Terms.Bet, present, tables.WaitingComputers), null, seat) { IsSubstitute = isSubstitute };
    }

    // Watchers can take a computer player's seat, and only the table's description tells them where one sits. Who is just sitting down isn't
    // told of others before he has his own answer, which describes them.
    void Welcome(Occupant occupant)
    {
        if (occupant.Person is { } person)
        {
            person.Table = this;
            person.Room = Room;
            tables.TellMove(person);
        }
        occupant.Send(Describe(occupant));
        // Computer players have no `Person`, so this condition skips them as well.
        foreach (var other in Occupants.Where(other => other != occupant && other.Person?.Table == this))
            if (occupant.Person is null && other.IsWatching) other.Send(Describe(other));
            else other.Send(JoinedBy(occupant));
    }

    static UserJoinedTableResponse JoinedBy(Occupant occupant) =>
        new() { User = occupant.Card, position = occupant.Seat, giftID = occupant.Gift?.Id ?? 0, giftBuyer = occupant.Gift?.Buyer ?? 0 };

    void Dismiss(Occupant occupant, LeaveType? why)
    {
        if (occupant.Person is not { } person) return;
        person.Table = null;
        tables.TellMove(person);
        bool leavesRoom = Room.Type is RoomType.Classic or RoomType.Practice;
        // A disconnected person loses his room even where leaving a table normally keeps him in
        // it.
        if (leavesRoom || !person.IsConnected) person.Room = null;
        // Without a reason he gets no leave message, as when he moves on to another table.
        if (why is not { } reason) return;
        if (person.IsConnected) Host?.TakeBack(person);
        person.Send(leavesRoom
            ? new LeaveRoomResponse { chips = person.Account.Balance, leaveType = reason }
            : new LeaveTableResponse { leaveType = reason, currentChipAmount = person.Account.Balance });
    }

    void Punish(Account account)
    {
        // The bet is settled with no winnings before the penalty is taken. Chips stop at 0: 30
        // chips and a penalty of 50 leave 0.
        account.Settle(0);
        account.Chips = Math.Max(0, account.Chips - Terms.Punishment);
    }
}
