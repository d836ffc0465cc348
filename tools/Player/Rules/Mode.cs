using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>A game mode.</summary>
/// <param name="Room">The room with such tables, or 0 for practice, which has no room.</param>
sealed record Mode(string Name, int Room, GameType Game, bool IsSolo, params (int Amount, RankRule Rule)[] Bids)
{
    const int Bet = 2_500;

    static readonly (int, RankRule)[] Partners = Ladder(3, 7, RankRule.UPTOWN, RankRule.DOWNTOWN, RankRule.NOTRUMP);

    public static readonly IReadOnlyList<Mode> All =
    [
        new("main", 7, GameType.Quellin, false, Partners),
        new("solo", 6, GameType.Quellin, true, Ladder(1, 12, RankRule.TRUMP_SOLO, RankRule.NOTRUMP)),
        new("plain", 15, GameType.Tamble, false),
        new("plain-solo", 15, GameType.Tamble, true),
        new("practice", 0, GameType.Quellin, false, Partners),
    ];

    public int Sides => IsSolo ? 4 : 2;
    public bool HasBids => Bids.Length > 0;
    public bool IsPractice => Room == 0;
    public int HandSize => HasBids ? 12 : 13;

    public bool HasCard(int card) => card >= 1 && card <= (HasBids ? 54 : 52);

    /// <summary>The requests that open a new table and seat the player there.</summary>
    public Request[] RequestsForTable => IsPractice
        ? [new JoinPracticeRoomRequest()]
        : [new JoinRoomRequest(Room), new CreateTableRequest { betAmount = Bet, gameType = Game, isPrivate = 1, isSolo = IsSolo ? 1 : 0 }];

    /// <summary>The rank of a bid among all bids, or -1 if there is no such bid.</summary>
    public int PlaceOf(int amount, int rankRule) => Array.IndexOf(Bids, (amount, (RankRule)rankRule));

    /// <summary>The points of a side for a round.</summary>
    public int Points(int books, bool hasBid, RoundResult sheet)
    {
        int tricks = IsSolo ? books : books - 6;
        if (!HasBids) return Math.Max(0, tricks);
        if (!hasBid) return 0;
        return (tricks >= sheet.bidAmount ? tricks : -sheet.bidAmount) * (sheet.trump == 0 ? 2 : 1);
    }

    /// <summary>All bids, the lowest first.</summary>
    static (int, RankRule)[] Ladder(int lowest, int highest, params RankRule[] rules) =>
        [.. from amount in Enumerable.Range(lowest, highest - lowest + 1) from rule in rules select (amount, rule)];
}
