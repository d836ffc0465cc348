/*
 * Puts the treasure hunt under disturbances: events that change or end, cut connections, timeouts
 * and malformed messages. A test signs a client in, arranges the server's state through text
 * commands to world.Server.Do, and then waits for what the player sees. The moves EnterMap and
 * PlayStep are extension methods shared with the map tests. Order matters throughout: a command
 * given before EnterMap shapes the map that is loaded, while one given afterwards reaches a client
 * that is already showing it.
 */
using Quellin.Look;

namespace Quellin.Game.Tests;

/// <summary>Events that change, lost connections, and answers that make no sense.</summary>
public class HuntEventTests
{
    /// <summary>
    /// The client is restarted after each change of event or level, so that it enters the lobby
    /// with the new state. The first visit is refused for lack of level 3, the second is let in.
    /// </summary>
    [Fact]
    public async Task The_second_event_is_solo_and_requires_a_level()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        world.Server.Do("hunt next");
        await player.Run(1);
        player.Restart();
        await player.EnterLobby();
        await player.Click("Treasure Hunt");
        await player.Until(() => player.Shows("Sorry, you need to be at least Level 3"));

        world.Server.Do($"level {player.UserId} 3");
        player.Restart();
        await player.EnterLobby();
        // The two numbers after the user are the step and the lives: here a run at step 2 with
        // three lives.
        world.Server.Do($"run {player.UserId} 2 3");
        await player.EnterMap();
        await player.PlayStep(2, "won", "hunt-found-solo", "hunt-result-solo-won");
        await player.Until(() => player.Offers("COLLECT"));
        Assert.True(player.Shows("FOR 1 day")); // five colours are one table
        player.Press("COLLECT");
        await player.PlayStep(3, "lost", result: "hunt-result-solo");
        // A lost game costs a life but not the step, so step 3 is offered again.
        await player.Until(() => player.Offers("Step 3"));
        player.Snapshot("hunt-map-solo");
    }

    [Fact]
    public async Task A_disconnected_player_returns_to_the_game_of_the_hunt()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var first = await world.SignedIn();
        var second = await world.SignedIn();
        await first.EnterMap();
        await second.EnterMap();
        await first.Click("5,000");
        await second.Click("5,000");
        await first.Until(() => first.Get<GameModel>().isGameInProgress && second.Get<GameModel>().isGameInProgress);
        // The two must share one table, or the second player couldn't take part in the game the
        // first one returns to.
        Assert.Same(world.Server.TableOf(first.UserId), world.Server.TableOf(second.UserId));

        first.Restart(saves: false);
        // TryPress both acts and answers. On the poll where it presses the login button the
        // condition is false, and the scene is checked only on polls where that button can't be
        // pressed.
        await first.Until(() =>
            !first.TryPress("Play as guest") && first.Scene == QuellinScenes.GameScene && first.Get<GameModel>().isGameInProgress);
        world.Server.Do($"finish {first.UserId} won");
        var hands = new[] { first, second }.Select(client => new TablePlayer(client, new(1))).ToArray();
        // Count is never below zero, so the right side can't end the wait; it is there to let both
        // players act on each poll. Count visits both clients, where Any would stop at the first
        // that acted. Once the result is open the left side is true and nobody plays on.
        await first.Until(() => first.Find<Framework.Popup>() is TreasureHuntResultPopup || hands.Count(hand => hand.Act()) < 0, 300);
        world.Server.Do("refuse 8 2");
        await first.Click("Continue");
        await first.Run(1);
        await first.Click("Continue"); // the result doesn't hold him if the server wouldn't let him go
        await first.Until(() => first.Offers("Step 2"));
    }

    /// <summary>
    /// The end of the event treats the two players differently. The one on the map gets a last call
    /// and may play on, while the one in the lobby loses the run he had at step 6 and is told so.
    /// </summary>
    [Fact]
    public async Task In_the_last_call_leaving_the_map_must_be_confirmed()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var inside = await world.SignedIn();
        var outside = await world.SignedIn();
        world.Server.Do($"run {inside.UserId} 4 3");
        world.Server.Do($"run {outside.UserId} 6 3");
        await inside.EnterMap();
        // Given only after the first player has entered the map, since a run that isn't open there
        // is over at this moment.
        world.Server.Do("hunt end 0");

        await outside.Until(() => outside.Popup.Contains("YOU WERE IN STEP 6", StringComparison.Ordinal));
        await outside.Run(1);
        outside.Snapshot("hunt-over");
        await outside.Click("OK");
        await outside.Until(() => !outside.Offers("Treasure Hunt"));
        Assert.True(inside.Shows("LAST CALL"));
        await inside.PlayStep(4, "won");
        await inside.Until(() => inside.Offers("Step 5"));
        await inside.Click(Icon.Leave);
        await inside.Until(() => inside.Popup.Contains("you will lose your progress", StringComparison.Ordinal));
        await inside.Click("Leave");
        await inside.EnterLobby();
    }

    /// <summary>
    /// The number is the step offered after the return. It is 4 where no game was finished, and 5
    /// where the game was won while the connection was cut.
    /// </summary>
    [Theory]
    [InlineData("on the map", 4)]
    [InlineData("while he searches opponents", 4)]
    [InlineData("until the end of his game", 5)]
    [InlineData("by a restart", 4)]
    public async Task In_the_last_call_a_player_who_has_lost_his_connection_returns_to_the_map(string lost, int step)
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        player.AllowLostConnection();
        world.Server.Do($"run {player.UserId} 4 3");
        await player.EnterMap();
        world.Server.Do("hunt end 0");
        switch (lost)
        {
            case "by a restart":
                player.Restart(saves: false);
                break;
            case "until the end of his game":
                await player.Click("Step 4");
                await player.Until(() => player.Scene == QuellinScenes.GameScene && player.Get<GameModel>().isGameInProgress);
                // The outcome is ordered before the cut. The 60 seconds without connection then
                // cover the end of the game, and after 61 the client can reconnect.
                world.Server.Do($"finish {player.UserId} won");
                world.Server.Do("cut 60");
                await player.Run(61);
                await player.Click("Reconnect");
                break;
            case "while he searches opponents":
                await player.Click("Step 4");
                await player.Until(() => player.Shows("Searching for opponents"));
                world.Server.Do($"reset {player.UserId}");
                break;
            // This is "on the map": the connection is reset while nothing else is going on.
            default:
                world.Server.Do($"reset {player.UserId}");
                break;
        }
        await player.Run(2);
        // A restart may lead through the login, so its button is pressed if it appears; the other
        // cases just wait for the step.
        await player.Until(() => !player.TryPress("Play as guest") && player.Offers($"Step {step}"));
        Assert.True(player.Shows("LAST CALL"));
        await player.PlayStep(step, "lost");
        // The lost game leaves two of three lives, so the run goes on even in the last call.
        await player.Until(() => player.Offers($"Step {step}"));
    }

    [Fact]
    public async Task A_new_event_does_not_refuse_a_player_because_of_the_old_ones_level()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        world.Server.Do("hunt next"); // it requires level 3
        var player = await world.SignedIn();
        world.Server.Do("hunt next");
        // Time for the client to learn of the second change. If it kept the level of the event it
        // signed in under, EnterMap would be refused and wait in vain.
        await player.Run(5);
        await player.EnterMap();
    }

    [Fact]
    public async Task The_end_of_the_last_run_leads_to_the_lobby_and_a_banner_says_why()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        // No lives are left, so the map opens with the offer to buy some. Declining it ends the
        // run, and as the event is over too, no new run can follow.
        world.Server.Do($"run {player.UserId} 4 0");
        await player.EnterMap();
        world.Server.Do("hunt end 0");
        await player.Click(Icon.Close); // no more lives
        await player.Click("End run");
        await player.Until(() => player.Shows("The treasure hunt is over."));
        await player.EnterLobby();
    }

    [Fact]
    public async Task A_player_is_told_if_the_connection_is_lost_while_he_buys_lives()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        world.Server.Do($"run {player.UserId} 4 0");
        await player.EnterMap();
        player.AllowErrors();
        // The price of new lives in coins. The cut follows without any time passing in between, so
        // the purchase gets no answer and the client has to say so by itself.
        await player.Click("4,000");
        world.Server.Do("cut 2"); // before the request has left
        await player.Until(() => player.Shows(QuellinConstants.NoAnswerText));
        await player.EnterLobby();
    }

    [Fact]
    public async Task A_chest_that_runs_out_on_the_map_is_lost_and_the_next_one_counts()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        world.Server.Do($"run {player.UserId} 2 3");
        // The chest has 15 seconds left, and part of them passes while the map is entered. The
        // wait of 30 below is therefore ample.
        world.Server.Do($"chest {player.UserId} 15");
        await player.EnterMap();
        var hunt = player.Get<TreasureHuntModel>();
        Assert.Equal(3, hunt.NextChestStep);
        await player.Until(() => hunt.NextChestStep == 7, 30);
        // The model has moved on to step 7; the chests on the map get two seconds to follow it.
        await player.Run(2);
        // ToDictionary throws on a repeated key, so this also checks that no step shows two
        // chests.
        var chests = player.All<MiniChestController>().ToDictionary(chest => chest.Step, chest => chest.State);
        Assert.False(chests.ContainsKey(3));
        Assert.Equal(ChestState.Counting, chests[7]);
    }

    [Fact]
    public async Task A_chest_that_runs_out_behind_the_result_is_lost_once_and_the_next_one_counts()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        world.Server.Do($"run {player.UserId} 4 3");
        await player.EnterMap();
        world.Server.Do($"chest {player.UserId} 60");
        // The result stays open for 60 seconds, as long as the chest has left when it is set, so
        // the chest runs out while the popup covers the map.
        await player.PlayStep(4, "lost", readFor: 60);
        // Back on the map the old chest must first be seen and then vanish, so the player notices
        // the loss.
        await player.Until(() => Chest(7) != null);
        await player.Until(() => Chest(7) == null, 10);
        // The wait also ends if the chest of step 7 comes back. The assertion below then fails at
        // once with a clear cause instead of a timeout.
        await player.Until(() => Chest(9)?.State == ChestState.Counting || Chest(7) != null, 10);
        Assert.Null(Chest(7));

        // Searches again on each call, because the controller of a chest disappears when the chest
        // is lost.
        MiniChestController? Chest(int step) => player.Find<MiniChestController>(chest => chest.Step == step);
    }

    [Fact]
    public async Task No_run_can_be_bought_after_the_event_has_ended()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await player.EnterMap();
        // Press acts at once and isn't awaited, so the event ends before the client has taken
        // another step.
        player.Press("5,000");
        world.Server.Do("hunt end 0"); // before the request has left
        await player.Until(() => player.Shows("Treasure Hunt event is over.\nTry to win next time."));
        await player.EnterLobby();

        // The event runs again for the second half, in which it ends while the player stands on
        // the map without a run. The offer to start one must then be gone.
        world.Server.Do("hunt end 600");
        player.Restart();
        await player.EnterLobby();
        await player.EnterMap();
        world.Server.Do("hunt end 0");
        await player.Until(() => player.Shows("The event\nis over"));
        await player.Run(1);
        player.Snapshot("hunt-map-over");
        Assert.False(player.Shows("Start the hunt"));
    }

    [Fact]
    public async Task The_search_for_opponents_times_out_and_can_be_repeated()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        world.Server.Do($"run {player.UserId} 4 3");
        await player.EnterMap();
        world.Server.Do($"send {player.UserId} [67,0,4,25000,900]"); // the server itself isn't searching
        await player.Until(() => player.Shows("Searching for opponents"));
        // The overlay must still be open after 29 seconds and give up within the next 3, so the
        // limit is around 30.
        await player.Run(29);
        Assert.True(player.Find<SearchingOpponentsOverlay>()!.IsOpen);
        await player.Until(() => player.Shows("No opponents were found. Please try again."), 3);
        // The failed search must leave nothing behind: the same step can be started again, this
        // time through a real request.
        await player.Click("Step 4");
        await player.Until(() => player.Scene == QuellinScenes.GameScene);
    }

    /// <summary>Each of these costs itself only, and the map can still be left.</summary>
    [Theory]
    [InlineData("[66,0,null,null]")]
    [InlineData("[66,0,[1,5000,0,null,[3],2],[0,3,0,0,null,null,0,0]]")]
    [InlineData("[66,0,[1,5000,500,null,[3],2],[0,3,0,0,null,null,0,0]]")]
    [InlineData("[67,0,99,20000,-5]")]
    [InlineData("[68,0,null]")]
    [InlineData("[68,0,[[1001,\"<size=300>\",\"\",0,4],null,[5,null,null,0,4],[6,\"a\",\"b\",0,4],[7,\"a\",\"b\",0,4],[8,\"a\",\"b\",0,4]]]")]
    [InlineData("[70,0]")]
    [InlineData("[71,0,5000,100,1]")]
    [InlineData("[72,0,1,40,[5,0,[[77,3]]],null,25000,100,9,44,-7,99,0]")]
    [InlineData("[73,0,-100,0,-1]")]
    [InlineData("[76,0,50,-5]")]
    public async Task An_invalid_message_does_not_block_the_map(string message)
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await player.EnterMap();
        world.Server.Do($"send {player.UserId} {message}");
        await player.Run(3);
        // Some messages may take the player off the map. Then it is enough that he reaches the
        // lobby.
        if (player.Scene == QuellinScenes.TreasureHuntScene)
        {
            // Popups have to be gone before the rest is tried. After that either a search is
            // cancelled or there is none, because an open overlay would cover the button for
            // leaving.
            await player.Until(() => player.Dismiss() && (player.TryPress("Cancel") || player.Find<SearchingOpponentsOverlay>() == null));
            await player.Run(1);
            await player.Click(Icon.Leave);
        }
        await player.EnterLobby();
    }
}
