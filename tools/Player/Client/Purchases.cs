using System.Text.Json;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// Makes purchases in the real game while the player, the server or a call fails at any step. Every paid order must be credited exactly once.
/// </summary>
sealed class Purchases
{
    const int Chips = 10_000, Cash = 50; // of the smallest packages

    const int LongestDelay = 900; // milliseconds
    const double LongestPause = 2.5, RetryTime = 70; // seconds

    static readonly string[] calls = ["screen", "store_buy", "verify_android_payment", "store_consume", "store_pending"];
    static readonly string[] faults = ["none", "lost", "garbage", "fail 500", "says {}"];

    readonly Random dice;
    readonly World world;
    readonly Client player;
    readonly Dictionary<string, string> paid = []; // product by order id

    Purchases(int seed, World world)
    {
        dice = new(seed);
        this.world = world;
        player = world.Join();
        player.AllowErrors();
        Watch();
    }

    public static async Task<bool> Run(int seed, int count)
    {
        Report report;
        await using (var world = await World.Open(options => options with { Seed = seed })) report = await new Purchases(seed, world).Play(count);
        Console.WriteLine(JsonSerializer.Serialize(report));
        return report is { lost: 0, twice: 0 };
    }

    async Task<Report> Play(int count)
    {
        await player.EnterLobby();
        var before = Balance();
        for (int i = 0; i < count; i++) await Buy();
        await SignInAgain();
        var after = Balance();
        long[] credited = [(after.Chips - before.Chips) / Chips, (after.Cash - before.Cash) / Cash];
        long[] missing = [Count("coins_1") - credited[0], Count("cash_1") - credited[1]];
        return new(paid.Count, credited.Sum(), missing.Sum(number => Math.Max(0, number)), missing.Sum(number => Math.Max(0, -number)));
    }

    (long Chips, long Cash) Balance() => player.Get<UserModel>().user is var user ? (user.chips, user.Cash) : default;

    int Count(string product) => paid.Values.Count(name => name == product);

    // The store reports a paid order to the game, and again after each sign-in until the game has consumed it.
    void Watch() => player.Get<IBillingPlugin>().Message += (handler, message) =>
    {
        if (handler == "NativeCallPurchaseSuccess" && StringHelper.ToObjectsFromStringRepresentation(message) is [{ } id, { } product, ..]) paid[id] = product;
    };

    async Task Buy()
    {
        await player.EnterLobby();
        await world.Run(1); // until the prices of the store have arrived
        int trouble = dice.Next(10);
        string call = dice.GetItems(calls, 1)[0];
        if (trouble is > 1 and < 5) world.Server.Do($"http {call} {dice.GetItems(faults, 1)[0]}");
        else if (trouble >= 5) world.Server.Do($"http {call} slow {dice.Next(LongestDelay)}"); // so that something can happen between two steps

        string product = dice.Next(2) == 0 ? "coins_1" : "cash_1";
        player.Get<StartPurchaseProductSignal>().Dispatch(new(player.Get<UserModel>().user, product, PurchaseCategory.Lobby, PurchaseType.ShopButton));
        await world.Until(() => player.TryPress("Buy"), seconds: 3);
        await world.Run(dice.NextDouble() * LongestPause);
        if (trouble is 5 or 6) Restart(saves: false);
        else if (trouble is 7 or 8)
        {
            await world.StopServer(saves: false);
            await world.StartServer();
        }
        else if (trouble == 9) player.Get<IBillingPlugin>().RetryPurchases();
        await world.Run(dice.NextDouble() * LongestPause);
    }

    async Task SignInAgain()
    {
        for (int i = 0; i <= calls.Length; i++) // some calls may still fail
        {
            Restart(saves: true);
            await player.EnterLobby();
            await world.Run(RetryTime);
        }
    }

    void Restart(bool saves)
    {
        player.Restart(saves);
        Watch();
    }

    sealed record Report(int paid, long credited, long lost, long twice);
}
