using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>What players ask for outside a table: rooms, lists, settings.</summary>
sealed class Lobby(People people, Tables tables)
{
    int TotalUserCount => Room.All.Sum(tables.Computers) + people.All.Count(person => person.IsConnected);

    public LoginResponse Welcome(Person person, bool isPlaying)
    {
        var account = person.Account;
        return new()
        {
            version = "1",
            user = new()
            {
                userId = account.Id,
                platformUID = account.PlatformUid,
                chips = account.Balance,
                level = account.Level,
                experiencePercentage = account.ExperiencePercentage,
                experience = (ulong)account.Experience,
                platform = account.Platform,
                Cash = account.Cash,
            },
            rooms = ListRooms(),
            totalUserCount = TotalUserCount,
            IsReconnected = isPlaying ? 1 : 0,
            UsersIBlocked = [],
            UsersBlockedMe = [],
            gameEndScores = [.. Mode.GameEndScores],
            defaultGameEnds = Mode.DefaultGameEnds,
            PracticeEnabled = 1,
            TreasureHunt = new(),
            ForbiddenRooms = Bans.ForbiddenRooms(account),
        };
    }

    /// <summary>False: it is a matter for the tables.</summary>
    public bool Answer(Person person, Request request)
    {
        switch (request)
        {
            case JoinRoomRequest join: Enter(person, join.roomID); break;
            case LeaveRoomRequest when person.Table is null: Leave(person); break;
            case TableListRequest: ListTables(person); break;
            case PlayNowRequest play: PlayNow(person, play); break;
            case LobbyUpdateRequest: person.Send(new LobbyUpdateResponse { Rooms = ListRooms(), TotalUserCount = TotalUserCount }); break;
            case UserSettingsRequest settings: KeepSettings(person, settings); break;
            default: return Later.Answer(person, request);
        }
        return true;
    }

    void Enter(Person person, int id)
    {
        if (Room.Find(id) is not { } room || room.Type is not RoomType.Classic && person.Table is not null)
            person.Refuse(ProtocolConstants.joinRoomCommand, Refusal.Other);
        else if (room.Type is RoomType.Classic)
            tables.Enter(person, room, ProtocolConstants.joinRoomCommand);
        else if (room.Refuses(person.Account, room.Bet, isSolo: !room.HasTeams || room.HasSolo && person.Account.IsBanned(BanType.partnership)) is not Refusal.None and var why)
            person.Refuse(ProtocolConstants.joinRoomCommand, why is Refusal.LevelTooLow ? Refusal.LevelTooLowForRoom : why);
        else
        {
            person.Room = room;
            person.Send(new JoinRoomResponse { roomType = room.Type, roomID = room.Id });
        }
    }

    static void Leave(Person person)
    {
        person.Room = null;
        person.Send(new LeaveRoomResponse { chips = person.Account.Balance });
    }

    void ListTables(Person person)
    {
        if (person.Room is { } room) person.Send(new TableListResponse { userCount = Count(room), tables = [.. tables.Open(room)] });
        else person.Refuse(ProtocolConstants.tableListCommand, Refusal.Other);
    }

    void PlayNow(Person person, PlayNowRequest play)
    {
        var room = person.Room is { Type: RoomType.Vip or RoomType.Solo or RoomType.Tamble } here ? here : Room.For(play.gameType, person.Account.Balance);
        tables.Enter(person, room, play.Command);
    }

    static void KeepSettings(Person person, UserSettingsRequest request)
    {
        if (request is { action: 1, items.Length: 8 }) person.Account.Settings = request.items;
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

    int Count(Room room) => tables.Computers(room) + people.All.Count(person => person.IsConnected && person.Room == room);
}
