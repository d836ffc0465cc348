using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The rooms, who may enter them, and what a private table can be set to. The login fills it, updates keep it fresh.</summary>
public sealed class LobbyModel
{
    readonly Dictionary<(GameType, RoomType), CreateTableSettings?> createTableSettings = [];

    /// <summary>None before the login.</summary>
    public List<Room>? rooms { get; private set; }

    public List<Room> lockedRooms { get; } = [];

    /// <summary>The room of the event. Each event says what is played there.</summary>
    public Room TreasureHunt { get; } = new() { roomID = Room.TreasureHunt.roomID, roomType = RoomType.TreasureHunt };

    public int TotalUserCount { get; set; }
    public int TotalClassicRoomPlayerCount { get; private set; }
    public int TreasureHuntPlayerCount { get; set; }
    public int[][]? GameEndScores { get; set; }
    public int[]? DefaultGameEnds { get; set; }
    public bool IsPracticeEnabled { get; set; }

    /// <summary>The server doesn't let this player play there.</summary>
    public int[]? ForbiddenRooms { get; set; }

    /// <summary>Where the player has left the row of rooms, from 0 to 1. The lobby opens there again.</summary>
    public float CarouselPlace { get; set; }

    /// <summary>Which of the classic rooms the player has chosen, as long as the program runs.</summary>
    public int? ChosenStake { get; set; }

    /// <summary>Where the player has left the slider for the bets at his own tables, from 0 to 1, as long as the program runs.</summary>
    public float BetPosition { get; set; } = 0.5f;

    /// <summary>What the socket's login says.</summary>
    public void Load(LoginResponse login, int level)
    {
        var all = login.rooms ?? [];
        if (login.IsPracticeEnabled) all.Insert(0, Room.Practice);
        SetRooms(all, level);
        (TotalUserCount, IsPracticeEnabled, ForbiddenRooms) = (login.totalUserCount, login.IsPracticeEnabled, login.ForbiddenRooms);
        (GameEndScores, DefaultGameEnds) = (login.gameEndScores?.ToArray(), login.defaultGameEnds);
        TreasureHuntPlayerCount = login.TreasureHunt?.UserCount ?? 0;
    }

    public void SetRooms(List<Room> rooms, int level)
    {
        this.rooms = rooms;
        lockedRooms.Clear();
        lockedRooms.AddRange(rooms.Where(room => level < room.minEntryLevel));
        UpdateRoomCCU(rooms);
    }

    public void UpdateRoomCCU(List<Room> rooms)
    {
        TotalClassicRoomPlayerCount = 0;
        foreach (var update in rooms)
        {
            if (GetRoom(update.roomID) is not { } room) continue;
            room.userCount = update.userCount;
            if (room.roomType == RoomType.Classic) TotalClassicRoomPlayerCount += room.userCount;
        }
    }

    public List<Room>? GetRooms() => rooms;

    /// <summary>The practice and the event room are known to everybody once there are rooms.</summary>
    public Room? GetRoom(int roomId)
    {
        if (rooms == null) return null;
        if (roomId == Room.Practice.roomID) return Room.Practice;
        return roomId == TreasureHunt.roomID ? TreasureHunt : rooms.Find(room => room.roomID == roomId);
    }

    public bool CanJoinRoom(User user, int roomId) =>
        GetRoom(roomId) is { } room && user.level >= room.minEntryLevel && user.chips >= room.minEntryAmount;

    /// <summary>The level that the player still lacks for rooms of that type; -1 when none.</summary>
    public int CheckLevelRequirement(RoomType roomType, int level) =>
        First(roomType) is { } room && level < room.minEntryLevel ? room.minEntryLevel : -1;

    public List<Room> GetClassicRooms() => rooms?.FindAll(room => room.roomType == RoomType.Classic) ?? [];

    public int GetRoomPlayerCount(RoomType type) => type switch
    {
        RoomType.Classic => TotalClassicRoomPlayerCount,
        RoomType.TreasureHunt => TreasureHuntPlayerCount,
        RoomType.Vip or RoomType.Solo or RoomType.Tamble or RoomType.Practice => First(type)?.userCount ?? 0
    };

    public string GetFormattedPlayerCount(RoomType type) => Players(GetRoomPlayerCount(type));

    public string GetFormattedTotalCount() => Players(TotalUserCount);

    public bool IsRoomForbidden(int roomId) => ForbiddenRooms?.Contains(roomId) == true;

    /// <summary>What the player chose the last time for a private table of that kind.</summary>
    public CreateTableSettings? GetCreateTableSettings(GameType gameType, RoomType roomType) =>
        createTableSettings.GetValueOrDefault((gameType, roomType));

    public void SetCreateTableSettings(GameType gameType, RoomType roomType, CreateTableSettings settings)
    {
        if (gameType is GameType.Quellin or GameType.Tamble && roomType is RoomType.Solo or RoomType.Vip)
            createTableSettings[(gameType, roomType)] = settings;
    }

    public int[]? GetMinGameEndScores(RoomType roomType) => roomType switch
    {
        RoomType.Classic or RoomType.Vip => GameEndScores?[0],
        RoomType.Solo => GameEndScores?[3],
        RoomType.Tamble or RoomType.Practice or RoomType.TreasureHunt => null
    };

    public int[]? GetMaxGameEndScores(GameType gameType, RoomType roomType) => (gameType, roomType) switch
    {
        (GameType.Quellin, RoomType.Classic or RoomType.Vip) => GameEndScores?[1],
        (GameType.Tamble, RoomType.Tamble) => GameEndScores?[2],
        (GameType.Quellin, RoomType.Solo) => GameEndScores?[4],
        (GameType.Tamble, RoomType.Solo) => GameEndScores?[5],
        _ => null
    };

    public int? GetDefaultMinGameEndScore(GameType gameType, RoomType roomType) => (gameType, roomType) switch
    {
        (GameType.Quellin, RoomType.Solo) => DefaultGameEnds?[0],
        (GameType.Quellin, RoomType.Vip) => DefaultGameEnds?[3],
        _ => null
    };

    public int? GetDefaultMaxGameEndScore(GameType gameType, RoomType roomType) => (gameType, roomType) switch
    {
        (GameType.Quellin, RoomType.Solo) => DefaultGameEnds?[1],
        (GameType.Tamble, RoomType.Solo) => DefaultGameEnds?[2],
        (GameType.Quellin, RoomType.Vip) => DefaultGameEnds?[4],
        (GameType.Tamble, RoomType.Tamble) => DefaultGameEnds?[5],
        _ => null
    };

    /// <summary>The last room whose bet the player can pay twice, else the cheapest; 0 when there is none.</summary>
    public int GetDefaultRoomId(long coinAmount)
    {
        var open = rooms?.FindAll(room => !room.IsSoloVipTamble) ?? [];
        var room = open.FindLast(room => coinAmount >= 2L * room.betAmount) ?? open.MinBy(room => room.betAmount);
        return room?.roomID ?? 0;
    }

    /// <summary>The level opens a room that was locked until now.</summary>
    public bool isRoomUnlocked(long level) => lockedRooms.RemoveAll(room => room.minEntryLevel <= level) > 0;

    public void Reset()
    {
        rooms = null;
        GameEndScores = null;
        TotalUserCount = 0;
        createTableSettings.Clear();
    }

    static string Players(int count) =>
        $"{TextUtil.GetFormattedChipString(count, showMillions: false)} {(count == 1 ? "Player" : "Players")}";

    Room? First(RoomType type) => rooms?.Find(room => room.roomType == type);
}
