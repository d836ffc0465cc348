/*
 * Follows a player through a hunt as he would click it: rules, prizes, entry fee, steps, chests,
 * lives and grand prize. Each test sets chips, cash or a run on the server, performs the clicks,
 * and compares texts, counters and offered buttons; Snapshot keeps pictures on the way. HuntMoves
 * at the end holds the shared moves, of which EnterMap must come before PlayStep, since PlayStep
 * expects the map and returns to it.
 */
using Quellin.Controls;
using Quellin.Look;

namespace Quellin.Game.Tests;

/// <summary>The player's way through an event, by pointer and against the server.</summary>
public class HuntMapTests
{
    [Fact]
    public async Task The_entry_fee_is_paid_once_even_if_the_search_is_repeated()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        player.Snapshot("lobby-rooms");
        await player.Click("Treasure Hunt");
        await player.Until(() => player.Shows("EVENT RULES"));
        await player.Run(1);
        player.Snapshot("hunt-rules");
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Run(1);
        player.Snapshot("hunt-start");

        await player.Click("Prizes");
        await player.Run(1);
        Assert.Contains("3 Table Colors", player.Popup, StringComparison.Ordinal);
        player.Snapshot("hunt-prizes");
        player.Stage.Type(new KeyPress(Key.Escape));

        // 100 chips don't cover the fee of 5,000, so the click has to open the shop instead of
        // starting a search.
        world.Server.Do($"chips {player.UserId} 100");
        await player.Run(1);
        await player.Click("5,000");
        await player.Until(() => player.Find<ShopController>()!.IsOpen);
        player.Stage.Type(new KeyPress(Key.Escape));
        world.Server.Do($"chips {player.UserId} 25000");
        await player.Run(1);

        await player.Click("5,000");
        // A second press right after the first must not pay again.
        player.TryPress("5,000");
        await player.Until(() => player.Shows("Searching for opponents"));
        await player.Run(1);
        player.Snapshot("hunt-search");
        await player.Click("Cancel");
        await player.Run(2);
        player.Snapshot("hunt-map");
        // The run exists since the first payment, so the search is repeated from step 1 and costs
        // nothing.
        await player.Click("Step 1");
        await player.Click("Cancel");
        await player.Run(3);
        // 25,000 less one fee of 5,000. A second fee for the double press or the repeated search
        // would leave 15,000 or less.
        Assert.True(player.Shows("20,000"));

        await player.Click(Icon.Leave);
        await player.EnterLobby();
        await player.Click("Treasure Hunt");
        await player.Until(() => player.Offers("Step 1"));
        await player.Run(1);
        Assert.Equal("", player.Popup); // the rules open by themselves only once
    }

    [Fact]
    public async Task A_run_shows_won_steps_a_chest_and_a_lost_heart()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        world.Server.Do($"run {player.UserId} 2 3");
        await player.EnterMap();

        await player.PlayStep(2, "won", "hunt-found", "hunt-result");
        await player.Until(() => player.Offers("COLLECT"));
        Assert.True(player.Shows("2,000 COINS"));
        player.Snapshot("hunt-chest");
        player.Press("COLLECT");
        await player.Until(() => player.Offers("Step 3"));
        // Gives the counter time to reach the new amount, after which it must agree with the chips
        // in the model.
        await player.Run(4);
        player.Snapshot("hunt-map-after-chest");
        Assert.Equal(player.Get<UserModel>().user.chips, player.ShownChips());

        await player.PlayStep(3, "lost");
        await player.Until(() => player.Offers("Step 3"));
        // The run began with three lives; the win kept them and the loss took one.
        Assert.Equal(2, player.Find<PlayerLifeController>()!.Lives);
    }

    [Fact]
    public async Task After_the_grand_prize_a_new_run_can_begin()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        // Step 10 is the last one, so winning it ends the run and brings the grand prize instead
        // of another step.
        world.Server.Do($"run {player.UserId} 10 3");
        await player.EnterMap();
        await player.PlayStep(10, "won");

        // The grand prize consists of five rewards shown one after the other. Each has to be
        // collected before the next appears, and only then is the fee for a new run offered.
        for (int reward = 1; reward <= 5; reward++)
        {
            await player.Until(() => player.Offers("COLLECT"));
            player.Snapshot(reward == 1 ? "hunt-grand-prize" : $"hunt-grand-prize-{reward}");
            player.Press("COLLECT");
        }
        await player.Until(() => player.Offers("5,000"));
        await player.Run(4);
        Assert.Equal(player.Get<UserModel>().user.chips, player.ShownChips());
        player.Snapshot("hunt-again");
    }

    [Fact]
    public async Task Lives_can_be_bought_or_declined_when_the_last_one_is_lost()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        // One life is left, so the next loss brings up the offer: 4,000 coins or 40 of the cash
        // currency.
        world.Server.Do($"run {player.UserId} 5 1");
        await player.EnterMap();
        await player.PlayStep(5, "lost");
        await player.Until(() => player.Offers("4,000"));
        await player.Run(1);
        Assert.True(player.Shows("HEY, DON'T GIVE UP YET!\nYOU CAN STILL WIN!"));
        player.Snapshot("hunt-refill");

        player.Stage.Type(new KeyPress(Key.Escape)); // the offer waits
        // Leaving doesn't answer the offer, so it has to be there again when the map is entered
        // anew.
        await player.EnterLobby();
        await player.EnterMap();
        // One less than the price of 40, so the click leads to the shop.
        world.Server.Do($"cash {player.UserId} 39");
        await player.Run(1);
        await player.Click("40");
        await player.Until(() => player.Find<ShopController>()!.IsOpen);
        player.Stage.Type(new KeyPress(Key.Escape));
        world.Server.Do($"cash {player.UserId} 100"); // as if he had bought some
        await player.Run(1);
        await player.Click("40");
        await player.Until(() => player.Offers("Step 5"));
        // Three lives again, and 100 - 40 = 60 cash: the attempt that ended in the shop has cost
        // nothing.
        Assert.Equal((3, 60), (player.Find<PlayerLifeController>()!.Lives, player.Get<UserModel>().user.Cash));

        world.Server.Do($"run {player.UserId} 5 0");
        // The run was replaced on the server, and the map is entered again to show it.
        await player.Click(Icon.Leave);
        await player.EnterLobby();
        await player.EnterMap();
        await player.Click(Icon.Close);
        // Declining has to be confirmed. "Go back" returns to the offer, which can then be closed
        // a second time, and only "End run" gives up the run.
        await player.Click("Go back");
        await player.Click(Icon.Close);
        await player.Run(1);
        player.Snapshot("hunt-decline");
        await player.Click("End run");
        await player.Until(() => player.Offers("5,000"));
    }
}

/// <summary>
/// Moves shared by the tests of the map and of the events. They wait by polling, so they fail by
/// running out of time when the expected scene or button doesn't appear.
/// </summary>
static class HuntMoves
{
    /// <summary>From the lobby to the map, with nothing in the way.</summary>
    public static async Task EnterMap(this Client player)
    {
        await player.Click("Treasure Hunt");
        await player.Until(() => player.Scene == QuellinScenes.TreasureHuntScene);
        // Popups may open by themselves shortly after the scene does. Dismissing them without this
        // pause could succeed before they are there.
        await player.Run(3);
        await player.Until(player.Dismiss);
    }

    /// <summary>Plays the game of a step and goes back to the map.</summary>
    /// <param name="end">"won" or "lost".</param>
    /// <param name="readFor">How many seconds the result stays open.</param>
    public static async Task PlayStep(this Client player, int step, string end, string? curtain = null, string? result = null, int readFor = 1)
    {
        await player.Click($"Step {step}");
        if (curtain != null)
        {
            // The pattern needs a curtain that exists and is fully opaque, so the picture isn't
            // taken during the fade.
            await player.Until(() => player.Find<TreasureHuntLoadingController>() is { Alpha: 1 });
            await player.Run(1);
            player.Snapshot(curtain);
        }
        await player.Until(() => player.Scene == QuellinScenes.GameScene && player.Get<GameModel>().isGameInProgress);
        // The outcome is ordered only once the game is running, as it applies to the player's
        // current game.
        player.Server.Do($"finish {player.UserId} {end}");
        // The fixed seed makes the random choices the same in each run.
        var hands = new TablePlayer(player, new(1));
        // The right side is false whatever Act returns; it only plays a move on each poll until
        // the result opens, for at most 300 seconds.
        await player.Until(() => player.Find<Popup>() is TreasureHuntResultPopup || (hands.Act() && false), 300);
        await player.Run(readFor);
        if (result != null) player.Snapshot(result);
        await player.Click("Continue");
        await player.Until(() => player.Scene == QuellinScenes.TreasureHuntScene);
    }

    /// <summary>
    /// For buttons known by their icon instead of a text. The button is looked up again on each
    /// poll, so one that appears late or can't be pressed yet is simply tried again.
    /// </summary>
    public static Task Click(this Client player, Icon sign) =>
        player.Until(() => player.Find<Button>(button => button.Icon == sign) is { } button && player.TryPress(button));

    /// <summary>
    /// What the counter displays, which can lag behind the model's chips while it is changing. A
    /// counter must be on the screen, or this throws.
    /// </summary>
    public static long ShownChips(this Client player) => player.Find<CurrencyCounter>()!.Shown;
}
