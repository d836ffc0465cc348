/*
 * Checks the tools that other tests rely on: that logged errors fail a test, that waiting ends in
 * time, that a server restart keeps what was saved, and that clients in one process stay apart.
 * World owns the server and its clients, and reports the errors in their logs when it is disposed.
 */
namespace Quellin.Game.Tests;

/// <summary>The rig itself must report errors of the game.</summary>
public class WorldTests
{
    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task An_error_in_any_clients_log_fails_the_test_unless_it_is_allowed(bool isAllowed)
    {
        var world = await World.Open();
        world.Join();
        var second = world.Join();
        second.Get<IKeltraLogger>().E("Something broke.");
        // The error is already logged, so an allowance given later still covers it: lines are
        // judged at disposal.
        if (isAllowed) second.AllowErrors(line => line.Contains("broke"));
        // Disposed by hand instead of with "await using", so that the exception can be caught and
        // examined.
        var fault = await Record.ExceptionAsync(() => world.DisposeAsync().AsTask());
        Assert.Equal(!isAllowed, fault is InvalidOperationException { Message: var message } && message.Contains("client 2") &&
            message.Contains("Something broke."));
    }

    [Fact]
    public async Task Waiting_for_a_condition_times_out()
    {
        await using var world = await World.Open();
        var client = world.Join();
        double start = world.Now;
        // Nine seconds fit into the limit of ten; the twenty below do not. Both are measured by
        // the world's own clock.
        await client.Until(() => world.Now > start + 9, seconds: 10);
        await Assert.ThrowsAsync<TimeoutException>(() => client.Until(() => world.Now > start + 20, seconds: 10));
    }

    [Theory]
    [InlineData(true, 777), InlineData(false, 25_000)]
    public async Task A_restarted_server_has_its_saved_data(bool saves, long chips)
    {
        await using var world = await World.Open();
        var client = await world.SignedIn();
        client.AllowErrors(); // of the line
        await world.Run(2); // it saves once a second
        world.Server.Do($"chips {client.UserId} 777");
        // Seeing 777 on the client proves that the server has applied the change before it stops.
        if (saves) await client.Until(() => client.Get<UserModel>().user.chips == 777); // else the next second would save it
        await world.StopServer(saves);
        // The client must have noticed the loss first, or it could pass for connected while the
        // new server starts.
        await client.Until(() => !client.Get<INetworkService>().IsConnected);
        await world.StartServer();
        client.Restart(saves);
        await client.EnterLobby();
        Assert.Equal(chips, client.Get<UserModel>().user.chips);
    }

    [Fact]
    public async Task Players_at_one_table_have_their_own_devices_and_screens()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var first = await world.SignedIn();
        var second = await world.SignedIn();
        world.Server.Do($"chips {first.UserId} 1234567");
        await first.Until(() => first.Shows("1,234,567"));
        Assert.False(second.Shows("1,234,567"));
        first.Snapshot("rig-lobby");

        await world.SeatTogether(first, second);
        foreach (var client in (Client[])[first, second])
        {
            // Called for its effect, not its result: DeviceInfo is static, and after a Get it must
            // answer for this client.
            client.Get<UserModel>();
            Assert.Equal(client.Device, Halvex.Web.DeviceInfo.DeviceUniqueIdentifier);
            Assert.True(client.Get<GameModel>().IsUserPlayer());
        }
        second.Snapshot("rig-table");
    }
}
