/*
 * Leads players from the lobby to rooms and tables, and tells them what rooms there are and how
 * full they are. Entering a classic room or asking to play now goes straight to Tables; entering
 * another room only sets Person.Room, on which the list of tables then depends. Person.Table
 * decides who handles leaving: Tables if it is set, this class otherwise.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Handles the requests that players send outside a table: rooms, lists, settings.</summary>
sealed class Lobby(People people, Tables tables)
{
    /// <summary>Raised when a player has left a room for the lobby himself.</summary>
    public event Action<Person, Room>? RoomLeft;

    public void Register(Routes routes)
    {
        routes.On<JoinRoomRequest>((person, join) => Enter(person, join.roomID));
        routes.On<LeaveRoomRequest>(Leave);
        routes.On<TableListRequest>((person, _) => ListTables(person));
        routes.On<PlayNowRequest>(PlayNow);
        routes.On<LobbyUpdateRequest>((person, _) => DescribeRooms(person));
        routes.On<UserSettingsRequest>(KeepSettings);
        routes.OnWelcome(AddRooms);
    }

    /// <summary>
    /// Includes connected people who are in no room, so it can be more than the counts of the rooms
    /// together.
    /// </summary>
    int TotalUserCount => Room.All.Sum(tables.Computers) + people.All.Count(person => person.IsConnected);

    void DescribeRooms(Person person) => person.Send(new LobbyUpdateResponse
    {
        Rooms = ListRooms(),
        TotalUserCount = TotalUserCount,
        TreasureHuntUserCount = Count(Room.TreasureHunt),
    });

    void AddRooms(Person person, LoginResponse welcome)
    {
        welcome.rooms = ListRooms();
        welcome.totalUserCount = TotalUserCount;
        welcome.ForbiddenRooms = Bans.ForbiddenRooms(person.Account);
        welcome.gameEndScores = [.. Mode.GameEndScores];
        welcome.defaultGameEnds = Mode.DefaultGameEnds;
        welcome.PracticeEnabled = 1;
    }

    /// <summary>
    /// The &amp;&amp; binds before the ||: refused are an unknown room, and a room that isn't
    /// classic for someone who has a table. With a classic room, someone at a table is passed on to
    /// Tables as well.
    /// </summary>
    void Enter(Person person, int id)
    {
        if (Room.Find(id) is not { } room || room.Type is not RoomType.Classic && person.Table is not null)
            person.Refuse(ProtocolConstants.joinRoomCommand, Refusal.Other);
        else if (room.Type is RoomType.Classic)
            tables.Enter(person, room, ProtocolConstants.joinRoomCommand);
        else ShowTables(person, room);
    }

    static void ShowTables(Person person, Room room)
    {
        // Solo is assumed if the room has no teams, or if it has both and the player is banned
        // from partnership. In a room with teams only, a banned player is still checked for
        // partnership.
        bool playsSolo = !room.HasTeams || room.HasSolo && person.Account.IsBanned(BanType.partnership);
        var why = room.Refuses(person.Account, room.Bet, playsSolo);
        if (why is not Refusal.None)
        {
            // Only the refusal for the level is exchanged for the one about rooms; the others go
            // out unchanged. Person.Room stays what it was.
            person.Refuse(ProtocolConstants.joinRoomCommand, why is Refusal.LevelTooLow ? Refusal.LevelTooLowForRoom : why);
            return;
        }
        person.Room = room;
        person.Send(new JoinRoomResponse { roomType = room.Type, roomID = room.Id });
    }

    void Leave(Person person, LeaveRoomRequest request)
    {
        // At a table, Tables does the leaving, and RoomLeft is not raised here.
        if (person.Table is not null)
        {
            tables.Handle(person, request);
            return;
        }
        if (person.Room is { } room)
        {
            // Cleared before the event, so that a handler that calls Count no longer finds him in
            // the room. Someone without a room raises no event but still gets the response.
            person.Room = null;
            RoomLeft?.Invoke(person, room);
        }
        person.Send(new LeaveRoomResponse { chips = person.Account.Balance });
    }

    void ListTables(Person person)
    {
        if (person.Room is { } room) person.Send(new TableListResponse { userCount = Count(room), tables = [.. tables.Open(room)] });
        else person.Refuse(ProtocolConstants.tableListCommand, Refusal.Other);
    }

    void PlayNow(Person person, PlayNowRequest play)
    {
        // In these rooms the game type of the request is ignored and the player stays; elsewhere
        // the room is chosen by game type, balance and level.
        bool staysHere = person.Room is { Type: RoomType.Vip or RoomType.Solo or RoomType.Tamble };
        var room = staysHere ? person.Room! : Room.For(play.gameType, person.Account.Balance, person.Account.Level);
        tables.Enter(person, room, play.Command);
    }

    static void KeepSettings(Person person, UserSettingsRequest request)
    {
        // Settings are replaced only by action 1 with exactly SettingCount items. Anything else,
        // also null items, changes nothing, and the response returns what is kept.
        if (request is { action: 1, items.Length: Account.SettingCount }) person.Account.Settings = request.items;
        person.Send(new UserSettingsResponse { items = person.Account.Settings });
    }

    List<Protocol.Room> ListRooms() => [.. Room.All.Select(room => new Protocol.Room
    {
        roomID = room.Id,
        userCount = Count(room),
        roomType = room.Type,
        minEntryAmount = room.Bet,
        minEntryLevel = room.Level,
        betAmount = room.Bet,
        gameType = room.Game,
        maxBetAmount = room.MaxBet,
        minEndLimit = room.MinLimit,
        maxEndLimit = room.MaxLimit,
        prizeAmount = room.Share * room.Bet,
    })];

    /// <summary>
    /// Leaves out people who have lost their connection, even if their Room is still set.
    /// </summary>
    public int Count(Room room) => tables.Computers(room) + people.All.Count(person => person.IsConnected && person.Room == room);
}
