using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>What no honest client does, while somebody else plays on the same server.</summary>
static partial class Hostile
{
    const string Closed = "closed", Ignored = "ignored", Replaced = "replaced", Forbidden = "refused: 403";

    static readonly (string Name, string Expected, Func<House, Task<string>> Try)[] Cases =
    [
        ("not MessagePack", Closed, house => Say(house, "GET / HTTP/1.1\r\n\r\n"u8.ToArray())),
        ("array of 4 billion", Closed, house => Say(house, [0xDD, 0xFF, 0xFF, 0xFF, 0xFF])),
        ("text of 2 GB", Closed, house => Say(house, [0x92, 0x1C, 0xDB, 0x7F, 0xFF, 0xFF, 0xFF])),
        ("10,000 levels deep", Closed, house => Say(house, [.. Enumerable.Repeat<byte>(0x91, 10_000)])),
        ("half a message for ever", Closed, house => Say(house, [0x93, 0x0E], isSignedIn: false)),
        ("never reading", Closed, NeverRead),
        ("wrong secret", "refused: 5", async house => await SignIn(await house.Enroll(Stranger) with { Secret = new('0', 32) })),
        ("another user's id", "refused: 5", async house => await SignIn(await house.Enroll(Stranger) with { User = (await house.Enroll("victim")).User })),
        ("request before login", Closed, house => Say(house, [0x92, 3, 1], isSignedIn: false)),
        ("wrong turn", Ignored, PlayOutOfTurn),
        ("foreign card", Replaced, house => Choose(house, ServerGameState.PLAY, game => new ThrowCardRequest(CardOfOthers(game), game.turnNumber))),
        ("bid 99", Replaced, house => Choose(house, ServerGameState.MAKE_BID, _ => new MakeBidRequest(1, (int)RankRule.UPTOWN, 99))),
        ("seat -5", Replaced, TakeSeat),
        ("bet above the balance", "refused: 1", Overbet),
        ("time a day old", Forbidden, house => Call(house.Sign(Stranger, TimeProvider.System.GetUtcNow().AddDays(-1)))),
        ("wrong key", Forbidden, house => Call(house.Sign(Stranger, TimeProvider.System.GetUtcNow()).Replace("key=", "key=0"))),
    ];

    public static async Task<bool> Run(Options options)
    {
        var (failures, isOver, time) = (0, false, Stopwatch.StartNew());
        await using var house = await House.Open(options);
        using var bystander = new Party(house, Mode.All[0], options, 1);
        await bystander.Gather();
        var game = bystander.Play(guest => isOver && guest.Games > 0);
        foreach (var (name, expected, attempt) in Cases)
        {
            var (since, outcome) = (time.Elapsed, "");
            try { outcome = await attempt(house); }
            catch (Complaint complaint) { outcome = complaint.Message; }
            if (outcome != expected) failures++;
            Console.WriteLine($"{(outcome == expected ? "ok    " : "FAILED")}  {name}: {outcome} after {(time.Elapsed - since).TotalSeconds:0.0} s");
        }
        isOver = true;
        await game;
        var report = new Report(house, [bystander], time.Elapsed);
        Console.WriteLine($"hostile {Cases.Length} failures {failures}, meanwhile {report}");
        return failures == 0 && report.IsGood;
    }
}
