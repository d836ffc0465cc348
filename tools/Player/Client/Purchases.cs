using System.Text.Json;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>Buys with the real game while the player, the server or a call breaks at any step. Whatever was paid must come, and come once.</summary>
sealed class Purchases
{
    // Of the smallest packages.
    const int Chips = 10_000, Cash = 50;

    const int Slowest = 900; // milliseconds
    const double Longest = 2.5, RetryTime = 70; // seconds

    static readonly string[] calls = ["screen", "store_buy", "verify_android_payment", "store_consume", "store_pending"];
    static readonly string[] faults = ["none", "lost", "garbage", "fail 500", "says {}"];

    readonly Random dice;
    readonly World world;
    readonly Client player;
    readonly Dictionary<string, string> paid = []; // products by the ids of their orders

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

    // The store hands an order to the game when it is paid, and again after each sign-in until the game has used it up.
    void Watch() => player.Get<IBillingPlugin>().Message += (handler, message) =>
    {
        if (handler == "NativeCallPurchaseSuccess" && StringHelper.ToObjectsFromStringRepresentation(message) is [{ } id, { } product, ..]) paid[id] = product;
    };

    async Task Buy()
    {
        await player.EnterLobby();
        await world.Run(1); // the store's prices come
        int trouble = dice.Next(10);
        string call = dice.GetItems(calls, 1)[0];
        if (trouble is > 1 and < 5) world.Server.Do($"http {call} {dice.GetItems(faults, 1)[0]}");
        else if (trouble >= 5) world.Server.Do($"http {call} slow {dice.Next(Slowest)}"); // so that there is a time between two steps

        string product = dice.Next(2) == 0 ? "coins_1" : "cash_1";
        player.Get<StartPurchaseProductSignal>().Dispatch(new(player.Get<UserModel>().user, product, PurchaseCategory.Lobby, PurchaseType.ShopButton));
        await world.Until(() => player.TryPress("Buy"), seconds: 3);
        await world.Run(dice.NextDouble() * Longest);
        if (trouble is 5 or 6) Restart(saves: false);
        else if (trouble is 7 or 8)
        {
            await world.StopServer(saves: false);
            await world.StartServer();
        }
        else if (trouble == 9) player.Get<IBillingPlugin>().RetryPurchases(); // comes in between
        await world.Run(dice.NextDouble() * Longest);
    }

    async Task SignInAgain()
    {
        for (int i = 0; i <= calls.Length; i++) // some may still meet a fault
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
