/*
 * Plays two whole games with one client, restarted in between, and compares the tracking calls
 * that the server received with the expected lines. ReadReports turns a call into one line of
 * text, and Fill puts the values of this machine and table into the templates. The first run must
 * report its steps once and in order, the second must not repeat what belongs to a first game.
 */
using Quellin.Halvex.Web;

namespace Quellin.Game.Tests;

public sealed class JourneyTests
{
    /// <summary>
    /// Names in braces are replaced by Fill, while &lt;device&gt; is expected literally. Two spaces
    /// in a row mean that a call has no values between its type and its taxonomy.
    /// </summary>
    const string Login = """
        1001 count session 1 started/cold_start
        1001 visit  ///1
        1001 count sku 1 1/{system}/{model}/Unknown/Unknown
        1001 count notification 1 game/push_notif/all/unknown/unknown
        1001 associate unique_device_identifier <device> unknown/0.9.20/{environment}/Android_id/Client
        1001 associate unique_device_identifier Unknown unknown/0.9.20/{environment}/Google_aid/Client
        1001 associate screen_details  //0*0/0
        1001 count device_name 1 ////Unknown
        """;

    const string Arrival = """
        1001 count funnel loading
        1001 associate snuid_device_mapping <device> 24 1001 <device>
        1001 adjust_install
        1001 count funnel lobby
        1001 count ping 1 1/<device>/{adid}
        """;

    /// <summary>
    /// Needs the room and the bet of the table, so Fill has to run after the player has sat down.
    /// </summary>
    const string FirstSteps = """
        1001 count funnel table/{room}
        1001 count game_start {bet} classic/{room}/play_now/7:-7:not_private:chat:normal/25000:100
        1001 count funnel table/{room}/deal_start
        1001 count funnel table/{room}/deal_end
        1001 count funnel table/{room}/bid_start
        1001 count funnel table/{room}/bid_end
        """;

    [Fact]
    public async Task The_steps_of_the_first_game_are_tracked_once_and_in_order()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        int deals = 0;
        player.Get<UpdatedUserHandSignal>().Add(_ => deals++);
        await PlayGame(player);
        var told = player.ReadReports();
        // These calls are compared apart from the others, so their place among them does not
        // matter.
        Assert.Equal(["1001 install HalvexStudio", $"1001 language {DeviceInfo.LocaleCode} os_locale", "1001 demographic Guest1001"], told.Where(IsUrgent));
        string[] expected = Fill(player, $"{Login}\n{Arrival}\n{FirstSteps}");
        string[] others = [.. told.Where(line => !IsUrgent(line))];
        // Just the beginning is fixed; what follows depends on how the game goes.
        Assert.Equal(expected, others[..expected.Length]);
        string[] funnel = [.. others.Where(line => line.Contains("funnel"))];
        Assert.Equal(funnel.Distinct(), funnel);
        Assert.Contains($"1001 count funnel table/{player.Get<GameModel>().RoomId}/card_throw", funnel);
        Assert.EndsWith("/game_result_close", funnel[^1]);
        Assert.True(deals > 1); // so that a report of each round would be noticed
        Assert.Single(others.TakeWhile(line => !line.Contains("game_end")), line => line.Contains("game_start"));
        Assert.Single(others, line => line.Contains("game_end"));

        player.Restart();
        await player.EnterLobby();
        await PlayGame(player);
        // The server returns the calls of both runs, so those already read are skipped.
        string[] again = [.. player.ReadReports().Skip(told.Count).Where(line => !line.Contains("ping"))];
        Assert.DoesNotContain(again, line => line.Contains("install") || line.Contains("mapping"));
        Assert.Empty(again.Intersect(funnel));
        Assert.Contains("1001 session  online", again);
        Assert.Single(again, line => line.Contains("ended/cold_close"));
        // Intersect keeps the order of its first sequence, so equality shows that the login calls
        // came again, complete and in the same order.
        Assert.Equal(Fill(player, Login), again.Intersect(Fill(player, Login)));
    }

    /// <summary>
    /// The second word of a line is the type of the call, after the user id.
    /// </summary>
    static bool IsUrgent(string line) => line.Split(' ')[1] is "install" or "language" or "demographic" or "session";

    /// <summary>
    /// Line endings are unified before the split, or a source file saved with CRLF would leave a
    /// carriage return on the lines.
    /// </summary>
    static string[] Fill(Client player, string lines) => lines
        .Replace("{environment}", BuildInfo.BuildType == BuildType.PRODUCTION ? "Production" : "Development")
        .Replace("{system}", DeviceInfo.OperatingSystem)
        .Replace("{model}", DeviceInfo.DeviceModel)
        .Replace("{room}", $"{player.Get<GameModel>().RoomId}")
        .Replace("{bet}", $"{player.Get<GameModel>().betAmount}")
        .Replace("{adid}", player.Get<IAttributionLayer>().Id)
        .ReplaceLineEndings("\n")
        .Split('\n');

    static async Task PlayGame(Client player)
    {
        player.Press("Play now");
        await player.Until(() => player.Scene == QuellinScenes.GameScene);
        var hands = new TablePlayer(player, new Random(1));
        var reports = player.Get<TrackRecorder>().Reports;
        // The condition also plays: Act makes the player's moves as it is polled, and the closing
        // report is looked for once there is nothing to do. The fixed seed repeats the same random
        // choices.
        await player.Until(() => !hands.Act() && reports.Exists(report => report.Operation == nameof(IHTrackManager.LogGameResultClose)), seconds: 3000);
        await player.Run(6); // calls leave together
    }
}
