/*
 * Describes a room of the lobby: what it takes to enter, its bets and its limits. Rooms come from
 * the server in a LobbyUpdateResponse, except for the two fixed ones below, which are single
 * shared objects, so a change to one is seen by all its users.
 */
namespace Quellin.Protocol;

[MessagePackObject]
public sealed class Room
{
    static readonly string[] names =
    [
        "CLASSIC", "CLASSIC", "CLASSIC", "CLASSIC", "CLASSIC", "SOLO", "VIP",
        "CLASSIC", "CLASSIC", "CLASSIC", "CLASSIC", "CLASSIC", "SOLO", "VIP", "TAMBLE"
    ];

    public static Room Practice { get; } = new() { roomID = 1000, roomType = RoomType.Practice, gameType = GameType.Quellin };
    public static Room TreasureHunt { get; } = new() { roomID = 16, roomType = RoomType.TreasureHunt };

    [Key(0)] public int roomID { get; set; }
    [Key(1)] public int userCount { get; set; }
    [Key(2)] public RoomType roomType { get; set; }

    /// <summary>The chips that a player needs to enter. Below: the level.</summary>
    [Key(3)] public int minEntryAmount { get; set; }
    [Key(4)] public int minEntryLevel { get; set; }

    /// <summary>The bet, which is also the smallest one for private tables.</summary>
    [Key(5)] public int betAmount { get; set; }

    [Key(6)] public GameType gameType { get; set; }
    [Key(7)] public int maxBetAmount { get; set; }
    [Key(8)] public int minEndLimit { get; set; }
    [Key(9)] public int maxEndLimit { get; set; }
    [Key(10)] public int prizeAmount { get; set; }

    [IgnoreMember] public bool IsVip => roomType == RoomType.Vip;
    [IgnoreMember] public bool IsSolo => roomType == RoomType.Solo;
    [IgnoreMember] public bool IsTamble => roomType == RoomType.Tamble;
    [IgnoreMember] public bool IsSoloVipTamble => IsSolo || IsVip || IsTamble;
    [IgnoreMember] public bool IsPractice => roomType == RoomType.Practice;

    /// <summary>
    /// Ids count from 1 and the array from 0: room 6 reads names[5], "SOLO". The id alone decides,
    /// not roomType, so TreasureHunt (16) and Practice (1000) lie beyond the 15 names and give "-".
    /// </summary>
    [IgnoreMember] public string Name => roomID > 0 && roomID <= names.Length ? names[roomID - 1] : "-";
}
