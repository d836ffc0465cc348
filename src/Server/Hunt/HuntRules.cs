using Quellin.Protocol;
using static Quellin.Protocol.JoinTreasureHuntResponse;

namespace Quellin.Server;

/// <summary>A small chest beside a step.</summary>
sealed record HuntChest(int Step, BigPrizePrint Prize);

/// <summary>What an event of the treasure hunt is like. There are two kinds, in turn.</summary>
/// <param name="Lower">The end of a game, as in <see cref="Terms"/>: so close that each is over after one round.</param>
sealed record HuntRules(GameType Game, int Lower, int Upper, int Level, int Steps, int Fee, BigPrizePrint GrandPrize,
    params HuntChest[] Chests)
{
    public const int Lives = 3, MostRefills = 2;

    const int Cats = 2, Chips = 3, Lagoon = 6, Midnight = 7, Bordeaux = 8, Plum = 9, Olive = 10, Terracotta = 11, Graphite = 12,
        RemainingCards = 19;

    static readonly HuntRules InTeams = new(GameType.Quellin, -3, 3, Level: 1, Steps: 10, Fee: 5_000,
        Prize(100_000, 100, (Chips, 30), (RemainingCards, 7), (Lagoon, 14), (Plum, 14), (Graphite, 14)),
        new(3, Prize(2_000)), new(7, Prize(5_000, 10, (Cats, 3), (Plum, 3))), new(9, Prize(10_000, 0, (RemainingCards, 3))));

    static readonly HuntRules Alone = new(GameType.TambleSolo, 0, 1, Level: 3, Steps: 5, Fee: 5_000,
        Prize(100_000),
        new HuntChest(3, Prize(3_000, 0, (Midnight, 1), (Bordeaux, 1), (Olive, 1), (Terracotta, 1), (Graphite, 1))));

    public static readonly IReadOnlyList<string> Lines =
    [
        "Pay the fee once, then win a game on every step.",
        "Each lost game costs one of your three hearts. When all are gone, your run ends, unless you buy more (at most twice).",
        "Reach a chest in time to keep what's inside.",
        "Win the last step to open the grand treasure.",
    ];

    /// <summary>What is offered to a player without a life, in the order of <see cref="BuyLivesRequest"/>.</summary>
    public static readonly TreasureHuntGameEndStateResponse.LifePackage[] Packages =
    [
        new() { Id = 1, Price = 4_000, Currency = Currency.Coins, NumLives = 1 },
        new() { Id = 2, Price = 40, Currency = Currency.Cash, NumLives = Lives },
    ];

    public static HuntRules Of(int eventId) => eventId % 2 == 1 ? InTeams : Alone;

    public Terms Terms => new(Game is GameType.Quellin ? Mode.Main : Mode.PlainSolo, Bet: 0, Lower, Upper, IsMute: true);

    public HuntChest? ChestAt(int step) => Array.Find(Chests, chest => chest.Step == step);

    /// <returns>0 if there is no chest after this step.</returns>
    public int NextChest(int step) => Chests.FirstOrDefault(chest => chest.Step > step)?.Step ?? 0;

    static BigPrizePrint Prize(long coins, int cash = 0, params (int Id, int Days)[] items) => new()
    {
        Coins = coins,
        Cash = cash,
        CashItemPrizes = Array.ConvertAll(items, item => new CashItemPrize { Id = item.Id, Days = item.Days }),
    };
}
