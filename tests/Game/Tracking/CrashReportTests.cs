/*
 * Provokes an error that is survived and then reports a crash, to check what the written report
 * holds and what it leaves out.
 */
using System.Text;

namespace Quellin.Game.Tests;

public class CrashReportTests
{
    [Fact]
    public async Task A_crash_report_contains_player_earlier_errors_and_the_end_of_the_log()
    {
        await using var world = await World.Open();
        var player = world.Join();
        player.AllowErrors();
        await player.SignIn();
        player.Get<IKeltraLogger>().E("A step failed.", new InvalidOperationException("survived"));
        player.Get<IKeltraLogger>().I("last words");
        // The last log line must have reached LastLines before the report is written, or its end
        // could be missing.
        await player.Until(() => player.LastLines.Any(line => line.EndsWith("last words")));
        var reporter = (LocalCrashReporter)player.Get<ICrashReporter>();
        reporter.Write(new FormatException("broken"));
        string report = Encoding.UTF8.GetString(player.Get<DataFolder>().Read("crash-report.txt")!);
        Assert.StartsWith("User: 1001\nCrash: System.FormatException: broken\n\nFaults before:\nSystem.InvalidOperationException: survived\n", report);
        // With (?s) the dots also match line breaks, so this checks the order of three entries
        // across the log.
        Assert.Matches("(?s)WebServerLoginCommand started.*A step failed.*last words", report);
        // Neither the device id nor the login token may leave the computer in a report.
        Assert.DoesNotContain(player.Device, report);
        Assert.DoesNotContain(player.Get<HalvexModel>().Token!, report);
    }
}
