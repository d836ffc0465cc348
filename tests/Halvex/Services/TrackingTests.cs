namespace Quellin.Halvex.Services.Tests;

public sealed class TrackingTests
{
    [Fact]
    public async Task Calls_from_before_the_login_arrive_once_and_in_order_after_a_restart()
    {
        await using var world = await ServiceWorld.Open();
        string[] counters = [.. Enumerable.Range(0, 1500).Select(i => $"c{i}")];
        foreach (string counter in counters) world.Client.Track.LogCount(counter);
        world.Pass(120);
        Assert.Empty(world.Client.Dropped);

        world.StartClient();
        await world.SignIn();
        world.Until(() => world.Received.Count >= counters.Length);
        world.Pass(20);
        Assert.Equal(counters.Select(counter => $"1001 count {counter}"), world.Received);
        world.StartClient();
        await world.SignIn();
        world.Pass(20);
        Assert.Equal(counters.Length, world.Received.Count);
    }

    [Fact]
    public async Task What_cannot_be_sent_is_reported_and_arrives_after_a_restart()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        world.Server.Do("services 503");
        world.Client.Track.LogLevel(3);
        world.Client.Track.LogCount("lost");
        world.Until(() => world.Client.Dropped.Count == 2);
        Assert.Equal([("count", TrackCallDroppedCause.MaxRetriesReached), ("level", TrackCallDroppedCause.MaxRetriesReached)], world.Client.Dropped);
        Assert.Equal(7, world.Frames.Log.Count(line => line.Contains("Service Call to track/logMulti completed")));

        world.Server.Do("services 0");
        world.Client.Track.LogCount("later");
        world.Until(() => world.Client.Delivered == 1);
        world.StartClient();
        await world.SignIn();
        world.Until(() => world.Received.Count == 3);
        Assert.Equal(["1001 count later", "1001 count lost", "1001 level"], world.Received.Order());
    }

    [Fact]
    public async Task What_is_refused_is_reported_and_gone()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        world.Server.Do("services 401");
        world.Client.Track.LogCount("refused");
        world.Until(() => world.Client.Dropped.Count == 1);
        Assert.Equal([("count", TrackCallDroppedCause.Canceled)], world.Client.Dropped);
        Assert.Equal(0, world.Client.Delivered);
        world.Server.Do("services 0");
        world.StartClient();
        await world.SignIn();
        world.Pass(20);
        Assert.Empty(world.Received);
    }

    [Fact]
    public async Task Each_players_calls_arrive_as_his()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn("a");
        world.Server.Do("services 503 1001");
        world.Client.IsOffline = true;
        world.Pass(11);
        world.Client.Track.LogLevel(1);
        var second = await world.SignIn("b");
        world.Client.Track.LogLevel(2);
        world.Client.IsOffline = false;
        world.Until(() => world.Client.Delivered == 1);
        Assert.Equal(["1002 level"], world.Received);
        Assert.Equal(second.Hvid, world.Client.Services.Client!.Session!.Hvid.Value);

        await world.RestartServer();
        world.Client.SignIn(second);
        world.Until(() => world.Received.Count == 2);
        world.Pass(20);
        Assert.Equal(["1002 level", "1001 level"], world.Received);
    }
}
