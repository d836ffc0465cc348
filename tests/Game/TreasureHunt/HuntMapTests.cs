namespace Quellin.Game.Tests;

public class HuntMapTests
{
    [Fact]
    public async Task A_run_begins_on_the_map()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        player.Get<JoinTreasureHuntRequestSignal>().Dispatch();
        await player.Until(() => player.Shows("EVENT RULES"));
        await player.Run(1);
        player.Snapshot("hunt-rules");
        await player.EnterMap();
        player.Snapshot("hunt-start");
        await player.Click("5,000");
        await player.Until(() => player.Shows("Searching for opponents"));
        await player.Run(1);
        player.Snapshot("hunt-search");
        await player.Click("Cancel");
        await player.Run(2);
        player.Snapshot("hunt-map");
    }
}

static class HuntMoves
{
    public static async Task EnterMap(this Client player)
    {
        await player.Until(() => player.Dismiss() && player.Scene == QuellinScenes.TreasureHuntScene);
        await player.Run(1);
    }
}
