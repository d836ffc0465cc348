/*
 * Sets up what the service tests share: a temporary home folder, a local server, simulated frames
 * and one client at a time. Open has to come first, since it starts the server and the first
 * client; SignIn then gives the current client a user. Tests move time through Until, Finish and
 * Pass, which hold the clock while the client is busy. StartClient replaces the client but keeps
 * the stored calls, which is how a restart of the program is played.
 */
using Quellin.Halvex.Core.Tests;
using Quellin.Server;

namespace Quellin.Halvex.Services.Tests;

/// <summary>The real local server, and programs that use its services one after the other in the same folder.</summary>
sealed class ServiceWorld : IAsyncDisposable
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(60);

    readonly string home;
    /// <summary>
    /// Null only until Open calls StartClient, which is why Client can rule out null.
    /// </summary>
    KitClient? client;

    ServiceWorld(string home, LocalServer server)
    {
        this.home = home;
        Server = server;
    }

    public LocalServer Server { get; private set; }
    public Frames Frames { get; } = new(Core.LogLevel.Trace);
    public KitClient Client => client!;

    /// <summary>The folder with the program's stored calls.</summary>
    public string Folder => Path.Combine(home, "client");

    /// <summary>The calls that the server has received, without time and user.</summary>
    public IReadOnlyList<string> Received =>
        [.. Server.ReadReceived().Select(call => $"{call.Hvid} {call.Call["htrackEvent"]} {call.Call["counter"]}".TrimEnd())];

    public static async Task<ServiceWorld> Open()
    {
        string home = Directory.CreateTempSubdirectory("quellin-kit-").FullName;
        var world = new ServiceWorld(home, await StartServer(home));
        world.StartClient();
        world.Pass(1);
        return world;
    }

    /// <summary>
    /// The old client is disposed first, because both would use the same files. A different folder
    /// lets a test start from a copy of the storage.
    /// </summary>
    public KitClient StartClient(BatchedTrackSettings? settings = null, string? folder = null)
    {
        client?.Dispose();
        return client = new(Server.HttpBase, folder ?? Folder, Frames, settings);
    }

    public async Task RestartServer()
    {
        // The new server uses the same home and so keeps its data. The client is replaced because
        // it was given the address of the old server.
        await Server.DisposeAsync();
        Server = await StartServer(home);
        StartClient();
    }

    public async Task<SessionCredentialData> SignIn(string device = "phone")
    {
        var account = await KitClient.FindAccount(Server, device);
        Client.SignIn(account);
        return account;
    }

    /// <summary>Runs frames until the condition is true. Time advances only while no other thread is working.</summary>
    public void Until(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(() =>
    {
        // At least one frame runs before the condition is checked. Were time to pass during real
        // network work, a slow machine would make requests time out.
        Frames.Pass(Client.IsBusy ? 0 : 0.2);
        return condition();
    }, timeout), $"Received: {string.Join(", ", Received)}, dropped: {string.Join(", ", Client.Dropped)}, log: {string.Join('\n', Frames.Log)}");

    public T Finish<T>(Core.Task<T> task)
    {
        Until(() => task.IsCompleted);
        return task.Result;
    }

    public void Pass(double seconds)
    {
        // Goes in steps of 0.2 seconds, about five for one second, and lets background work end
        // after each.
        for (double left = seconds; left > 0; left -= 0.2) Until(() => !Client.IsBusy);
    }

    public async ValueTask DisposeAsync()
    {
        // The client and the server must have let go of their files before the folder is deleted.
        client?.Dispose();
        Frames.Dispose();
        await Server.DisposeAsync();
        Directory.Delete(home, recursive: true);
    }

    static Task<LocalServer> StartServer(string home) =>
        LocalServer.Start(new() { DataFolder = Path.Combine(home, "server"), Speed = 0, Seed = 1, IsDevelopment = true });
}
