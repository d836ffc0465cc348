/*
 * Tests the daily bonus wheel from login to payout, including early exits, failed claims, lost
 * sessions and invalid data. Most tests play a client against a test server and compare the chips
 * before and after with the total in the user's popup data. The drawing and bad-data tests need no
 * server: they put the controller into an offline game and initialize it directly. Spin, Chips and
 * Escape hold the steps that these tests share.
 */
using Quellin.Controls;
using SkiaSharp;

namespace Quellin.Game.Tests;

public class DailyBonusTests
{
    [Fact]
    public async Task The_daily_wheel_pays_the_amount_it_shows_once_a_day()
    {
        await using var world = await World.Open();
        var player = world.Join();
        await player.Click("Play as guest");
        await player.Until(() => player.Shows("The wheel starts by itself in 11 seconds"));
        player.Snapshot("lobby-wheel");
        player.Press("SPIN");
        await player.Run(13);
        player.Snapshot("lobby-wheel-won");
        var bonus = player.Get<UserModel>().popupData!.dailybonus!;
        Assert.True(player.Shows($"{bonus.total_amount:N0}"));
        // On the first day the total is the wheel's amount plus 200.
        Assert.Equal(200 + bonus.spin_bonus, bonus.total_amount);

        long before = Chips(player);
        player.Press("Collect");
        player.TryPress("Collect"); // a double click
        // Waits for a change of any size, so that the next line can tell a double payment from a
        // single one.
        await player.Until(() => Chips(player) != before);
        Assert.Equal(before + bonus.total_amount, Chips(player));

        player.Restart();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
        // Five seconds give a second wheel the time to appear before its absence is asserted.
        await player.Run(5);
        Assert.False(player.Offers("SPIN"));

        world.Server.Do("days 1");
        player.Restart();
        await player.Until(() => player.Offers("SPIN"));
        Assert.Equal(2, player.Get<UserModel>().popupData!.dailybonus!.day);
    }

    /// <summary>
    /// Escape before the spin must cost nothing and gain nothing: the balance stays and the wheel
    /// returns after a restart. After the spin, Escape pays just as the button would.
    /// </summary>
    [Fact]
    public async Task Leaving_the_daily_wheel_pays_only_after_it_has_spun()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        long before = Chips(player);
        world.Server.Do($"bonus {player.UserId} 5 purple");
        player.Restart();
        await player.Until(() => player.Offers("SPIN"));
        Escape(player);
        await player.Run(3);
        Assert.Equal(before, Chips(player));

        player.Restart();
        // Nobody presses SPIN here; the wheel starts by itself when its countdown ends, and the
        // test waits for the result.
        await player.Until(() => player.Offers("Collect"));
        Assert.True(player.Shows("5,000"));
        Escape(player);
        await player.Until(() => Chips(player) == before + 6000);
    }

    [Fact]
    public async Task A_bonus_is_paid_even_if_the_player_leaves_while_the_wheel_is_turning()
    {
        await using var world = await World.Open();
        var player = world.Join();
        await player.Click("Play as guest");
        await player.Click("SPIN");
        await player.Run(2);
        // The balance is read after the spin has begun and before the player leaves, so the
        // payment cannot be part of it yet.
        long before = Chips(player);
        int total = player.Get<UserModel>().popupData!.dailybonus!.total_amount;
        Escape(player);
        await player.Until(() => Chips(player) == before + total, seconds: 10);
        await player.Until(() => player.Offers("Play now"));
    }

    /// <summary>
    /// With status 500 the claim is repeated and the chips arrive. With an unreadable answer the
    /// player sees an error, gets nothing and is offered the wheel again.
    /// </summary>
    [Theory]
    [InlineData("http claim_dailybonus fail 500", true)]
    [InlineData("http claim_dailybonus garbage", false)]
    public async Task A_failed_claim_of_the_daily_bonus_is_repeated_or_offered_at_the_next_login(string fault, bool isPaid)
    {
        await using var world = await World.Open();
        var player = world.Join();
        player.AllowErrors();
        await player.Click("Play as guest");
        await player.Click("SPIN");
        await player.Until(() => player.Offers("Collect"));
        long before = Chips(player);
        int total = player.Get<UserModel>().popupData!.dailybonus!.total_amount;
        world.Server.Do(fault);
        player.Press("Collect");
        await player.Until(() => isPaid ? Chips(player) == before + total : player.Shows("Could not retrieve daily bonus from server. Please try again."));
        await player.Run(5);
        player.Stage.Return(); // to the window
        await player.Run(5);
        // The same is expected here and after the restart: a paid bonus brings no new wheel, an
        // unpaid one does.
        Assert.Equal(!isPaid, player.Offers("SPIN"));
        player.Restart();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
        await player.Run(5);
        Assert.Equal(!isPaid, player.Offers("SPIN"));
    }

    [Fact]
    public async Task A_claim_without_an_answer_is_not_repeated_after_a_logout()
    {
        await using var world = await World.Open();
        var player = world.Join();
        player.AllowErrors();
        await player.Click("Play as guest");
        await player.Click("SPIN");
        await player.Until(() => player.Offers("Collect"));
        // The claim gets no answer and is still open when the player logs out three seconds later.
        world.Server.Do("http claim_dailybonus none");
        player.Press("Collect");
        await player.Run(3);
        player.Get<UserLogoutSignal>().Dispatch(true);
        await player.Click("Play as guest");
        await player.Click("SPIN");
        await player.Until(() => player.Offers("Collect"));
        // Read after the second login, so that the balance must rise by exactly one total. A
        // repeat of the old claim besides the new one would pay too much.
        long before = Chips(player);
        int total = player.Get<UserModel>().popupData!.dailybonus!.total_amount;
        player.Press("Collect");
        await player.Until(() => Chips(player) == before + total);
    }

    /// <summary>
    /// One case lets the server cut the connection, the other asks for a room while the wheel is
    /// turning. Both must lead out of the lobby.
    /// </summary>
    [Theory]
    [InlineData("cut 60"), InlineData("")]
    public async Task A_spinning_wheel_disappears_when_the_player_is_signed_out(string cause)
    {
        await using var world = await World.Open();
        var player = world.Join();
        // Errors are expected here, but lines about a failed task are kept out of the exception.
        player.AllowErrors(line => !line.Contains("A task failed"));
        await player.Click("Play as guest");
        await player.Click("SPIN");
        await player.Run(2);
        if (cause == "") player.Get<JoinRoomRequestSignal>().Dispatch(1);
        else world.Server.Do(cause);
        await player.Until(() => player.Scene != QuellinScenes.LobbyScene);
        // Ten seconds outlast the rest of the spin, so a wheel that was merely finishing its turn
        // does not count as a failure.
        await player.Run(10);
        Assert.Null(player.Find<DailyBonusController>());
        // The wheel's task must have left the gift queue as well, not just its controller the
        // screen.
        Assert.Equal(0, player.Get<Framework.Tasks.ITaskService>().TaskCount(Framework.Tasks.TaskQueueType.Gift));
    }

    [Fact]
    public async Task Escape_does_not_close_the_daily_wheel_before_it_is_visible()
    {
        await using var world = await World.Open();
        var player = world.Join();
        await player.Click("Play as guest");
        // The controller exists before its button can be reached; Escape is pressed in that gap
        // and must have no effect.
        await player.Until(() => player.Find<DailyBonusController>() != null);
        Escape(player);
        await player.Until(() => player.Offers("SPIN"));
    }

    [Fact]
    public async Task A_revealed_daily_bonus_is_paid_when_the_player_leaves_for_a_table()
    {
        await using var world = await World.Open();
        var player = world.Join();
        await player.Click("Play as guest");
        await player.Click("SPIN");
        await player.Until(() => player.Offers("Collect"));
        long before = Chips(player);
        int total = player.Get<UserModel>().popupData!.dailybonus!.total_amount;
        await player.EnterTable();
        // Collect is never pressed: entering the table has to pay the revealed bonus, so the total
        // and the price of the game both show in the balance.
        await player.Until(() => Chips(player) == before + total - 500); // the game costs 500
    }

    /// <summary>
    /// These names serve both as the test's cases and as the keys of the reels, so they must match
    /// the names the controller knows, letter for letter.
    /// </summary>
    public static TheoryData<string> Segments => ["yellow1", "yellow2", "red1", "red2", "darkgreen1", "darkgreen2", "blue1", "blue2", "orange", "brown", "darkorange",
        "lightgreen", "turqoise", "purple", "beige"];

    [Theory, MemberData(nameof(Segments))]
    public void The_wheel_stops_at_the_segment_chosen_by_the_server(string name)
    {
        using var game = new OfflineGame();
        var wheel = game.Get<Layers>().Scenes.Add(new DailyBonusController(game.Get<IAudioManager>(), game.Get<IKeltraLogger>()));
        // Each segment gets its own amount from 101 to 115, so the number drawn on the button
        // tells which one was hit; purple, at index 13, stands for 114.
        var chips = Segments.Select((segment, i) => (segment.Data, 101 + i)).ToDictionary();
        wheel.Initialize(new() { spin = name, spin_bonus = chips[name], reels = chips, day = 1 });
        Spin(game);
        Assert.Contains($"{chips[name]}", wheel.Find<DrawnButton>("SPIN")!.DrawnTexts());
        using var window = new SKBitmap(1422, 800);
        using var canvas = new SKCanvas(window);
        game.Stage.Draw(canvas, new(1422, 800));
        // Fifteen segments are 24 degrees wide each, so these angles hit the middles of the winner
        // and its two neighbours.
        Assert.True(Brightness(0) > 1.3 * Math.Max(Brightness(-24), Brightness(24))); // the others have darkened

        double Brightness(double degrees)
        {
            // Zero degrees points straight up from (711, 334), and angles grow clockwise. For 0
            // the pixel is (711, 184), for 24 it is (772, 196).
            var (sin, cos) = Math.SinCos(degrees * Math.PI / 180);
            window.GetPixel((int)(711 + 150 * sin), (int)(334 - 150 * cos)).ToHsl(out _, out _, out float lightness);
            return lightness;
        }
    }

    /// <summary>
    /// The rows try a day of 0 and of 6, an unknown segment and none at all. The reels are missing
    /// each time, and the multiplier and friend count are nonsense too.
    /// </summary>
    [Theory]
    [InlineData(0, "purple"), InlineData(6, "purple"), InlineData(1, "gold"), InlineData(1, null)]
    public void Invalid_data_for_the_daily_wheel_do_not_block_the_lobby(int day, string? segment)
    {
        using var game = new OfflineGame();
        var wheel = game.Get<Layers>().Scenes.Add(new DailyBonusController(game.Get<IAudioManager>(), game.Get<IKeltraLogger>()));
        int left = 0;
        wheel.Left += () => left++;
        wheel.Initialize(new() { spin = segment, day = day, ad_multiplier = "x", friend_count = -1 });
        Spin(game);
        game.Get<BackButton>().Press();
        game.Run(4);
        // Left must be raised exactly once: a wheel that never reports would hold up the lobby,
        // and one that reports twice would fail here too.
        Assert.Equal((1, true), (left, wheel.Gone));
    }

    static void Spin(OfflineGame game)
    {
        // The wheel needs about three seconds before its button takes a tap, and the nine after it
        // cover the turning. Single fails if there is not exactly one SPIN button.
        game.Run(3.1);
        game.Tap(game.All<DrawnButton>().Single(button => button.Name == "SPIN"));
        game.Run(9);
    }

    static long Chips(Client player) => player.Get<UserModel>().user.chips;

    static void Escape(Client player) => player.Stage.Type(new KeyPress(Key.Escape));
}
