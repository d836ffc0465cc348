using System.Text.Json;
using Quellin.Framework;
using Quellin.Game;

namespace Quellin.Player;

/// <summary>
/// Two players try everything for so many minutes of game time, while the server and the lines fail now and then. Every few minutes all is
/// quiet again: then both have to find back to the lobby, and it must show what the server knows.
/// </summary>
static class RoamRun
{
    const double Period = 300, BetweenDeeds = 0.4, BetweenTroubles = 25, Quiet = 12; // seconds
    const int MostFindings = 20;

    sealed record Report(int Seed, int Minutes, int Errors, int Stuck, int Mismatches, int Presses, int Screens);

    public static async Task<bool> Run(Options options)
    {
        int minutes = options.Number("minutes", 600);
        var dice = new Random(options.Seed);
        await using var world = await World.Open(server => server with { Seed = options.Seed, Speed = 1 });
        Roamer[] roamers = [new(world, world.Join(isNew: true), new(dice.Next())), new(world, world.Join(hasFacebook: true), new(dice.Next()))];
        var mischief = new Mischief(world.Server, new(dice.Next()));
        var (errors, stuck, mismatches) = (0, 0, 0);
        double end = world.Now + 60 * minutes;
        foreach (var roamer in roamers) roamer.Client.AllowErrors(IsOfTrouble);
        while (world.Now < end && errors + stuck + mismatches < MostFindings)
        {
            await Roam(world, roamers, mischief, dice);
            mischief.Calm();
            await world.Run(Quiet);
            foreach (var roamer in roamers)
            {
                if (!await roamer.GoHome())
                {
                    stuck++;
                    Tell(options, roamer, $"stuck in {roamer.Client.Scene}: {string.Join(" | ", roamer.Client.Texts.Take(40))}");
                    roamer.Restart(saves: true);
                    continue;
                }
                await world.Run(Quiet);
                if (!roamer.Client.ReachesLobby()) continue; // something has come up again
                foreach (string difference in roamer.Compare().Concat(await roamer.FindLeaks()))
                {
                    mismatches++;
                    Tell(options, roamer, difference);
                }
            }
            foreach (var roamer in roamers)
            {
                var found = roamer.Client.Errors.ToList();
                errors += found.Count;
                if (found.Count > 0) Tell(options, roamer, string.Join("\n    ", found.Select(line => line.Length > 1500 ? line[..1500] : line)));
                roamer.Client.ForgetErrors();
            }
        }
        var seen = roamers.SelectMany(roamer => roamer.Screens).ToHashSet();
        Console.WriteLine($"never seen: {string.Join(", ", AllScreens.Except(seen).Order())}");
        Console.WriteLine(JsonSerializer.Serialize(new Report(options.Seed, minutes, errors, stuck, mismatches, roamers.Sum(roamer => roamer.Presses), seen.Count),
            JsonSerializerOptions.Web));
        return errors + stuck + mismatches == 0;
    }

    static async Task Roam(World world, Roamer[] roamers, Mischief mischief, Random dice)
    {
        double nextTrouble = world.Now + BetweenTroubles;
        for (double end = world.Now + Period; world.Now < end; await world.Run(BetweenDeeds))
        {
            foreach (var roamer in roamers) roamer.Act();
            if (world.Now < nextTrouble) continue;
            nextTrouble = world.Now + dice.NextDouble() * 2 * BetweenTroubles;
            var victim = roamers[dice.Next(roamers.Length)];
            if (dice.Next(30) == 0) victim.Restart(saves: dice.Next(2) == 0);
            else if (victim.Client.UserId > 0) victim.Note($"the server: {mischief.Happen(victim.Client.UserId)}");
        }
    }

    // What the log says of a line that was cut, or of a call that failed on purpose.
    static bool IsOfTrouble(string line) => Trouble.IsOfLine(line) || line.Contains("timed out") || line.Contains("RequestID") || line.Contains("ServiceUtilsLog")
        || line.Contains("timeouted") || line.EndsWith("Command"); // a command that has said itself that it failed

    static IEnumerable<string> AllScreens => typeof(QuellinContext).Assembly.GetTypes()
        .Where(type => !type.IsAbstract && (type.IsSubclassOf(typeof(Popup)) || type.IsSubclassOf(typeof(Panel)))).Select(type => type.Name)
        .Concat([QuellinScenes.IntroScene, QuellinScenes.LobbyScene, QuellinScenes.GameScene, QuellinScenes.PracticeScene, QuellinScenes.TutorialScene, QuellinScenes.TreasureHuntScene]);

    static void Tell(Options options, Roamer roamer, string finding)
    {
        Console.WriteLine($"FOUND by {roamer.Client.UserId} at {roamer.Client.Time:0}: {finding}");
        foreach (string deed in roamer.LastDeeds) Console.WriteLine($"    {deed}");
        new Camera(roamer.Client, options.Text("pictures")).Witness($"{roamer.Client.UserId}-{roamer.Client.Time:0}");
    }
}
