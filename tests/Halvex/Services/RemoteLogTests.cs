/*
 * Sends log lines and performance metrics through a LogPackage and checks what the local server
 * receives. Each test opens a ServiceWorld and then a LogPackage that shares the services and
 * heartbeat of the current client but stores its entries in a logs folder of its own. Disposing
 * that package and opening another one plays a restart, after which stored entries must be sent.
 * Frames run by the world drive the sending.
 */
namespace Quellin.Halvex.Services.Tests;

using Quellin.Halvex.Core;
using Quellin.Halvex.Services.RemoteLog;

public sealed class RemoteLogTests
{
    [Fact]
    public async System.Threading.Tasks.Task Lines_from_before_the_login_survive_a_restart_and_arrive()
    {
        await using var world = await ServiceWorld.Open();
        // The package is closed before any login, so the line can reach the server only by way of
        // the disk. The nested exception shows that the message is that of the innermost
        // exception, while the type names are joined from the outside in.
        using (var log = Open(world)) Write(log, "early", new InvalidOperationException("outer", new FormatException("inner")));
        world.StartClient();
        // Opened after StartClient because Open takes the services of the current client, and the
        // previous client is disposed by then.
        using var later = Open(world);
        world.Pass(11);
        await world.SignIn();
        Write(later, "late");
        world.Until(() => world.Server.ReadReceived().Count == 2);

        // Entries are looked up by message, so the test does not depend on whether the stored or
        // the new line arrives first.
        var entries = world.Server.ReadReceived().ToDictionary(entry => (string)entry.Call["message"]!, entry => entry.Call);
        Assert.Equal(("error", "inner", "InvalidOperationException-FormatException"),
            ((string)entries["early"]["level"]!, (string)entries["early"]["exceptionMessage"]!, (string)entries["early"]["exceptionType"]!));
        Assert.Equal(("Halvex.Core.Tasks", "1", "2"),
            ((string)entries["late"]["PackageName"]!, (string)entries["late"]["EngineTech"]!, (string)entries["late"]["appId"]!));
    }

    [Fact]
    public async System.Threading.Tasks.Task Lines_that_cannot_be_sent_wait_for_the_next_start()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        world.Server.Do("services 503");
        using (var log = Open(world))
        {
            // The event reports the failed sending as a drop, yet the entry has to stay on disk.
            // Waiting for it makes sure that the attempt is over before the package is closed and
            // the server answers normally again.
            int dropped = 0;
            ((BatchedLogService)log.Service!).OnCallDropped += (_, _) => dropped++;
            Write(log, "kept");
            world.Until(() => dropped == 1);
        }
        world.Server.Do("services 0");
        using var later = Open(world);
        world.Until(() => world.Server.ReadReceived().Count == 1);
    }

    [Fact]
    public async System.Threading.Tasks.Task Calls_of_other_services_are_logged_but_not_those_of_the_log_itself()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        using var log = Open(world);
        Config.RegisterAppender("remote", new LogServiceAppender(null, log.Service!, "2"));
        // The pattern matches every logger name, so the lines about the log's own requests would
        // reach the appender too if they were not held back.
        Config.Current = new([new Config.LogConfig(true, LogLevel.Info, ".*", ["remote"], null, safeMode: false)]);
        world.Client.Track.LogCount("x");
        world.Until(() => Lines().Any(line => line.StartsWith("Request #") && line.Contains("track/")));
        world.Pass(20);
        // By now the lines caused by the tracked call have arrived. If sending a log line produced
        // another line, the count would go on growing during the next 60 seconds.
        int count = Lines().Count();
        world.Pass(60);
        Assert.Equal(count, Lines().Count());

        IEnumerable<string> Lines() => world.Server.ReadReceived().Select(call => (string?)call.Call["message"]).OfType<string>();
    }

    [Fact]
    public async System.Threading.Tasks.Task Measurements_have_their_values_by_name()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        using var log = Open(world);
        // Values given to the constructors are written even when null, as levelId shows, whereas
        // BuildId and Category appear only in the metrics that set them. The metric name comes
        // last.
        log.Service!.LogPerformance([new PerformanceMetricStutterLast60Seconds("s", "0.5") { BuildId = "b" }, new PerformanceMetricLevelUp(null)]);
        log.Service.LogPerformance(new PerformanceMetricLoginFunnel("") { Category = "c" });
        world.Until(() => world.Server.ReadReceived().Count == 3);
        Assert.Equal(
            [
                """{"buildId":"b","sessionId":"s","stutterRate":"0.5","metric":"stutter_last_60_seconds"}""",
                """{"levelId":null,"metric":"level_up"}""",
                """{"category":"c","loginType":null,"context":null,"funnelStep":null,"metric":"login_funnel"}"""
            ], world.Server.ReadReceived().Select(metric => metric.Call.ToJsonString()));
    }

    [Fact]
    public async System.Threading.Tasks.Task The_same_entry_can_be_logged_twice()
    {
        await using var world = await ServiceWorld.Open();
        await world.SignIn();
        var entry = new LogEntry("info", new() { ["message"] = "again" });
        using (var log = Open(world))
        {
            // The same object is passed twice, so the storage must not treat the second as a
            // duplicate, and after sending it must remove both. A copy left behind would arrive as
            // a third call once the package is opened again.
            log.Service!.Log([entry, entry]);
            world.Until(() => world.Server.ReadReceived().Count == 2);
            world.Pass(1);
        }
        using var later = Open(world);
        world.Pass(11);
        Assert.Equal(2, world.Server.ReadReceived().Count);
    }

    [Fact]
    public async System.Threading.Tasks.Task A_disposed_remote_log_accepts_no_entries()
    {
        await using var world = await ServiceWorld.Open();
        var log = Open(world);
        // The service is kept in a variable so that the calls below reach the disposed object
        // itself.
        var service = log.Service!;
        log.Dispose();
        Assert.False(service.Log([new("info", new() { ["message"] = "late" })]).Result.IsSuccessful);
        Assert.False(service.LogPerformance(new PerformanceMetricLevelUp("3")).Result.IsSuccessful);
    }

    /// <summary>
    /// Has to be called again after StartClient, since the package is tied to the client that is
    /// current now.
    /// </summary>
    static LogPackage Open(ServiceWorld world) => new(world.Client.Services, world.Client.HeartBeat, Path.Combine(world.Folder, "logs"));

    /// <summary>
    /// Writes straight to an appender at error level, without the logging configuration. The logger
    /// name is the full name of Batcher, from which the expected PackageName is taken.
    /// </summary>
    static void Write(LogPackage log, string message, Exception? e = null) =>
        new LogServiceAppender(null, log.Service!, "2").WriteMessage(LogLevel.Error, typeof(Batcher<>).FullName!, message, e);
}
