using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The computer players. To the others at a table they look like people.</summary>
static class Computer
{
    const int FirstId = -2, Faces = 16, LevelStep = 7, Levels = 45, GamesInHand = 20;
    const int LeastLevel = 5; // the VIP room admits nobody below

    /// <summary>Their accounts for the leaderboards. At each table they have different chips.</summary>
    public static IReadOnlyList<Account> All { get; } =
    [
        .. new[]
        {
            "Ada", "Bruno", "Carla", "Dimitri", "Elif", "Farid", "Greta", "Hugo", "Ines", "Jutta", "Kaia", "Luis",
            "Maren", "Nils", "Olga", "Pablo", "Ruth", "Samir", "Tessa", "Umar", "Vera", "Willem", "Yara", "Zeno",
        }.Select((name, index) => Make(FirstId - index, name, LeastLevel + index * LevelStep % Levels, 3_000 + 1_700 * (index * LevelStep % Levels)))
    ];

    /// <summary>The picture of an account. The game gives people one of the first ten, by the last digit of their id.</summary>
    public static long FaceOf(long id) => id < 0 ? (FirstId - id) % Faces : id % 10;

    /// <summary>Chooses a computer player who looks different from everybody at the table and can pay its bet for some games.</summary>
    /// <param name="elsewhere">Ids of computer players at other tables, so that none is seen twice in the lobby.</param>
    public static Account Choose(Random random, long bet, IEnumerable<Account> present, IEnumerable<long> elsewhere)
    {
        var faces = present.Select(account => FaceOf(account.Id)).ToHashSet();
        var strangers = All.Where(account => !faces.Contains(FaceOf(account.Id))).ToArray();
        var free = strangers.ExceptBy(elsewhere, account => account.Id).ToArray();
        if (free.Length == 0) free = strangers;
        return ForBet(free[random.Next(free.Length)], bet);
    }

    /// <summary>The same computer player with chips for a table of that bet.</summary>
    public static Account ForBet(Account computer, long bet) =>
        Make(computer.Id, computer.FirstName, computer.Level, computer.Chips + GamesInHand * bet);

    static Account Make(long id, string name, int level, long chips)
    {
        var account = new Account { Id = id, FirstName = name, Chips = chips, Platform = LoginPlatform.GUEST };
        account.SetLevel(level);
        return account;
    }
}
