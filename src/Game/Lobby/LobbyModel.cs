using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>
/// The rooms, the player's access to them, and his settings for private tables. The login fills it, and updates refresh it.
/// </summary>
public sealed class LobbyModel
{
    readonly Dictionary<(GameType, RoomType), CreateTableSettings?> createTableSettings = [];

    /// <summary>Null before the login.</summary>
    public List<Room>? rooms { get; private set; }

    public List<Room> lockedRooms { get; } = [];

    /// <summary>The room of the treasure hunt. Each hunt sets its own game type.</summary>
    public Room TreasureHunt { get; } = new() { roomID = Room.TreasureHunt.roomID, roomType = RoomType.TreasureHunt };

    public int TotalUserCount { get; set; }
    public int TotalClassicRoomPlayerCount { get; private set; }
    public int TreasureHuntPlayerCount { get; set; }
    public int[][]? GameEndScores { get; set; }
    public int[]? DefaultGameEnds { get; set; }
    public bool IsPracticeEnabled { get; set; }

    /// <summary>Ids of the rooms that the server has closed for this player.</summary>
    public int[]? ForbiddenRooms { get; set; }

    /// <summary>The carousel's scroll position when the player left it, from 0 to 1. The lobby opens there again.</summary>
    public float CarouselPlace { get; set; }

    /// <summary>The classic room that the player has chosen. It is remembered until the program ends.</summary>
    public int? ChosenStake { get; set; }

    /// <summary>The position of the bet slider for private tables, from 0 to 1. It is remembered until the program ends.</summary>
    public float BetPosition { get; set; } = 0.5f;

    /// <summary>Applies the response to the socket login.</summary>
    public void Load(LoginResponse login, int level)
    {
        var all = login.rooms ?? [];
        if (login.IsPracticeEnabled) all.Insert(0, Room.Practice);
        SetRooms(all, level);
        TotalUserCount = login.totalUserCount;
        IsPracticeEnabled = login.IsPracticeEnabled;
        ForbiddenRooms = login.ForbiddenRooms;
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

    /// <summary>
    /// The practice room and the room of the treasure hunt are never in the server's list, but exist as soon as there is one.
    /// </summary>
    public Room? GetRoom(int roomId)
    {
        if (rooms == null) return null;
        if (roomId == Room.Practice.roomID) return Room.Practice;
        return roomId == TreasureHunt.roomID ? TreasureHunt : rooms.Find(room => room.roomID == roomId);
    }

    public bool CanJoinRoom(User user, int roomId) =>
        GetRoom(roomId) is { } room && user.level >= room.minEntryLevel && user.chips >= room.minEntryAmount;

    /// <summary>The level that the player needs for rooms of this type, or -1 if they are open to him.</summary>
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

    /// <summary>The player's last settings for a private table of this kind.</summary>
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

    /// <summary>The last room whose bet the player can pay twice, or else the cheapest one; 0 if there are no rooms.</summary>
    public int GetDefaultRoomId(long coinAmount)
    {
        var open = rooms?.FindAll(room => !room.IsSoloVipTamble) ?? [];
        var room = open.FindLast(room => coinAmount >= 2L * room.betAmount) ?? open.MinBy(room => room.betAmount);
        return room?.roomID ?? 0;
    }

    /// <summary>True if this level unlocks a room.</summary>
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
