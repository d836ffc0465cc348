/*
 * Checks two services beside the game itself: the experiments fetched during a login, which may
 * fail but not hold the player up, and the tracking calls, which must stay apart when several
 * clients share a process. Track builds a tracking package for one client.
 */
using Quellin.Halvex.Services;

namespace Quellin.Game.Tests;

public sealed class ServiceKitTests
{
    [Theory]
    [InlineData("slow 11000")]
    [InlineData("fail 503")]
    [InlineData("garbage")]
    [InlineData("none")]
    public async Task The_lobby_waits_at_most_ten_seconds_for_the_experiments(string fault)
    {
        await using var world = await World.Open();
        var player = world.Join();
        player.AllowErrors();
        world.Server.Do($"http assignments {fault}");
        double start = world.Now;
        await player.SignIn();
        // Ten seconds are for the experiments and one is for the login itself. An answer that
        // takes 11 seconds would break the limit if the login waited for it.
        Assert.InRange(world.Now - start, 0, 11);
        Assert.Null(player.Get<IExperimentsVaroService>().GetVariantForExperiment(VaroExperiments.CcpaAllGames));
        // The fault is used up by the first login, so the second one gets the experiments and has
        // a variant to return.
        await player.SignIn();
        Assert.Equal("control", player.Get<IExperimentsVaroService>().GetVariantForExperiment(VaroExperiments.CcpaAllGames));
    }

    [Fact]
    public async Task Several_games_in_one_process_send_their_own_calls()
    {
        await using var world = await World.Open();
        Client[] players = [await world.SignedIn(), await world.SignedIn()];
        using var first = Track(players[0]);
        using (var second = Track(players[1]))
        {
            first.Service!.LogCount("game", 1);
            second.Service!.LogCount("game", 2);
            await players[0].Until(() => Games() == "1001:1 1002:2");
        }
        // The second package is disposed before its client restarts. The first has to go on
        // sending, which the value 3 shows.
        players[1].Restart();
        first.Service.LogCount("game", 3);
        await players[0].Until(() => Games() == "1001:1 1001:3 1002:2");

        // Sorting makes the text independent of the order in which the calls of the two clients
        // arrive.
        string Games() => string.Join(' ', world.Server.ReadReceived()
            .Where(call => (string?)call.Call["counter"] == "game").Select(call => $"{call.Hvid}:{call.Call["value"]}").Order());
    }

    static TrackPackage Track(Client player)
    {
        var provider = player.Get<HalvexPackageProvider>();
        return new(provider.ServicesCommon, provider.HeartBeat, provider.NetPackage, player.Get<DataFolder>().Path("test-calls"));
    }
}
