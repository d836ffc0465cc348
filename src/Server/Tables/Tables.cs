using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>All tables of the server, and the rules for joining them.</summary>
sealed class Tables
{
    const int MostWaiting = 3;

    readonly Loop loop;
    readonly People people;
    readonly int seed;
    readonly List<Table> all = [];
    readonly Dictionary<string, int> opened = [];
    readonly Dictionary<long, Account> met = []; // computer players by id, as people have seen them last
    long lastId;

    /// <summary>Raised for each person when a game has ended or the person has quit it. Practice games don't count.</summary>
    public event Action<GameOutcome>? GameEnded;

    /// <summary>Raised when a player has joined or left a table.</summary>
    public event Action<Person>? Moved;

    public Tables(Loop loop, People people, ServerOptions options)
    {
        this.loop = loop;
        this.people = people;
        seed = options.Seed;
        OpenWaiting();
    }

    /// <summary>The tables of a room at which anybody may sit down.</summary>
    public IEnumerable<Protocol.Table> Open(Room room) => all.Where(table => table.Room == room && table.IsOpen).Select(table => table.Listing);

    /// <summary>The computer players in a room. Those of a classic room don't wait at a table, but join the next player who comes.</summary>
    public int Computers(Room room)
    {
        int seated = all.Where(table => table.Room == room).Sum(table => table.Computers);
        return room.Type is RoomType.Classic ? seated + Table.Seats - 1 : seated;
    }

    /// <summary>The computer players at tables where nobody else is, by id.</summary>
    public IEnumerable<long> WaitingComputers =>
        all.Where(table => !table.HasPersons).SelectMany(table => table.Occupants).Select(occupant => occupant.Account.Id);

    /// <summary>
    /// Somebody in the lobby or in the same room might still come to this table. To a private one only invited players and friends can come, to one
    /// with a host nobody.
    /// </summary>
    public bool MayOthersCome(Table table) => table.Host is null && people.All.Any(person =>
        person is { IsConnected: true, Table: null } && (person.Room is null || person.Room == table.Room)
        && (table.IsOpen || table.HasInvited(person) || table.HasFriendOf(person)) && MaySit(person, table));

    /// <summary>
    /// Takes the player to a waiting table of the room, preferably one with people, or to a new one. He isn't seated with anybody whom he
    /// has blocked.
    /// </summary>
    public void Enter(Person person, Room room, int request)
    {
        bool isSolo = !room.HasTeams;
        Go(person, request, room.Refuses(person.Account, room.Bet, isSolo), () =>
        {
            var table = all.Where(table => table.Room == room && table.IsOpen && table.Terms.Mode.IsSolo == isSolo && MaySit(person, table))
                .MaxBy(table => (table.HasPersons, table.Computers));
            (table ?? New(room, Terms.Of(room, isSolo), person)).Seat(person);
        });
    }

    /// <summary>Opens a table for one game of four players who have been chosen.</summary>
    /// <param name="persons">By seat; null for a computer player.</param>
    public void Open(Room room, Terms terms, ITableHost host, IReadOnlyList<Person?> persons, IReadOnlyList<Account> accounts)
    {
        var table = new Table(this, loop, ++lastId, room, terms, NewRandom(persons.First(person => person is not null)!.Device)) { Host = host };
        all.Add(table);
        table.SeatAll(persons, accounts);
    }

    public void Handle(Person person, Request request)
    {
        switch (request)
        {
            case JoinTableRequest join: Join(person, join); break;
            case CreateTableRequest create: Create(person, create); break;
            case JoinFriendRequest join: Watch(person, join); break;
            case JoinPracticeRoomRequest: Practise(person, request); break;
            // The last one to leave has just closed the table, and the player was told so. For this refusal he gets no other message.
            case SitRequest when person.Table is null: person.Refuse(request.Command, Refusal.InvalidOperation); break;
            default: person.Table?.Handle(person, request); break;
        }
    }

    /// <summary>Ends all games without a result.</summary>
    public void Stop()
    {
        foreach (var table in all.ToArray()) table.End(null);
        OpenWaiting();
    }

    public void Remember(Account computer) => met[computer.Id] = computer;

    /// <summary>The computer player with the chips that he had at his last table with people.</summary>
    public Account LastMet(Account computer) => met.GetValueOrDefault(computer.Id, computer);

    public void TellMove(Person person) => Moved?.Invoke(person);

    public void Remove(Table table) => all.Remove(table);

    /// <summary>Raises the event later on the loop, so that an exception in a feature can't stop the table.</summary>
    public void Report(GameOutcome outcome)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(GameEnded)) loop.Post(() => handler(outcome));
    }

    /// <summary>The sequence depends only on the device, so that it is the same after each start of the server.</summary>
    public Random NewRandom(string device)
    {
        int number = opened[device] = opened.GetValueOrDefault(device) + 1;
        return new(BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes($"{seed} {number} {device}"))));
    }

    static bool MaySit(Person person, Table table) => table.Refuses(person) is Refusal.None && !table.HasBlockedBy(person);

    void Join(Person person, JoinTableRequest join)
    {
        var table = all.Find(table => table.Id == join.tableID);
        var why = table is null || table.Terms.IsPrivate && !table.HasInvited(person) ? Refusal.TableClosed
            : table == person.Table ? Refusal.Other
            : table.HasFreeSeat ? table.Refuses(person)
            : Refusal.TableFull;
        Go(person, join.Command, why, () => table!.Seat(person, join.position));
    }

    /// <summary>The guest gets a free seat, or else that of a computer player.</summary>
    public void Accept(Person person, AcceptInvitationRequest request)
    {
        var table = all.Find(table => table.Id == request.TableId);
        var why = table is null || !table.HasInvited(person) ? Refusal.TableClosed
            : table == person.Table ? Refusal.Other
            : person.Account.IsBanned(BanType.friend) ? Refusal.BannedFromFriends
            : table.HasSeatForGuest ? table.Refuses(person)
            : Refusal.TableFull;
        Go(person, request.Command, why, () => table!.SeatGuest(person));
    }

    void Create(Person person, CreateTableRequest request)
    {
        var room = person.Room;
        var terms = room is { Type: RoomType.Vip or RoomType.Solo or RoomType.Tamble } ? Terms.Of(room, request) : null;
        var why = terms is null ? Refusal.Other : room!.Refuses(person.Account, terms.Bet, terms.Mode.IsSolo);
        Go(person, request.Command, why, () => New(room!, terms!, person).Seat(person));
    }

    void Watch(Person person, JoinFriendRequest join)
    {
        var friend = people.Find(join.friendUid);
        var why = friend?.Table is not { } table || !table.CanBeWatched(friend) || !friend.IsFriendOf(person) ? Refusal.FriendLeft
            : person.Account.IsBanned(BanType.friend) ? Refusal.BannedFromFriends
            : friend.Account.IsBanned(BanType.friend) ? Refusal.FriendIsBanned
            : table == person.Table ? Refusal.Other
            : table.Excludes(person) ? Refusal.Blocked
            : Refusal.None;
        Go(person, join.Command, why, () => friend!.Table!.Watch(person, friend));
    }

    void Practise(Person person, Request request)
    {
        if (person.Table is not null) return; // he has pressed twice. A refusal would show an error over the table that he gets
        Go(person, request.Command, Refusal.None, () =>
        {
            var table = New(Room.Practice, Terms.Of(Room.Practice, isSolo: false), person);
            while (table.Computers < Table.Seats - 1) table.SeatComputer();
            table.Seat(person);
        });
    }

    /// <summary>Lets the player change to another table, unless the rules forbid it or he is in a game. A practice can be left at any time.</summary>
    void Go(Person person, int request, Refusal why, Action go)
    {
        if (person.Table is { IsPractice: false } table && table.IsPlaying(person)) why = Refusal.Other;
        if (why is not Refusal.None)
        {
            person.Refuse(request, why);
            return;
        }
        person.Table?.Leave(person);
        go();
        OpenWaiting();
    }

    Table New(Room room, Terms terms, Person? opener = null)
    {
        var table = new Table(this, loop, ++lastId, room, terms, NewRandom(opener?.Device ?? ""));
        all.Add(table);
        return table;
    }

    /// <summary>Keeps some tables with waiting computer players open in the rooms where players choose their table.</summary>
    void OpenWaiting()
    {
        foreach (var room in Room.All.Where(room => room.Type is not RoomType.Classic))
            for (int computers = 1; computers <= MostWaiting; computers++)
            {
                if (all.Exists(table => table.Room == room && !table.HasPersons && table.Computers == computers)) continue;
                var table = New(room, Terms.Of(room, isSolo: !room.HasTeams || room.HasSolo && computers == 1));
                while (table.Computers < computers) table.SeatComputer();
            }
    }
}
