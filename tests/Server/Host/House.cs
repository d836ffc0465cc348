namespace Quellin.Server.Tests;

/// <summary>A server with a folder of its own. Whatever it complained of fails the test, unless the test took it out.</summary>
sealed class House(string folder, ServerOptions options) : IAsyncDisposable
{
    public string Folder => folder;
    public List<string> Complaints { get; } = [];
    public LocalServer Server { get; private set; } = null!;

    public static async Task<House> Open(Func<ServerOptions, ServerOptions>? with = null)
    {
        var folder = Directory.CreateTempSubdirectory("quellin-server-").FullName;
        var options = new ServerOptions { DataFolder = folder, Speed = 0, Seed = 1, IsDevelopment = true };
        var house = new House(folder, with?.Invoke(options) ?? options);
        await house.Start();
        return house;
    }

    /// <summary>Lets time go on, and the server do what was due.</summary>
    public async Task Pass(Clock clock, double seconds)
    {
        clock.Pass(seconds);
        while (!Server.Idle) await Task.Yield();
    }

    /// <summary>Ends the server and begins it again with what it has kept.</summary>
    public async Task Restart(Action? between = null)
    {
        await Server.DisposeAsync();
        between?.Invoke();
        await Start();
    }

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
        if (Complaints.Count > 0) Assert.Fail(string.Join("\n", Complaints));
    }

    async Task Start() => Server = await LocalServer.Start(options with { Log = Complain });

    void Complain(string what)
    {
        lock (Complaints) Complaints.Add(what);
    }
}
