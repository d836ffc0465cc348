using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>Attacks the server while another player plays there.</summary>
static partial class Hostile
{
    const string Closed = "closed", Ignored = "ignored", Replaced = "replaced", Forbidden = "refused: 403";

    static readonly (string Name, string Expected, Func<TargetServer, Task<string>> Try)[] Cases =
    [
        ("not MessagePack", Closed, target => Say(target, "GET / HTTP/1.1\r\n\r\n"u8.ToArray())),
        ("array of 4 billion", Closed, target => Say(target, [0xDD, 0xFF, 0xFF, 0xFF, 0xFF])),
        ("text of 2 GB", Closed, target => Say(target, [0x92, 0x1C, 0xDB, 0x7F, 0xFF, 0xFF, 0xFF])),
        ("10,000 levels deep", Closed, target => Say(target, [.. Enumerable.Repeat<byte>(0x91, 10_000)])),
        ("half a message for ever", Closed, target => Say(target, [0x93, 0x0E], isSignedIn: false)),
        ("never reading", Closed, NeverRead),
        ("wrong secret", "refused: 5", async target => await SignIn(await target.SignIn(Stranger) with { Secret = new('0', 32) })),
        ("another user's id", "refused: 5", async target => await SignIn(await target.SignIn(Stranger) with { User = (await target.SignIn("victim")).User })),
        ("request before login", Closed, target => Say(target, [0x92, 3, 1], isSignedIn: false)),
        ("wrong turn", Ignored, PlayOutOfTurn),
        ("foreign card", Replaced, target => Choose(target, ServerGameState.PLAY, game => new ThrowCardRequest(CardOfOthers(game), game.turnNumber))),
        ("bid 99", Replaced, target => Choose(target, ServerGameState.MAKE_BID, _ => new MakeBidRequest(1, (int)RankRule.UPTOWN, 99))),
        ("seat -5", Replaced, TakeSeat),
        ("bet above the balance", "refused: 1", Overbet),
        ("time a day old", Forbidden, target => Call(target.Sign(Stranger, TimeProvider.System.GetUtcNow().AddDays(-1)))),
        ("wrong key", Forbidden, target => Call(target.Sign(Stranger, TimeProvider.System.GetUtcNow()).Replace("key=", "key=0"))),
    ];

    public static async Task<bool> Run(Options options)
    {
        int failures = 0;
        bool isOver = false;
        var time = Stopwatch.StartNew();
        await using var target = await TargetServer.Open(options);
        using var bystander = new Party(target, Mode.All[0], options, 1);
        await bystander.Gather();
        var game = bystander.Play(player => isOver && player.Games > 0);
        foreach (var (name, expected, attempt) in Cases)
        {
            var (since, outcome) = (time.Elapsed, "");
            try { outcome = await attempt(target); }
            catch (RuleException error) { outcome = error.Message; }
            if (outcome != expected) failures++;
            Console.WriteLine($"{(outcome == expected ? "ok    " : "FAILED")}  {name}: {outcome} after {(time.Elapsed - since).TotalSeconds:0.0} s");
        }
        isOver = true;
        await game;
        var report = new Report(target, [bystander], time.Elapsed);
        Console.WriteLine($"hostile {Cases.Length} failures {failures}, meanwhile {report}");
        return failures == 0 && report.IsGood;
    }
}
