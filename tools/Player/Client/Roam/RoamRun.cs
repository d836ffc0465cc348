using System.Text.Json;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// Two players press anything for some minutes of game time, while the server and their connections fail now and then. Every few minutes
/// the failures stop. Then both must be able to return to the lobby, and it must show the same values as the server. Now and then the run also
/// compares used screens with new ones (<see cref="UsedScreens"/>), and lets things happen while a screen is open (<see cref="Crossing"/>).
/// </summary>
sealed class RoamRun(World world, Options options)
{
    const double Period = 300, BetweenActions = 0.4, BetweenEvents = 25, Quiet = 12, LastEvent = 200; // seconds
    const int MostFindings = 20, LongestLine = 1500;
    const int PeriodsBetweenChecks = 10, UsedScreensToCompare = 6, CrossingsToPlay = 12;

    readonly Random dice = new(options.Seed);
    readonly int minutes = options.Number("minutes", 600);
    int errors, stuck, mismatches, comparisons, periods;

    sealed record Report(int Seed, int Minutes, int Errors, int Stuck, int Mismatches, int Presses, int Screens);

    static IEnumerable<string> AllScreens => typeof(QuellinContext).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(Popup)) || type.IsSubclassOf(typeof(Panel))))
        .Select(type => type.Name)
        .Concat([QuellinScenes.IntroScene, QuellinScenes.LobbyScene, QuellinScenes.GameScene])
        .Concat([QuellinScenes.PracticeScene, QuellinScenes.TutorialScene, QuellinScenes.TreasureHuntScene]);

    bool HasFound => errors + stuck + mismatches > 0;

    public static async Task<bool> Run(Options options)
    {
        await using var world = await World.Open(server => server with { Seed = options.Seed, Speed = 1 });
        return await new RoamRun(world, options).Run();
    }

    async Task<bool> Run()
    {
        Roamer[] roamers = [new(world, world.Join(isNew: true), new(dice.Next())), new(world, world.Join(hasFacebook: true), new(dice.Next()))];
        var events = new RandomEvents(world, new(dice.Next()));
        foreach (var roamer in roamers) roamer.Client.AllowErrors(IsExpected);
        for (double end = world.Now + 60 * minutes; world.Now < end && errors + stuck + mismatches < MostFindings;)
        {
            await Roam(roamers, events);
            events.Stop();
            await world.Run(Quiet);
            foreach (var roamer in roamers) await BringHome(roamer);
            if (++periods % PeriodsBetweenChecks == 0 || world.Now >= end) await CheckScreens(roamers);
            foreach (var roamer in roamers) ReadErrors(roamer);
            ReadServerErrors();
        }
        var seen = roamers.SelectMany(roamer => roamer.Screens).ToHashSet();
        Console.WriteLine($"never seen: {string.Join(", ", AllScreens.Except(seen).Order())}");
        Console.WriteLine($"lobby and server compared {comparisons} times");
        var report = new Report(options.Seed, minutes, errors, stuck, mismatches, roamers.Sum(roamer => roamer.Presses), seen.Count);
        Console.WriteLine(JsonSerializer.Serialize(report, JsonSerializerOptions.Web));
        return !HasFound;
    }

    async Task Roam(Roamer[] roamers, RandomEvents events)
    {
        double nextEvent = world.Now + BetweenEvents;
        for (double end = world.Now + Period; world.Now < end; await world.Run(BetweenActions))
        {
            foreach (var roamer in roamers) roamer.Act();
            if (world.Now < nextEvent) continue;
            nextEvent = world.Now + dice.NextDouble() * 2 * BetweenEvents;
            var victim = roamers[dice.Next(roamers.Length)];
            if (dice.Next(30) == 0) victim.Restart(saves: dice.Next(2) == 0);
            else if (victim.Client.UserId > 0) victim.Note($"the server: {events.Trigger(victim.Client.UserId)}");
        }
    }

    async Task BringHome(Roamer roamer)
    {
        if (!await roamer.GoHome())
        {
            stuck++;
            Print(roamer, $"stuck in {roamer.Client.Scene}: {string.Join(" | ", roamer.Client.Texts.Take(40))}", roamer.History);
            roamer.Restart(saves: true);
            return;
        }
        await world.Run(Quiet);
        if (!roamer.Client.IsAtRest) return; // something has opened in the meantime
        comparisons++;
        foreach (string difference in await roamer.Client.CompareWithServer()) ReportMismatch(roamer, difference, roamer.History);
        foreach (string leak in await roamer.FindLeaks()) ReportMismatch(roamer, leak); // loads the lobby again, so more news may arrive
    }

    // This starts the games again, so it must be rare: FindLeaks only sees what grows for a long time.
    async Task CheckScreens(Roamer[] roamers)
    {
        await world.StopServer(); // it forgets the failures that haven't happened yet
        await world.StartServer();
        await world.Run(LastEvent); // a treasure hunt may be about to end
        foreach (var (roamer, friend) in roamers.Zip(roamers.Reverse()))
        {
            var differences = await UsedScreens.Compare(roamer.Client, dice, UsedScreensToCompare, options.Text("pictures"));
            foreach (string difference in differences) ReportMismatch(roamer, difference);
            var crossing = new Crossing(world, roamer.Client, friend.Client, dice);
            for (int i = 0; i < CrossingsToPlay; i++)
                if (await crossing.Play() is { Length: > 0 } fault) ReportMismatch(roamer, fault);
        }
    }

    void ReportMismatch(Roamer roamer, string finding, string history = "")
    {
        mismatches++;
        Print(roamer, finding, history);
    }

    void ReadErrors(Roamer roamer)
    {
        var lines = roamer.Client.Errors.Select(line => line[..Math.Min(line.Length, LongestLine)]).ToList();
        errors += lines.Count;
        if (lines.Count > 0) Print(roamer, string.Join("\n    ", lines), roamer.History);
        roamer.Client.ForgetErrors();
    }

    void ReadServerErrors()
    {
        errors += world.ServerErrors.Count;
        foreach (string error in world.ServerErrors) Console.WriteLine($"FOUND in the server's log: {error}");
        world.ForgetServerErrors();
    }

    void Print(Roamer roamer, string finding, string history)
    {
        Console.WriteLine($"FOUND by {roamer.Client.UserId} at {roamer.Client.Time:0}: {finding}");
        Console.WriteLine(history);
        new Camera(roamer.Client, options.Text("pictures")).SaveFinding($"{roamer.Client.UserId}-{roamer.Client.Time:0}");
    }

    // Errors that the random events cause: closed connections, failed calls and the commands that needed them.
    static bool IsExpected(string line) => Trouble.IsOfConnection(line)
        || line.Contains("timed out") || line.Contains("timeouted") || line.Contains("RequestID") || line.Contains("ServiceUtilsLog")
        || line.Contains("BillingLibrary");
}
