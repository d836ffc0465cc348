using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>A room of the lobby and the terms of its tables.</summary>
/// <param name="Bet">The lowest bet. Players need as many chips to enter.</param>
/// <param name="MinLimit">A team loses the game at this number of points; 0 for no such limit.</param>
/// <param name="Share">The prize, as a multiple of the bet.</param>
sealed record Room(int Id, RoomType Type, GameType Game, int Bet, int MaxBet, int Level, int MinLimit, int MaxLimit, int Share = 2)
{
    /// <summary>In the order of the lobby. The client adds the practice room itself.</summary>
    public static readonly IReadOnlyList<Room> All =
    [
        Classic(1, 500), Classic(2, 2_500), Classic(3, 10_000), Classic(4, 50_000), Classic(5, 250_000),
        new(6, RoomType.Solo, GameType.Quellin, 1_000, 100_000, 1, -21, 21, Share: 4),
        new(7, RoomType.Vip, GameType.Quellin, 2_500, 1_000_000, 5, -7, 7),
        new(15, RoomType.Tamble, GameType.Tamble, 500, 100_000, 1, 0, 7),
    ];

    const int ExperiencedLevel = 10;

    public static readonly Room Practice = new(1000, RoomType.Practice, GameType.Quellin, 0, 0, 1, -7, 7);

    /// <summary>The room of the treasure hunt. It isn't listed in the lobby.</summary>
    public static readonly Room TreasureHunt = new(16, RoomType.TreasureHunt, GameType.Quellin, 0, 0, 1, 0, 0);

    public bool HasTeams => Type is not RoomType.Solo;
    public bool HasSolo => Type is RoomType.Solo or RoomType.Tamble;

    public static Room? Find(int id) => All.FirstOrDefault(room => room.Id == id);

    /// <summary>
    /// The room for the "play now" button. It is the one that the lobby proposes: its bet is at most a quarter of a new player's chips, or
    /// half of those of others.
    /// </summary>
    public static Room For(GameType game, long chips, int level)
    {
        if (game is GameType.Tamble) return All.First(room => room.Type is RoomType.Tamble);
        var classic = All.Where(room => room.Type is RoomType.Classic);
        long highest = chips / (level < ExperiencedLevel ? 4 : 2);
        return classic.LastOrDefault(room => room.Bet <= highest) ?? classic.MinBy(room => room.Bet)!;
    }

    /// <summary>Whether the player can play here for this bet.</summary>
    public Refusal Refuses(Account account, long bet, bool isSolo) =>
        account.IsBanned(isSolo ? BanType.solo : BanType.partnership) ? isSolo ? Refusal.BannedFromSolo : Refusal.BannedFromPartnership
        : account.Level < Level ? Refusal.LevelTooLow
        : account.Balance < bet ? Refusal.TooFewChips
        : Refusal.None;

    static Room Classic(int id, int bet) => new(id, RoomType.Classic, GameType.Quellin, bet, bet, 1, -7, 7);
}
