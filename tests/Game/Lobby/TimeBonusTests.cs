/*
 * Checks the button in the lobby that gives coins every hour: its countdown, collecting, failed
 * claims, the invitation to guests and when it is hidden. Most tests sign in through the local
 * SignedIn, which sets the time left at the server, and then press the button and compare the
 * balance. The server's faults separate a claim that was refused from one that was paid without an
 * answer. The last test needs no server and puts the data straight into the model.
 */
namespace Quellin.Game.Tests;

public class TimeBonusTests
{
    [Fact]
    public async Task Collecting_the_hourly_bonus_starts_the_next_hour()
    {
        await using var world = await World.Open();
        var player = await SignedIn(world, secondsLeft: 10);
        await player.Until(() => player.Shows("00:00:07"));
        // Before the hour is over, a press only opens a bubble with the next amount.
        Press(player);
        await player.Until(() => player.Shows("Next Bonus: 100 coins"));
        await player.Run(0.3);
        player.Snapshot("lobby-bonus");
        await player.Run(2);
        Press(player); // the same press closes the bubble
        await player.Run(1);
        Assert.False(player.Shows("Next Bonus: 100 coins"));

        await player.Until(() => player.Shows("Collect"), seconds: 10);
        long before = Chips(player);
        Press(player);
        // Two presses in a row must pay once: the balance may rise by 100, not 200.
        Press(player);
        await player.Run(1.5);
        player.Snapshot("lobby-bonus-collecting");
        await player.Until(() => player.Shows("00:59:50"));
        Assert.Equal(before + 100, Chips(player));

        await player.EnterTable();
        await player.Run(600);
        player.Get<KeltraDirector>().ChangeScene(QuellinScenes.LobbyScene);
        // 600 seconds at the table take 00:59:50 down to 00:49:50, so the countdown goes on
        // outside the lobby. The seconds are left open, since changing scenes takes time too.
        await player.Until(() => player.Texts.Any(text => text.StartsWith("00:49:")));
    }

    [Fact]
    public async Task A_bonus_that_was_refused_can_be_collected_again()
    {
        await using var world = await World.Open();
        var player = await SignedIn(world, secondsLeft: 0);
        player.AllowErrors();
        long before = Chips(player);
        // The claim fails before it is paid, so the second press must bring the whole 100.
        world.Server.Do("http claim_time_bonus fail 500");
        Press(player);
        await player.Until(() => player.Shows("An error occurred, please try again later."));
        await player.Until(() => player.Shows("Collect"));
        Press(player);
        await player.Until(() => Chips(player) == before + 100);
    }

    [Fact]
    public async Task A_paid_bonus_is_not_offered_again_after_a_lost_answer()
    {
        await using var world = await World.Open();
        var player = await SignedIn(world, secondsLeft: 0);
        player.AllowErrors();
        long before = Chips(player);
        // Here the server pays and only the answer is lost. The coins arrive nevertheless, while
        // the button offers Collect again after the error.
        world.Server.Do("http claim_time_bonus lost");
        Press(player);
        await player.Until(() => Chips(player) == before + 100);
        await player.Until(() => player.Shows("Collect") && player.Shows("An error occurred, please try again later."), seconds: 60);
        Press(player);
        // The second press gets no more coins, but the countdown of the hour that has already
        // begun.
        await player.Until(() => player.Texts.Any(text => text.StartsWith("00:59:")));
        Assert.Equal(before + 100, Chips(player));
    }

    [Fact]
    public async Task Guests_are_invited_to_log_in_with_Facebook_if_it_is_available()
    {
        await using var world = await World.Open();
        var player = world.Join(hasFacebook: true);
        await player.EnterLobby();
        Press(player);
        await player.Click("Cancel");
        await player.Run(1);
        // After Cancel the button still invites the guest, so that the next press opens the login
        // again. The countdown comes only after the login and Move.
        Assert.Contains(player.Find<SpecialBonusController>()!.DrawnTexts(), text => text.EndsWith("free coins", StringComparison.OrdinalIgnoreCase));
        Press(player);
        await player.Fill("Name", "Robin");
        await player.Click("Log in");
        await player.Click("Move");
        await player.Until(() => player.Find<SpecialBonusController>()!.DrawnTexts().Any(text => text.StartsWith("00:")));
    }

    /// <summary>
    /// The first case is valid and the others each break one thing: a step beyond the single prize
    /// or below 0, no interval, no prizes.
    /// </summary>
    [Theory]
    [InlineData(0, 3600, 100), InlineData(5, 3600, 100), InlineData(-1, 3600, 100)]
    [InlineData(0, 0, 100), InlineData(0, 3600)]
    public void Without_valid_data_the_bonus_button_is_hidden(int step, int interval, params int[] prizes)
    {
        using var game = new OfflineGame();
        var bonus = TimeBonusData.GetMockData();
        bonus.step = step;
        bonus.seconds_between_claims = interval;
        bonus.prizes = prizes;
        game.Get<UserModel>().timeBonusData = bonus;
        game.Show<SpecialBonusController>();
        // With at most one prize, 0 is the only valid step, so the test can compare with 0 instead
        // of the number of prizes.
        Assert.Equal(step == 0 && interval > 0 && prizes.Length > 0, game.All<SpecialBonusController>().Any());
    }

    static async Task<Client> SignedIn(World world, int secondsLeft)
    {
        var player = await world.SignedIn();
        world.Server.Do($"hour {player.UserId} {secondsLeft}");
        // The time is set after the client has signed in, so it must start again to learn of it.
        player.Restart();
        await player.EnterLobby();
        return player;
    }

    static void Press(Client player) => player.TryPress(player.Find<SpecialBonusController>()!);

    static long Chips(Client player) => player.Get<UserModel>().user.chips;
}
