/*
 * Runs the services without a game, so that tests can watch tracking calls being delivered or
 * dropped. The constructor builds the parts in the order they depend on each other: main loop,
 * dispatcher, network, services and tracking. A test gets an account from the server with
 * FindAccount, passes it to SignIn and then drives the loop itself. IsOffline simulates a lost
 * network, and IsBusy tells whether work on other threads still has to end before the outcome can
 * be judged.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Quellin.Server;

namespace Quellin.Halvex.Services.Tests;

using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

/// <summary>A program that only uses the services. Its folder isn't deleted with it.</summary>
sealed class KitClient : IDisposable
{
    static readonly HttpClient http = new();
    static readonly byte[] key = new byte[TokenProtector.KeySize];

    /// <summary>
    /// Changed by several threads, so it is only accessed through Interlocked and Volatile.
    /// </summary>
    int workingThreads;

    public KitClient(string address, string folder, TimeProvider clock, BatchedTrackSettings? settings = null)
    {
        Loop = new(clock);
        // Subscribed before the other parts exist, so no work that they start is missed.
        Loop.WorkStarted += Count;
        // Current is static, so the client created last decides which loop is in use.
        MainLoop.Current = Loop;
        Dispatcher = new();
        var net = new NetSettings { ApiHost = "127.0.0.1" };
        // Look is passed as a method and not as a value, so a later change of IsOffline shows up
        // at the next check.
        var status = new ReachabilityNetStatus(Look, net, Dispatcher);
        Net = new(new EngineWebClient(net, Dispatcher), Dispatcher, net, status);
        status.StartPeriodicCheck();
        Services = new(Net, new() { HalvexAppId = "2", HalvexServiceUrl = address, ThreadDispatcher = Dispatcher, TokenProtector = new(key) });
        Package = new(Services, HeartBeat, Net, folder, settings);
        Track = Package.Service!;
        Track.OnCallDropped += (_, args) => Dropped.Add((args.DroppedCall.TrackType!, args.Cause));
        Track.OnAfterSent += (_, args) => Delivered += args.TrackCalls.Count;
    }

    public MainLoop Loop { get; }
    public EngineThreadDispatcher Dispatcher { get; }
    public IHeartBeat HeartBeat => Dispatcher.GenerateHeartBeat()!;
    public NetPackage Net { get; }
    public ServicesCommonPackage Services { get; }
    public TrackPackage Package { get; }
    public BatchedTrackService Track { get; }
    public List<(string Type, TrackCallDroppedCause Cause)> Dropped { get; } = [];
    public int Delivered { get; private set; }
    public bool IsOffline { get; set; }

    /// <summary>Other threads are working for this program.</summary>
    public bool IsBusy => Volatile.Read(ref workingThreads) > 0;

    /// <summary>Creates or finds an account, as the game does when it signs in.</summary>
    public static async System.Threading.Tasks.Task<SessionCredentialData> FindAccount(LocalServer server, string device)
    {
        // The real time and not the clock given to a client.
        long time = TimeProvider.System.GetUtcNow().ToUnixTimeMilliseconds();
#pragma warning disable CA5351 // The game signs with MD5.
        // The hash covers the signing key, the user id 0 and the time, joined without separators:
        // a key "K" and a time of 5 give "K05". The query must repeat the same id and time, or the
        // signature does not match.
        string signature = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes($"{server.SigningKey}0{time}")));
#pragma warning restore CA5351
        string query = $"uid=0&time={time}&key={signature}&device_type=android&device_id={device}&access_token=&action=login";
        var user = JsonNode.Parse(await http.GetStringAsync($"{server.HttpBase}mobile_api?{query}"))!["login"]!["user"]!;
        // The id is required and its absence throws here, while the other two may be null.
        return new((long)user["hvid"]!, (string?)user["halvex_auth_token"], (string?)user["uid"]);
    }

    public void SignIn(SessionCredentialData credentials) => Services.Client!.SetSession(ServiceSession.Create(credentials));

    public void Dispose() => Package.Dispose();

    NetworkReachability Look() => IsOffline ? NetworkReachability.NotReachable : NetworkReachability.ReachableViaLocalAreaNetwork;

    /// <summary>
    /// Counts the work before waiting for its end, so the number cannot fall below zero. The
    /// continuation runs on failure and cancellation too, and on the thread pool, so the count goes
    /// down even while nobody drives the loop.
    /// </summary>
    void Count(System.Threading.Tasks.Task work)
    {
        Interlocked.Increment(ref workingThreads);
        work.ContinueWith(_ => Interlocked.Decrement(ref workingThreads), System.Threading.Tasks.TaskScheduler.Default);
    }
}
