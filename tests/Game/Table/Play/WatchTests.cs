/*
 * Plays with two clients in one world: a player, and a friend who first watches him and then takes
 * a seat.
 */
namespace Quellin.Game.Tests;

public class WatchTests
{
    [Fact]
    public async Task A_watcher_sees_the_friends_side_and_can_sit_down_and_play()
    {
        await using var player = await PlayedTable.Join();
        await player.PlayUntil(() => player.Model.GameState == FsmState.TURN_FINISHED);
        var watcher = await player.LetWatch();
        await player.PlayUntil(() => watcher.Held.Length > 0 && player.Held.Length == 8);
        Assert.Equal(player.Held.Length, watcher.Held.Length);
        // The watcher gets the right number of cards, but not which ones they are.
        Assert.All(watcher.Held, card => Assert.Equal(-1, card));
        Assert.Equal(player.Model.MyPosition, watcher.Model.MyPosition);

        watcher.Sit();
        await player.PlayUntil(() => watcher.Model.IsUserPlayer());
        Assert.NotEqual(player.Model.MyPosition, watcher.Model.MyPosition);
        int round = player.Model.round;
        await player.PlayUntil(() =>
        {
            // PlayUntil answers only for the player it is called on, so the condition itself
            // answers for the watcher.
            watcher.Answer();
            return player.Model.round > round;
        });
        Assert.All(watcher.Held, card => Assert.NotEqual(-1, card));
    }
}
