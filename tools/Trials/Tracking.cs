/*
 * Checks that tracked calls survive the death of the process that sends them. Run keeps one local
 * server alive and starts this program repeatedly as a child, which gets the numbers still missing
 * on its input and sends them through a client whose folder all children share. Each number is a
 * level, so the server's records and the client's files show which calls exist. After the last
 * child, lost calls and calls credited to the wrong player are counted, and the cost of tracking
 * is measured separately.
 */
using System.Diagnostics;
using System.Text.Json;
using System.Text.RegularExpressions;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services;
using Quellin.Halvex.Services.Tests;
using Quellin.Server;

namespace Quellin.Trials;

/// <summary>A program that is killed again and again sends numbered calls of two players. No call may be lost.</summary>
static partial class Tracking
{
    const int CallsInARow = 100; // until the other player signs in

    // One batch in each frame would exceed the limits.
    static readonly BatchedTrackSettings hasty = new()
    {
        HighPrioritySettings = new(maxQueuedJobs: 20_000, maxConcurrentBatches: 1, maxBatchSize: 1000, interval: 0, maxRetries: 5),
        FloodTime = TimeSpan.Zero
    };

    public static int Run(string[] args)
    {
        // The child's entry; the three values are those that Run puts into its argument list
        // below.
        if (args is ["until-killed", var address, var files, var accounts]) return SendUntilKilled(address, files, accounts);
        int calls = args.Number("calls", 10_000), kills = args.Number("kills", 20);
        string home = Directory.CreateTempSubdirectory().FullName;
        string folder = Path.Combine(home, "client");
        using var server = new TrackingServer(Path.Combine(home, "server"));
        SessionCredentialData[] players = [server.FindAccount("a"), server.FindAccount("b")];
        string[] child = ["tracking", "until-killed", server.Address, folder, JsonSerializer.Serialize(players)];

        // Missing is evaluated to a list before the child starts, so the child's own writes can't
        // change what it is told to send.
        for (int kill = 0; kill < kills; kill++) RunChild(child, Missing(), TimeSpan.FromMilliseconds(Random.Shared.Next(400, 1500)));
        // The last child gets up to a minute to deliver what the earlier ones left in the folder,
        // and is stopped as soon as every number has arrived.
        RunChild(child, Missing(), TimeSpan.FromSeconds(60), until: () => server.Levels.Distinct().Count() == calls);
        var received = server.Received;
        // Repeated calls don't hide lost ones, because distinct levels are counted. With 10,000
        // calls, 10,003 records and 10,000 distinct levels, none is lost and three came twice,
        // which is reported but doesn't fail the trial.
        int lost = calls - server.Levels.Distinct().Count();
        int wrongPlayer = received.Count(call => call.Hvid != players[PlayerOf((int)call.Call["level"]!)].Hvid);
        var cost = TrackingCost.Measure(Path.Combine(home, "cost"));
        Console.WriteLine(JsonSerializer.Serialize(new
        {
            calls,
            arrived = calls - lost,
            lost,
            twice = received.Count - (calls - lost),
            wrongPlayer,
            cost.BytesPerIdleFrame,
            cost.MicrosecondsPerCall,
            cost.LongestLoadFrameMs
        }, JsonSerializerOptions.Web));
        Directory.Delete(home, recursive: true);
        return lost + wrongPlayer + cost.BytesPerIdleFrame == 0 ? 0 : 1;

        // Calls that the last process hadn't stored yet aren't lost, because the next one sends them again.
        IEnumerable<int> Missing() => Enumerable.Range(0, calls).Except(server.Levels).Except(ReadFiles(folder)).ToList();
    }

    /// <summary>
    /// Calls 0 to 99 belong to the first player, 100 to 199 to the second, 200 to 299 to the first
    /// again. Sender and checker both use this rule, so the expected player follows from the number
    /// alone.
    /// </summary>
    static int PlayerOf(int call) => call / CallsInARow % 2;

    /// <summary>
    /// Finds the calls that a killed client had already stored. Before the first child has run
    /// there is no folder, which means no calls.
    /// </summary>
    static IEnumerable<int> ReadFiles(string folder) => !Directory.Exists(folder) ? []
        : Directory.GetFiles(folder, "*", SearchOption.AllDirectories).SelectMany(File.ReadLines).Select(line => Level().Match(line))
            .Where(match => match.Success).Select(match => int.Parse(match.Groups[1].Value));

    static void RunChild(string[] arguments, IEnumerable<int> calls, TimeSpan time, Func<bool>? until = null)
    {
#pragma warning disable RS0030 // this program starts itself
        using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, arguments) { RedirectStandardInput = true })!;
#pragma warning restore RS0030
        // All numbers go in one line, since the child reads just one. With nothing missing it is
        // empty, and the child merely delivers stored calls.
        child.StandardInput.WriteLine(string.Join(' ', calls));
        // The condition is tested about every 100 ms while the child runs, so a kill can come that
        // much later than the given time.
        for (var running = Stopwatch.StartNew(); running.Elapsed < time && until?.Invoke() != true;) child.WaitForExit(100);
        child.Kill();
        // Kill doesn't wait for the end, but the next child must not share the folder with a dying
        // one.
        child.WaitForExit();
    }

    static int SendUntilKilled(string address, string folder, string accounts)
    {
        var players = JsonSerializer.Deserialize<SessionCredentialData[]>(accounts)!;
        Config.Current = new(Array.Empty<string>());
        var calls = new Queue<int>(Console.ReadLine()!.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse));
        using var client = new KitClient(address, folder, TimeProvider.System, hasty);
        client.SignIn(players[0]);
        using var pause = new ManualResetEventSlim();
        // Sends at most one call before each step of the loop, and keeps stepping once the queue
        // is empty so that stored calls still go out.
        for (; ; pause.Wait(millisecondsTimeout: 1))
        {
            if (calls.TryDequeue(out int call))
            {
                var player = players[PlayerOf(call)];
                // Signing in must come before the call is logged, or it would be credited to the
                // previous player. Neighbouring calls mostly share a player, so this happens at
                // the borders of the rows.
                if (client.Services.Client!.Session!.Hvid.Value != player.Hvid) client.SignIn(player);
                client.Track.LogLevel(call);
            }
            client.Loop.Step();
        }
    }

    /// <summary>
    /// Both ends are anchored, so a line cut off by a kill doesn't match and its call is sent
    /// again. A line that begins with "level":250, and ends with ,level yields 250.
    /// </summary>
    [GeneratedRegex("^\"level\":(\\d+),.*,level$")]
    private static partial Regex Level();

    /// <summary>
    /// Wraps the asynchronous local server for the synchronous trial by blocking on its tasks.
    /// Received asks the server anew at each access, so Levels can be polled while a child is
    /// sending.
    /// </summary>
    sealed class TrackingServer(string folder) : IDisposable
    {
        readonly LocalServer server = LocalServer.Start(new() { DataFolder = folder, ReceivedSize = 1 << 30 }).GetAwaiter().GetResult();

        public string Address => server.HttpBase;
        public IReadOnlyList<ReceivedCall> Received => server.ReadReceived();
        public IEnumerable<int> Levels => Received.Select(call => (int)call.Call["level"]!);

        public SessionCredentialData FindAccount(string device) => KitClient.FindAccount(server, device).GetAwaiter().GetResult();
        public void Dispose() => server.DisposeAsync().AsTask().GetAwaiter().GetResult();
    }
}
