namespace Quellin.Game.Tests;

public sealed class JourneyTests
{
    [Fact]
    public async Task First()
    {
        await using var world = await World.Open(options => options with { IsDevelopment = true });
        var player = await world.SignedIn();
        await player.EnterTable(1);
        var playing = new TablePlayer(player, new Random(1));
        await player.Until(() =>
        {
            playing.Act();
            return player.Get<TrackRecorder>().Reports.Any(r => r.Operation == "LogGameResultClose");
        }, 6000);
        await player.Run(20);
        player.AllowErrors();
        var lines = world.Server.ReadReceived().Select(c => $"{c.At} {c.Hvid} {c.Path} {c.Call.ToJsonString()}");
        File.WriteAllText("/tmp/an_out.txt", string.Join("\n", lines) + "\n\n" + string.Join("\n", player.Get<TrackRecorder>().Reports));
    }
}
