using System.Collections.Concurrent;
using Quellin.Game;
using Quellin.Server;

namespace Quellin.Rig;

/// <summary>
/// A server and the clients of its players. They share a simulated clock, which only advances when no thread is working.
/// If there is an error in a client's log, the test fails at the end.
/// </summary>
public sealed class World : IAsyncDisposable
{
    /// <summary>Seconds per frame.</summary>
    public const double Frame = 0.05;

    // How often the server and the clients are checked. Work that isn't finished then must be waiting for the clock itself, such as the last messages
    // of a closed connection if messages are delayed.
    const int MaxLooks = 10_000, MaxLooksIfLate = 500;
    const int LooksAtOnce = 10; // the first checks don't pause, because most work is finished quickly

    readonly ConcurrentQueue<string> serverErrors = [];
    ServerOptions options;
    readonly List<Client> clients = [];
    readonly List<Func<(long Sent, long Received)>> otherTraffic = [];
    bool isServerUp, waitsForTime, hasEnded;

    World(ServerOptions options, Clock clock)
    {
        this.options = options with { Log = serverErrors.Enqueue };
        Clock = clock;
    }

    public LocalServer Server { get; private set; } = null!;

    /// <summary>The errors in the server's log. They fail the test, too.</summary>
    public IReadOnlyCollection<string> ServerErrors => serverErrors;
    public Clock Clock { get; }

    /// <summary>Removes the errors so far, so that they don't make the test fail.</summary>
    public void ForgetServerErrors() => serverErrors.Clear();

    /// <summary>The current time in seconds.</summary>
    public double Now => Clock.GetElapsedTime(0).TotalSeconds;

    /// <param name="with">Changes the server's options. By default its Speed is 0, so that there are no pauses and no time limits at tables.</param>
    public static async Task<World> Open(Func<ServerOptions, ServerOptions>? with = null)
    {
        var clock = new Clock();
        string folder = Directory.CreateTempSubdirectory("quellin-server-").FullName;
        var options = new ServerOptions { DataFolder = folder, Speed = 0, Seed = 1, IsDevelopment = true, Time = clock };
        var world = new World(with?.Invoke(options) ?? options, clock);
        await world.StartServer();
        return world;
    }

    /// <summary>Starts the server again after <see cref="StopServer"/>, with the same files and ports.</summary>
    public async Task StartServer()
    {
        Server = await Task.Run(() => LocalServer.Start(options)); // on the thread pool, even if all clients share one thread
        options = options with { HttpPort = new Uri(Server.HttpBase).Port, GamePort = Server.GamePort };
        isServerUp = true;
    }

    /// <param name="saves">False simulates a power cut: only files that were saved before still exist.</param>
    public async Task StopServer(bool saves = true)
    {
        isServerUp = false;
        if (!saves)
        {
            Server.Do("cut 60"); // so that clients don't receive changes that aren't saved
            await Server.CountTraffic(); // returns when the connections are interrupted
        }
        using var files = saves ? null : new SavedFiles(options.DataFolder);
        await Server.DisposeAsync();
    }

    /// <summary>Starts the game on another player's computer.</summary>
    /// <param name="hasFacebook">The game offers to sign in with Facebook.</param>
    /// <param name="isNew">The game was never started on this computer, so it offers the tutorial.</param>
    public Client Join(bool hasFacebook = false, bool isNew = false)
    {
        var client = new Client(this, clients.Count + 1, hasFacebook, isNew);
        clients.Add(client);
        return client;
    }

    /// <summary>Adds a player who is signed in as a guest and in the lobby.</summary>
    public async Task<Client> SignedIn()
    {
        var client = Join();
        await client.EnterLobby();
        return client;
    }

    /// <summary>Brings two players from the lobby to the same table. The second one replaces a computer player.</summary>
    /// <param name="room">1: team games. 6: solo games. 15: no bids.</param>
    public async Task SeatTogether(Client first, Client second, int room = 1)
    {
        await first.EnterTable(room);
        Server.Do($"friends {first.UserId} {second.UserId}");
        second.Get<JoinFriendRequestSignal>().Dispatch($"{first.UserId}");
        await second.TakeSeat();
        await first.Until(() => Server.TableOf(first.UserId) == Server.TableOf(second.UserId));
    }

    /// <summary>Lets time pass until the condition is true.</summary>
    /// <returns>False if it isn't true after this many seconds.</returns>
    public async Task<bool> Until(Func<bool> condition, double seconds)
    {
        for (double end = Now + seconds; !condition(); await Pass())
            if (Now >= end) return false;
        return true;
    }

    public Task Run(double seconds) => Until(() => false, seconds);

    /// <summary>Other connections to the server must report their traffic here, otherwise the clock doesn't wait for them.</summary>
    public void Count(Func<(long Sent, long Received)> traffic) => otherTraffic.Add(traffic);

    /// <exception cref="InvalidOperationException">A client has logged an error that its test didn't allow.</exception>
    public async ValueTask DisposeAsync()
    {
        if (hasEnded) return;
        hasEnded = true;
        foreach (var client in clients) client.Dispose();
        if (isServerUp) await StopServer();
        Directory.Delete(options.DataFolder, recursive: true);
        var errors = clients.SelectMany((client, i) => client.Errors.Select(error => $"client {i + 1}: {error}"))
            .Concat(serverErrors.Select(error => $"server: {error}")).ToList();
        if (errors.Count > 0) throw new InvalidOperationException(string.Join('\n', errors.Prepend("The game's log has errors:")));
    }

    async Task Pass()
    {
        Clock.Pass(Frame);
        foreach (var client in clients) client.Step((float)Frame);
        await Settle();
    }

    // Runs frames without letting time pass.
    async Task Settle()
    {
        for (int looks = -LooksAtOnce; await IsBusy(); looks++)
        {
            if (looks >= 0) await Task.Delay(1);
            waitsForTime |= looks > (isServerUp && Server.IsLate ? MaxLooksIfLate : MaxLooks);
            if (looks >= 0 && waitsForTime) return;
            foreach (var client in clients) client.CatchUp();
        }
        waitsForTime = false;
    }

    // The server responds in its own loop, so on a slow computer each check takes longer, but there aren't more of them.
    async Task<bool> IsBusy()
    {
        if (!isServerUp) return clients.Exists(client => client.Work > 0);
        var server = await Server.CountTraffic();
        (long Sent, long Received)[] lines = [.. clients.Select(client => client.Traffic), .. otherTraffic.Select(count => count())];
        return clients.Sum(client => client.Work) > Server.HeldCalls || !Server.Idle
            || server != (lines.Sum(line => line.Sent), lines.Sum(line => line.Received));
    }
}
