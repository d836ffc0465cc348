/*
 * Brings players who look for a hunt game at about the same time together at one table of four.
 * Add puts a player on the searching list and starts a timer; when it fires, Gather moves him and
 * suitable others from the list into a Party, and Introduce fills the free seats with computer
 * players. Answer, Leave and the deadline shrink the party's Unready set, and once it is empty
 * BeginIfReady passes the seats to the begin callback. A player is on the list or in one party,
 * not both.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Finds four players for a game of the treasure hunt: those who search at the same time, and computer players.</summary>
sealed class HuntSearch(Loop loop, People people, Tables tables, HuntCalendar calendar,
    Action<IReadOnlyList<Person?>, IReadOnlyList<Account>> begin)
{
    const double SearchSeconds = 4, SearchSecondsAmongPeople = 8, SecondsToAnswer = 5;

    /// <summary>Players who search together become partners.</summary>
    static readonly int[] seatOrder = [0, 2, 1, 3];

    readonly List<Person> searching = [];
    readonly List<Party> parties = [];

    /// <summary>Four players who have been found. Each person among them has to answer before the game begins.</summary>
    sealed class Party(Random random)
    {
        public Random Random => random;
        /// <summary>
        /// Null marks a seat without a person, whereas Accounts has an entry for all four seats
        /// once Introduce has run.
        /// </summary>
        public Person?[] Persons { get; } = new Person?[Table.Seats];
        public Account[] Accounts { get; } = new Account[Table.Seats];
        public HashSet<Person> Unready { get; } = [];
        public IDisposable? Deadline { get; set; }
    }

    public bool Has(Person person) => searching.Contains(person) || PartyOf(person) is not null;

    public void Add(Person person)
    {
        if (Has(person)) return;
        searching.Add(person);
        bool hasCompany = people.All.Any(other => other != person && HuntCalendar.IsInside(other));
        // Leave doesn't stop this timer; Gather checks for itself whether the player is still on
        // the list.
        loop.After(hasCompany ? SearchSecondsAmongPeople : SearchSeconds, () => Gather(person));
    }

    /// <summary>The player has cancelled the search or is offline. After his answer this has no effect.</summary>
    public void Leave(Person person)
    {
        searching.Remove(person);
        if (PartyOf(person) is { } party && party.Unready.Contains(person)) Replace(party, [person]);
    }

    public void Answer(Person person)
    {
        if (PartyOf(person) is not { } party || !party.Unready.Remove(person)) return;
        BeginIfReady(party);
    }

    Party? PartyOf(Person person) => parties.Find(party => party.Persons.Contains(person));

    static bool IsFree(Person person) => person.IsConnected && HuntCalendar.IsInside(person) && person.Table is null;

    void Gather(Person first)
    {
        searching.RemoveAll(person => !IsFree(person));
        // He may have left, or an earlier timer may have put him into another player's party.
        if (!searching.Contains(first)) return;
        var found = new List<Person> { first };
        foreach (var person in searching)
            if (found.Count < Table.Seats && person != first && found.All(other => AreAllowedTogether(other, person))) found.Add(person);
        searching.RemoveAll(found.Contains);
        var party = new Party(tables.NewRandom(first.Device));
        // Zip stops at the shorter list: two people get seats 0 and 2, and seats 1 and 3 stay
        // empty for Introduce.
        foreach (var (person, seat) in found.Zip(seatOrder))
        {
            party.Persons[seat] = person;
            party.Accounts[seat] = person.Account;
            party.Unready.Add(person);
        }
        parties.Add(party);
        party.Deadline = loop.Later(SecondsToAnswer, () => DismissUnready(party));
        Introduce(party);
        foreach (var person in found) person.Send(new ReadyToPlayResponse());
    }

    /// <summary>
    /// A player with this ban matches nobody, so he plays with three computer players.
    /// </summary>
    static bool AreAllowedTogether(Person one, Person other) =>
        !one.Account.IsBanned(BanType.ip) && !other.Account.IsBanned(BanType.ip) && !one.IsSeparatedFrom(other);

    /// <summary>Fills free seats with computer players and tells everybody who plays.</summary>
    void Introduce(Party party)
    {
        // Taken seats keep their account, so a second call after Replace fills just the vacated
        // ones.
        for (int seat = 0; seat < Table.Seats; seat++)
            party.Accounts[seat] ??=
                Computer.Choose(party.Random, bet: 0, party.Accounts.Where(account => account is not null), tables.WaitingComputers);
        var message = new OpponentsFoundResponse
        {
            Opponents = Array.ConvertAll(party.Accounts, account => new OpponentsFoundResponse.OpponentsPrint
            {
                UserId = account.Id,
                FirstName = account.FirstName,
                LastName = account.LastName,
                PlatformId = account.PlatformUid,
                PlatformType = account.Platform,
            }),
        };
        foreach (var person in party.Persons) person?.Send(message);
    }

    void DismissUnready(Party party)
    {
        // A copy, because Replace removes people from Unready while it goes through this list.
        var unready = party.Unready.ToList();
        Replace(party, unready);
        if (!calendar.IsOpen) return; // who was sent away couldn't come back to his run
        foreach (var person in unready.Where(IsFree))
        {
            person.Room = null;
            person.Send(new LeaveRoomResponse { chips = person.Account.Balance });
        }
    }

    void Replace(Party party, IReadOnlyCollection<Person> gone)
    {
        foreach (var person in gone)
        {
            int seat = Array.IndexOf(party.Persons, person);
            party.Persons[seat] = null;
            party.Accounts[seat] = null!;
            party.Unready.Remove(person);
        }
        // Without a person left there is nobody to tell, and BeginIfReady merely drops the party.
        if (party.Persons.Any(person => person is not null)) Introduce(party);
        BeginIfReady(party);
    }

    void BeginIfReady(Party party)
    {
        // Removing the party makes the game begin just once: the Replace below calls this method
        // again, and that inner call returns here because the party is gone from the list.
        if (party.Unready.Count > 0 || !parties.Remove(party)) return;
        party.Deadline?.Dispose();
        // Someone who had answered may have left since, and Leave doesn't replace him then.
        var gone = party.Persons.OfType<Person>().Where(person => !IsFree(person)).ToList();
        if (gone.Count > 0) Replace(party, gone);
        if (party.Persons.Any(person => person is not null)) begin(party.Persons, party.Accounts);
    }
}
