/*
 * Checks which reports a client sends to the tracking and attribution services. A test opens its
 * own World, joins a Client, drives it with signals, clicks and server commands, and lets time
 * pass with Run or Until before it reads the result. Results are read in three places: ReadReports
 * gives lines of text, TrackRecorder keeps the report objects, and Layer returns the attribution
 * layer with its events. Server commands have to precede the step they should influence, for
 * example a failure before the sign-in that should meet it.
 */
using Quellin.Halvex.Services;

namespace Quellin.Game.Tests;

public sealed class TrackingTests
{
    /// <summary>
    /// Rooms 6 and 15 are expected to report "special" with a name of their own, room 1 "classic".
    /// They also differ in the "funnel room/" line checked at the end, which room 1 must not send
    /// while the other two must send at least one.
    /// </summary>
    [Theory]
    [InlineData(1, "classic/1/leave/1/:100")]
    [InlineData(6, "special/solo/leave/1/:100")]
    [InlineData(15, "special/tamble/leave/1/:100")]
    public async Task Leaving_a_running_game_is_tracked_once(int room, string report)
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do("chips 1001 1000000");
        await player.EnterTable(room);
        await player.Until(() => player.Get<GameModel>().isGameInProgress);
        player.Get<LeaveTableRequestSignal>().Dispatch();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
        // The reports are read only six seconds after the lobby is reached, so that the last ones
        // have time to arrive. Assert.Single then returns the one "game_end" line, and a second
        // one would fail the test.
        await player.Run(6);
        Assert.EndsWith(report, Assert.Single(player.ReadReports(), line => line.Contains("game_end")));
        Assert.Equal(room == 1, !player.ReadReports().Exists(line => line.Contains("funnel room/")));
    }

    [Fact]
    public async Task Two_players_of_one_computer_are_tracked_separately()
    {
        await using var world = await World.Open();
        var player = world.Join(hasFacebook: true);
        await player.EnterLobby();
        // The id is kept now because UserId belongs to somebody else after the second login.
        long guest = player.UserId;
        player.Get<UserLogoutSignal>().Dispatch(true);
        await player.Run(1);
        player.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Login);
        await player.Fill("Name", "Robin");
        await player.Click("Log in");
        await player.EnterLobby();
        await player.Run(6);
        var told = player.ReadReports();
        long friend = player.UserId;
        Assert.NotEqual(guest, friend);
        Assert.Single(told, line => line.Contains("ended/cold_close") && line.StartsWith($"{guest} "));
        // The second player on the same computer is no second installation, so the list must hold
        // the guest's line and nothing else.
        Assert.Equal([$"{guest} install HalvexStudio"], told.Where(line => line.Contains(" install ")));
        // Lines arrive in no promised order, so they are sorted. The expected list relies on the
        // guest's id sorting before the friend's as text.
        Assert.Equal([$"{guest} count funnel lobby", $"{friend} count funnel lobby"], told.Where(line => line.EndsWith("funnel lobby")).Order());
        Assert.Contains($"{friend} associate snuid_device_mapping <device> 1 {friend} <device>", told);
    }

    [Fact]
    public async Task A_long_sleep_of_the_computer_ends_the_session_at_its_beginning()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.AllowErrors();
        await player.Run(6);
        int before = player.ReadReports().Count;
        // 16 minutes are 960 seconds, which is the number expected in the "foregrounded" line. The
        // world's clock and the stage are both given the same span, so that they agree about the
        // length of the sleep.
        var sleep = TimeSpan.FromMinutes(16);
        world.Clock.Pass(sleep.TotalSeconds);
        player.Stage.Pause(sleep);
        player.Stage.Resume();
        await player.Run(10);
        // Skipping the reports counted before the sleep keeps the start of the first session out
        // of the comparison.
        string[] sessions = [.. player.ReadReports().Skip(before).Where(line => line.Contains("session"))];
        Assert.Contains("1001 count session 960 foregrounded/warm_start", sessions);
        Assert.Contains("1001 count session 1 started/warm_start", sessions);
        string ended = Assert.Single(sessions, line => line.EndsWith("ended/background"));
        // The fourth word is the length of the session: in "1001 count session 8 ended/background"
        // it is 8. The lower bound is the six seconds run beforehand, and a session that included
        // the sleep would be above 960.
        Assert.InRange(int.Parse(ended.Split(' ')[3]), 6, 20);
    }

    [Fact]
    public async Task Milestones_are_tracked_once()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do("level 1001 2");
        await player.EnterTable();
        var hands = new TablePlayer(player, new Random(1));
        for (int game = 1; game <= 3; game++)
        {
            world.Server.Do("finish 1001 won");
            // Until evaluates this repeatedly, and each evaluation lets the player act. While Act
            // returns true the count isn't looked at. The count must equal the number of the game
            // exactly, so a win reported twice would never match and the wait would run out.
            await player.Until(() => !hands.Act() &&
                player.Get<TrackRecorder>().Reports.Count(report => report.Taxonomy?.Class == "win") == game, seconds: 3000);
        }
        // The first two events stem from the installation and the guest login. Of three won games
        // the first brings FIRST_GAME_END, the second SECOND_WIN and the third nothing.
        // LEVEL_3_REACH is filtered out because the player starts at level 2 and may reach level 3
        // during any of these games.
        Assert.Equal([AttributionConstants.FIRST_GAME_END, AttributionConstants.SECOND_WIN],
            Layer(player).Events.Skip(2).Select(sent => sent.Token).Where(token => token != AttributionConstants.LEVEL_3_REACH));
    }

    [Fact]
    public async Task Tracking_pings_continue_after_a_reconnection_and_end_at_logout()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.AllowErrors();
        // Five short cuts, each with time to reconnect. If a reconnection started another series
        // of pings beside the old one, the count below would be a multiple of 3.
        for (int i = 0; i < 5; i++)
        {
            player.Server.Do("cut 1");
            await player.Run(10);
        }
        int Pings() => player.Get<TrackRecorder>().Reports.Count(report => report.Operation == nameof(IHTrackManager.LogPing));
        int before = Pings();
        await player.Run(900);
        // Three pings in 900 seconds means one in 300. The same total after another 900 seconds
        // shows that logout has ended the series.
        Assert.Equal(3, Pings() - before);
        player.Get<UserLogoutSignal>().Dispatch(true);
        await player.Run(900);
        Assert.Equal(3, Pings() - before);
    }

    [Fact]
    public async Task An_opt_out_disables_attribution_permanently()
    {
        await using var world = await World.Open();
        var player = world.Join();
        await player.SignIn();
        await player.Run(2);
        var layer = Layer(player);
        Assert.Equal([AttributionConstants.POST_INSTALL, AttributionConstants.GUEST_LOGIN], layer.Events.Select(sent => sent.Token));
        Assert.Equal("1001", layer.SessionParameters["hvid"]);
        world.Server.Do("variant 1001 OptedOut");
        // In the first round the server answers OptedOut. At its end the variant is set back to
        // control, so the second round shows that the choice survives a server that no longer
        // reports it.
        for (int i = 0; i < 2; i++)
        {
            player.Restart();
            await player.SignIn();
            await player.Run(2);
            Assert.Equal((false, ""), (Layer(player).IsEnabled, Layer(player).Id));
            Assert.Empty(Layer(player).Events);
            Assert.Empty(Layer(player).SessionParameters);
            world.Server.Do("variant 1001 control");
        }
    }

    [Fact]
    public async Task An_opt_out_also_counts_for_the_second_player_after_a_start()
    {
        await using var world = await World.Open();
        var player = world.Join(hasFacebook: true);
        await player.SignIn();
        Assert.True(Layer(player).IsEnabled);
        // The file is written between two sign-ins without a restart, so the stored choice has to
        // be applied at sign-in and not just when the client starts. The entry names Hvid 7, which
        // the test doesn't tie to the player's own id.
        player.Get<DataFolder>().Write("ccpastatuses.wad", """[{"Hvid":7,"OptedOut":true}]"""u8.ToArray());
        await player.SignIn();
        Assert.False(Layer(player).IsEnabled);
    }

    [Theory]
    [InlineData("fail 503")]
    [InlineData("none")]
    [InlineData("garbage")]
    [InlineData("""says {"statusCode":200,"headers":{},"data":{"data":[{"experiment":"ccpa_all_games","error":{"code":"INTERNAL_ERROR","message":""}}]}}""")]
    public async Task If_the_privacy_choice_cannot_be_loaded_the_stored_one_applies(string answer)
    {
        // Four failures are covered: an error status, no answer, an unreadable one, and a
        // well-formed answer with status 200 whose only entry carries an error.
        await using var world = await World.Open();
        var (willing, unwilling) = (world.Join(), world.Join());
        unwilling.Get<DataFolder>().Write("ccpastatuses.wad", """[{"Hvid":7,"OptedOut":true}]"""u8.ToArray());
        foreach (var player in (Client[])[willing, unwilling])
        {
            player.AllowErrors();
            // The failure is ordered anew for each of the two clients, directly before the sign-in
            // that asks for the assignments.
            world.Server.Do($"http assignments {answer}");
            await player.SignIn();
        }
        // Without a stored choice attribution stays on, with a stored opt-out it stays off.
        Assert.Equal((true, false), (Layer(willing).IsEnabled, Layer(unwilling).IsEnabled));
    }

    [Fact]
    public async Task An_installation_is_reported_until_the_server_confirms_it()
    {
        await using var world = await World.Open();
        var player = world.Join();
        player.AllowErrors();
        world.Server.Do("http adjust_install fail 503");
        await player.SignIn();
        await player.Run(10);
        // The first attempt has failed by now, and the next may not have come yet. It must succeed
        // within the following 60 seconds.
        Assert.DoesNotContain("1001 adjust_install", player.ReadReports());
        await player.Run(60);
        Assert.Single(player.ReadReports(), "1001 adjust_install");
        player.Restart();
        await player.SignIn();
        // 70 seconds cover the same span in which the first start needed its retry, so a repeated
        // report would have shown up.
        await player.Run(70);
        Assert.Single(player.ReadReports(), "1001 adjust_install");
    }

    [Fact]
    public async Task Tracking_calls_arrive_after_the_next_start_if_the_services_were_down()
    {
        await using var world = await World.Open();
        var player = world.Join();
        player.AllowErrors();
        world.Server.Do("services 503");
        await player.EnterLobby();
        await player.EnterTable(1);
        // Long enough for some calls to use up their retries, which the dropped events below have
        // to confirm.
        await player.Run(120);
        Assert.Equal(QuellinScenes.GameScene, player.Scene);
        var dropped = ((LocalAnalytics)player.Get<IAnalyticsLayer>()).Events;
        // Assert.All also passes on an empty list, so the Contains below is what proves that
        // something was dropped.
        Assert.All(dropped, call => Assert.Equal("HTCallDropped", call.Name));
        Assert.Contains(dropped, call => call.Parameters["call"].EndsWith("|1001|********|1001") &&
            call.Parameters["cause"] == nameof(TrackCallDroppedCause.MaxRetriesReached));
        // The installation report still gets through, so "services 503" doesn't affect its route.
        Assert.All(player.ReadReports(), line => Assert.Equal("1001 adjust_install", line));
        world.Server.Do("services 0");
        player.Restart();
        await player.EnterLobby();
        // The pattern "is var told" matches whatever it gets and is there to read the list once,
        // so that both conditions look at the same reports.
        await player.Until(() => player.ReadReports() is var told && told.Exists(line => line.Contains("deal_start")) &&
            told.Contains("1001 install HalvexStudio"));
        // The client has started twice, yet the installation and the loading step must each be
        // reported once.
        Assert.Single(player.ReadReports(), "1001 install HalvexStudio");
        Assert.Single(player.ReadReports(), line => line.Contains("funnel loading"));
    }

    /// <summary>
    /// "4,99" must not be read with the comma as a thousands separator, which would make it 499.
    /// Empty and negative prices give no revenue either.
    /// </summary>
    [Theory]
    [InlineData("4.99", 4.99)]
    [InlineData("4,99", null)]
    [InlineData("", null)]
    [InlineData("-1", null)]
    public async Task Purchases_with_an_unreadable_price_are_not_tracked_as_revenue(string price, double? revenue)
    {
        await using var world = await World.Open();
        var player = world.Join();
        await player.SignIn();
        player.Get<IAttributionService>().TrackEvent(AttributionConstants.PURCHASE, price, "EUR", "T1", onlyFirstTime: false);
        // Attribute arguments can't be decimal, so the expected value comes as a double and is
        // converted here; 4.99 becomes exactly 4.99m, and null stays null.
        Assert.Equal((decimal?)revenue, Layer(player).Events[^1].Revenue?.Amount);
    }

    /// <summary>
    /// The cast holds because the tests' clients run with LocalAttribution as their layer; with
    /// another implementation it would throw.
    /// </summary>
    static LocalAttribution Layer(Client player) => (LocalAttribution)player.Get<IAttributionLayer>();
}
