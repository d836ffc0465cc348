/*
 * Checks how a game finds a running server through what SharedServer.Announce leaves in a data
 * folder, and when SharedServer.Start gives way to another server. Find has to return null unless
 * the announced server really answers for that folder.
 */
namespace Quellin.Server.Tests;

public class SharedServerTests
{
    [Fact]
    public async Task Games_find_the_server_while_it_runs()
    {
        await using var fixture = await ServerFixture.Open();
        // A running server can't be found before it is announced.
        Assert.Null(await SharedServer.Find(fixture.Folder));
        SharedServer.Announce(fixture.Server, fixture.Folder);
        Assert.Equal(new(new(fixture.Server.HttpBase), fixture.Server.SigningKey), await SharedServer.Find(fixture.Folder));

        Task<SharedServer?> afterwards = null!;
        // The search begins after the old server has stopped and before the new one starts, and is
        // awaited only later.
        await fixture.Restart(() => afterwards = SharedServer.Find(fixture.Folder));
        Assert.Null(await afterwards);
        Assert.Null(await SharedServer.Find(fixture.Folder)); // the address of the first one
    }

    [Fact]
    public async Task Another_program_at_the_same_port_is_not_taken_for_the_server()
    {
        await using var stranger = await ServerFixture.Open();
        var folder = Directory.CreateTempSubdirectory("quellin-server-");
        // The announced address does answer, but its server works with a different folder.
        SharedServer.Announce(stranger.Server, folder.FullName); // left by an earlier server
        Assert.Null(await SharedServer.Find(folder.FullName));

        int http = new Uri(stranger.Server.HttpBase).Port, game = stranger.Server.GamePort;
        // Each pass takes only one of the two ports, so the message must name the port that is
        // really in conflict.
        foreach (var (options, taken) in (IEnumerable<(ServerOptions, int)>)[(new() { HttpPort = http }, http), (new() { GamePort = game }, game)])
        {
            var fault = await Assert.ThrowsAsync<IOException>(() => SharedServer.Start(options with { DataFolder = folder.FullName }));
            Assert.Contains($"Another program on this computer is in the way: it uses port {taken}.", fault.Message);
        }
        Assert.Null(await SharedServer.Find(folder.FullName));
        // No fixture owns this folder, so the test deletes it itself.
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task A_second_server_leaves_the_players_to_the_first()
    {
        await using var first = await ServerFixture.Open();
        SharedServer.Announce(first.Server, first.Folder);
        Assert.Null(await SharedServer.Start(new ServerOptions { DataFolder = first.Folder }));
        Assert.NotNull(await SharedServer.Find(first.Folder));
    }
}
