/*
 * Calls the methods of AnalyticsService that report events and compares the lines that are sent,
 * or checks that a wrong call is refused. Two tables hold the cases: operations maps an expected
 * line to its call, and mistakes lists calls that must return false. The constructor signs in
 * player 7, whose number starts the lines, and discards what the login reported, so a test sees
 * only its own events.
 */
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics.Tests;

public sealed class GameEventTests : IDisposable
{
    static readonly TransactionInfo purchase = new("T1");

    /// <summary>
    /// The order matters: 8 and 14 are seconds since the start, and a Take of about 6 seconds lies
    /// between them. An economy line gives the total, its paid part and its free part, so 100 with
    /// 30 paid leaves 70, and 2.9 is cut to 2. Empty and null parts keep their place between
    /// slashes, and what follows "@" goes into the fifth part. A level that is no number becomes
    /// -1. One key ends in a space because two calls send the same kind of message and keys must
    /// differ.
    /// </summary>
    static readonly Dictionary<string, Func<AnalyticsService, bool>> operations = new()
    {
        ["count performance 8 load_time/load_screen/total_time/cold_boot/42"] = service => service.OnStartInteractive(),
        ["count crash 14 error////42"] = service => service.OnCrash(""),
        ["language de game_locale"] = service => service.OnSetGameLanguage("de"),
        ["level 7"] = service => service.OnLevelUp("7"),
        ["level -1"] = service => service.OnLevelUp("x"),
        ["count game_actions 1"] = service => service.OnFtueCompleted(),
        ["count game_actions 1 basics"] = service => service.OnTutorialCompleted("basics"),
        ["count game_actions 1 HalvexStudio"] = service => service.OnUserRegistered(Snid.HalvexStudio),
        ["count c 3 a///d"] = service => service.Count("c", 3, " a ", "", null, "d"),
        ["count game_actions 1 jump/high"] = service => service.OnGameAction("jump", 1, "high"),
        ["payment 100 5"] = service => service.OnSuccessfulPurchase(purchase, "BTC", 5, "chips", 100),
        ["economy -50 0 -50 free_spend shop/chips///@bonus"] = service => service.OnGameEconomyAction("chips", " shop/chips@bonus ", GameEconomy.Free, -50, 10),
        ["economy 100 30 70 mixed_spend shop"] = service => service.OnGameEconomyAction("chips", "shop", GameEconomy.MixedSpend, 100, 10, 30),
        ["economy 2 2 0 paid_credit shop"] = service => service.OnGameEconomyAction("chips", "shop", GameEconomy.Paid, 2.9, 10),
        ["message local_notif"] = service => service.OnLocalNotificationScheduled("bonus", "1", DateTime.MaxValue.ToUniversalTime()),
        ["message local_notif "] = service => service.OnLocalNotificationCanceled("bonus", "1"),
        ["messageClick"] = service => service.OnLocalNotificationClicked("bonus", "1"),
        ["messageClickSendKey"] = service => service.OnPushNotificationClicked("K")
    };

    /// <summary>
    /// Each call breaks one rule: the app has started already, play cannot stop before it starts, a
    /// currency is in capitals, and a transaction needs an id. A place may hold one "@", no
    /// backslash and no empty beginning. A paid split belongs to MixedSpend and is required there.
    /// A notification needs an id and a time that is not past.
    /// </summary>
    static readonly Func<AnalyticsService, bool>[] mistakes =
    [
        service => service.OnAppStarted(),
        service => service.OnLevelUp(""),
        service => service.Count(""),
        service => service.OnStopInteractive(),
        service => service.OnSuccessfulPurchase(purchase, "usd", 5, "chips", 100),
        service => service.OnSuccessfulPurchase(new(null), "USD", 5, "chips", 100),
        service => service.OnGameEconomyAction("chips", "@bonus", GameEconomy.Free, 1, 10),
        service => service.OnGameEconomyAction("chips", "a@b@c", GameEconomy.Free, 1, 10),
        service => service.OnGameEconomyAction("chips", @"a\b", GameEconomy.Free, 1, 10),
        service => service.OnGameEconomyAction("chips", "/x", GameEconomy.Free, 1, 10),
        service => service.OnGameEconomyAction("chips", "a", GameEconomy.Paid, 1, 10, 1),
        service => service.OnGameEconomyAction("chips", "a", GameEconomy.MixedSpend, 1, 10),
        service => service.OnLocalNotificationScheduled("bonus", "1", DateTime.UnixEpoch),
        service => service.OnLocalNotificationCanceled("bonus", "")
    ];

    readonly TrackedProgram program = new();

    public GameEventTests()
    {
        program.SignIn(7);
        program.Take();
    }

    public void Dispose() => program.Dispose();

    [Fact]
    public void Every_event_of_the_game_is_one_call()
    {
        // Brings the time since the start from about 6 to 8.4 seconds, which the first line
        // reports as 8.
        program.Pass(2.4);
        foreach (var (line, report) in operations)
        {
            Assert.True(report(program.Service), line);
            // Messages are compared by their beginning only, as more text follows; TrimEnd removes
            // the space that kept the key unique.
            if (!line.StartsWith("message", StringComparison.Ordinal)) Assert.Equal([$"7: {line}"], program.Take());
            else Assert.StartsWith($"7: {line.TrimEnd()}", Assert.Single(program.Take()));
        }
    }

    [Fact]
    public void Invalid_events_are_rejected_and_not_sent()
    {
        Assert.All(mistakes, mistake => Assert.False(mistake(program.Service)));
        Assert.Empty(program.Take());
    }

    [Fact]
    public void The_start_of_play_is_reported_again_only_after_a_pause()
    {
        Assert.True(program.Service.OnStartInteractive());
        Assert.False(program.Service.OnStartInteractive());
        // The pause ends the stretch of play, so the next start counts again.
        program.Sleep(TimeSpan.FromMinutes(1));
        Assert.True(program.Service.OnStartInteractive());
    }

    /// <summary>
    /// The country must be two letters directly after the language, so "zh-Hant-TW" fails while
    /// "ca-ES-valencia" may go on after it. A language of three letters is accepted.
    /// </summary>
    [Theory]
    [InlineData("en-US", true)]
    [InlineData("fil-PH", true)]
    [InlineData("ca-ES-valencia", true)]
    [InlineData("en", false)]
    [InlineData("en_US", false)]
    [InlineData("en-", false)]
    [InlineData("en-USA", false)]
    [InlineData("zh-Hant-TW", false)]
    [InlineData("english-US", false)]
    public void A_locale_has_a_language_and_a_country(string text, bool isLocale) => Assert.Equal(isLocale, AnalyticsService.CheckLocale(text));

    [Fact]
    public void A_sampler_can_skip_a_call_and_failing_handlers_stop_nothing()
    {
        var heard = new List<string>();
        // A sampler decides whether an event is sent; hooks only hear of it. The skipped level
        // therefore still returns true and reaches the hook, but no line is sent for it.
        program.Package.AnalyticsSampler!.LevelUp += (_, args) => args.Tracked = false;
        // A sampler that throws does not count as a refusal: the event is sent, and the failure
        // goes to the log.
        program.Package.AnalyticsSampler.FtueCompleted += (_, _) => throw new InvalidOperationException();
        program.Package.AnalyticsHooks!.FtueCompleted += (_, _) => throw new InvalidOperationException();
        program.Package.AnalyticsHooks.LevelUp += (_, args) => heard.Add(args.Level);
        Assert.True(program.Service.OnLevelUp("3"));
        Assert.True(program.Service.OnFtueCompleted());
        Assert.Equal(["3"], heard);
        Assert.Equal(["7: count game_actions 1"], program.Take());
        Assert.Contains("Error FtueCompleted() failed", program.Log);
    }
}
