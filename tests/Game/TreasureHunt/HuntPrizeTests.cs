/*
 * Plays treasure hunt games with a test client and server and checks what the player sees of a
 * prize that his balance already holds. Each test opens its own world, signs in one player and has
 * him win a game: ReachTable seats him at a step of the hunt, and ReachResult goes on from there
 * to the result popup. The tests then collect the prize, break the connection, restart the client
 * or end the event, and look at the texts and chips on screen.
 */
namespace Quellin.Game.Tests;

/// <summary>A prize is in the player's balance before he has seen it.</summary>
public class HuntPrizeTests
{
    const int ChestCoins = 2_000;

    [Fact]
    public async Task The_balance_at_the_table_excludes_a_prize_that_is_not_revealed_yet()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await ReachResult(player, step: 2);
        await player.Run(3);
        long balance = player.Get<UserModel>().user.chips;
        // UserModel already holds the prize, while the number on screen is still 2,000 lower. This
        // fails if the chips are shown straight from the model.
        Assert.Equal(balance - ChestCoins, player.ShownChips());
        player.Snapshot("hunt-prize-table");

        await player.Click("Continue");
        await player.Until(() => player.Offers("COLLECT"));
        // Back on the map the prize is still held back, because only COLLECT reveals it.
        Assert.Equal(balance - ChestCoins, player.ShownChips());
        player.Press("COLLECT");
        await player.Until(() => player.ShownChips() == balance, 5);
    }

    [Theory]
    [InlineData("in the last trick")]
    [InlineData("at the result")]
    [InlineData("by a restart")]
    public async Task A_message_tells_of_a_prize_that_the_player_could_not_see(string interrupted)
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        player.AllowLostConnection();
        if (interrupted == "in the last trick")
        {
            await ReachTable(player, step: 2);
            world.Server.Do("cut 60");
            // One more than the 60 given to the cut, so that the line can work again when
            // Reconnect is clicked.
            await player.Run(61);
            await player.Click("Reconnect");
        }
        else
        {
            await ReachResult(player, step: 2);
            if (interrupted == "by a restart") player.Restart();
            else world.Server.Do($"drop {player.UserId}");
        }
        // Without this wait the steps below could still act on the table that the player is about
        // to leave.
        await player.Until(() => player.Scene != QuellinScenes.GameScene);
        await player.Run(3); // the wheel may still be on its way
        await player.EnterLobby();
        await player.Click("Inbox");
        await player.Until(() => player.Texts.Any(text => text.Contains("You won a chest!", StringComparison.Ordinal)));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task A_banner_tells_of_a_prize_if_the_map_closes_before_it_is_collected(bool restarts)
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await ReachResult(player, step: 2);
        await player.Click("Continue");
        await player.Until(() => player.Offers("COLLECT"));
        if (restarts) player.Restart();
        else world.Server.Do($"drop {player.UserId}");
        await player.Until(() => player.Shows("Your prize from the treasure hunt is in your account."));
        await player.Run(2);
        // Looking again after two seconds catches a banner that appears and is closed at once by
        // the scene that loads behind it.
        Assert.True(player.Shows("Your prize from the treasure hunt is in your account."));
    }

    [Fact]
    public async Task A_banner_at_the_hunts_result_opens_the_shop_on_the_map()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await ReachResult(player, step: 2);
        world.Server.Do($"mail {player.UserId} buycoins notice");
        await player.Click("BUY COINS");
        await player.Until(() => player.Scene == QuellinScenes.TreasureHuntScene && player.Offers("€0.99"));
        // Escape closes the shop. The prize must still be there to collect, so the detour has not
        // used it up.
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Click("COLLECT");
    }

    [Fact]
    public async Task The_end_of_the_event_does_not_tell_a_winner_to_try_next_time()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await ReachResult(player, step: 2);
        world.Server.Do("hunt end 0");
        await player.Run(2);
        Assert.False(player.Shows("Treasure Hunt event is over.\nTry to win next time."));
    }

    [Fact]
    public async Task The_result_of_a_hunt_s_game_does_not_count_as_a_new_player_s_first_result()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await ReachResult(player, step: 2);
        string[] reports = [.. player.Get<TrackRecorder>().Reports.Select(report => report.Operation)];
        // This proves that the recorder heard of the game; without it the absence checked next
        // would mean little.
        Assert.Contains(nameof(IHTrackManager.LogDealStart), reports);
        Assert.DoesNotContain(nameof(IHTrackManager.LogGameResultOpen), reports);
    }

    /// <summary>
    /// Brings a signed-in player from the lobby to a running game of the given step and tells the
    /// server that he is to win it. The finish command comes after the wait because it needs a game
    /// in progress. The cards still have to be played, which ReachResult does.
    /// </summary>
    static async Task ReachTable(Client player, int step)
    {
        player.Server.Do($"run {player.UserId} {step} 3");
        await player.EnterMap();
        await player.Click($"Step {step}");
        await player.Until(() => player.Scene == QuellinScenes.GameScene && player.Get<GameModel>().isGameInProgress);
        player.Server.Do($"finish {player.UserId} won");
    }

    static async Task ReachResult(Client player, int step)
    {
        await ReachTable(player, step);
        var hands = new TablePlayer(player, new(1));
        // Each check of the condition also lets the hands act. The "&& false" keeps a successful
        // act from ending the wait, so it ends with the result popup or with a timeout after 300
        // seconds.
        await player.Until(() => player.Find<Framework.Popup>() is TreasureHuntResultPopup || (hands.Act() && false), 300);
    }
}
