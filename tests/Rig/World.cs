using System.Collections.Concurrent;
using Quellin.Game;
using Quellin.Server;

namespace Quellin.Rig;

/// <summary>
/// A server and the clients of those who play on it. All have one invented clock, which moves on only while nobody has anything to do.
/// An error in any client's log fails the test when the world ends.
/// </summary>
public sealed class World : IAsyncDisposable
{
    /// <summary>Seconds from one frame to the next.</summary>
    public const double Frame = 0.05;

    // Looks at the server and the clients. What isn't done by then waits for the clock itself, such as an answer that is late on purpose.
    const int MaxLooks = 50;
    const int LooksAtOnce = 10; // the first looks follow each other at once: most work is done by then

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

    /// <summary>They have been dealt with, and won't fail the test any more.</summary>
    public void ForgetServerErrors() => serverErrors.Clear();

    /// <summary>Seconds.</summary>
    public double Now => Clock.GetElapsedTime(0).TotalSeconds;

    /// <param name="with">Changes the server's options. Its Speed is 0: nobody waits at a table, and nobody's time runs out.</param>
    public static async Task<World> Open(Func<ServerOptions, ServerOptions>? with = null)
    {
        var clock = new Clock();
        string folder = Directory.CreateTempSubdirectory("quellin-server-").FullName;
        var options = new ServerOptions { DataFolder = folder, Speed = 0, Seed = 1, IsDevelopment = true, Time = clock };
        var world = new World(with?.Invoke(options) ?? options, clock);
        await world.StartServer();
        return world;
    }

    /// <summary>After <see cref="StopServer"/>: on the same files and the same ports.</summary>
    public async Task StartServer()
    {
        Server = await Task.Run(() => LocalServer.Start(options)); // on threads of its own, even if the players have to share one
        options = options with { HttpPort = new Uri(Server.HttpBase).Port, GamePort = Server.GamePort };
        isServerUp = true;
    }

    /// <param name="saves">False: it ends as by a power cut, and knows later what it had saved before.</param>
    public async Task StopServer(bool saves = true)
    {
        isServerUp = false;
        if (!saves)
        {
            Server.Do("cut 60"); // nobody hears of what the files don't have
            await Server.CountTraffic(); // by now it is cut
        }
        using var files = saves ? null : new SavedFiles(options.DataFolder);
        await Server.DisposeAsync();
    }

    /// <summary>Another player's computer, on which the game has just been started.</summary>
    /// <param name="hasFacebook">The game offers to sign in with Facebook.</param>
    /// <param name="isNew">The game has never been there before, so it offers its tutorial.</param>
    public Client Join(bool hasFacebook = false, bool isNew = false)
    {
        var client = new Client(this, clients.Count + 1, hasFacebook, isNew);
        clients.Add(client);
        return client;
    }

    /// <summary>Another player, who is a guest in the lobby with nothing in his way.</summary>
    public async Task<Client> SignedIn()
    {
        var client = Join();
        await client.EnterLobby();
        return client;
    }

    /// <summary>Brings two players from the lobby to the same table. The second one takes a computer's seat.</summary>
    /// <param name="room">1: partners, 6: everybody for himself, 15: no bids.</param>
    public async Task SeatTogether(Client first, Client second, int room = 1)
    {
        await first.EnterTable(room);
        Server.Do($"friends {first.UserId} {second.UserId}");
        second.Get<JoinFriendRequestSignal>().Dispatch($"{first.UserId}");
        await second.TakeSeat();
        await first.Until(() => Server.TableOf(first.UserId) == Server.TableOf(second.UserId));
    }

    /// <summary>Lets time pass until this is true. False when it isn't after so many seconds.</summary>
    public async Task<bool> Until(Func<bool> condition, double seconds)
    {
        for (double end = Now + seconds; !condition(); await Pass())
            if (Now >= end) return false;
        return true;
    }

    public Task Run(double seconds) => Until(() => false, seconds);

    /// <summary>Whoever else has a socket to the server counts here what he has sent and received, or the clock doesn't know when to wait.</summary>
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

    // Frames without time.
    async Task Settle()
    {
        for (int looks = -LooksAtOnce; await IsBusy(); looks++)
        {
            if (looks >= 0) await Task.Delay(1);
            if (looks >= 0 && (waitsForTime |= looks > MaxLooks)) return;
            foreach (var client in clients) client.CatchUp();
        }
        waitsForTime = false;
    }

    // The server counts when its turn comes, so a busy computer makes each look longer and doesn't use them up.
    async Task<bool> IsBusy()
    {
        if (!isServerUp) return clients.Exists(client => client.IsBusy);
        var server = await Server.CountTraffic();
        (long Sent, long Received)[] lines = [.. clients.Select(client => client.Traffic), .. otherTraffic.Select(count => count())];
        return clients.Exists(client => client.IsBusy) || !Server.Idle || server != (lines.Sum(line => line.Sent), lines.Sum(line => line.Received));
    }
}
