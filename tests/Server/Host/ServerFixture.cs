namespace Quellin.Server.Tests;

/// <summary>A server with its own folder. Errors in its log make the test fail, unless the test removes them.</summary>
sealed class ServerFixture(string folder, ServerOptions options) : IAsyncDisposable
{
    public string Folder => folder;
    public List<string> Errors { get; } = [];
    public LocalServer Server { get; private set; } = null!;

    public static async Task<ServerFixture> Open(Func<ServerOptions, ServerOptions>? with = null)
    {
        var folder = Directory.CreateTempSubdirectory("quellin-server-").FullName;
        var options = new ServerOptions { DataFolder = folder, Speed = 0, Seed = 1, IsDevelopment = true };
        var fixture = new ServerFixture(folder, with?.Invoke(options) ?? options);
        await fixture.Start();
        return fixture;
    }

    /// <summary>Advances the clock, and waits until the server has done what was due.</summary>
    public async Task Pass(Clock clock, double seconds)
    {
        clock.Pass(seconds);
        while (!Server.Idle) await Task.Yield();
    }

    /// <summary>Restarts the server with the same files.</summary>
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
        if (Errors.Count > 0) Assert.Fail(string.Join("\n", Errors));
    }

    async Task Start() => Server = await LocalServer.Start(options with { Log = AddError });

    void AddError(string what)
    {
        lock (Errors) Errors.Add(what);
    }
}
