using Quellin.Framework;
using Quellin.Game;
using Quellin.Server;

namespace Quellin.Desktop;

/// <summary>The server in the game's own process. It gets up while the window opens.</summary>
sealed class HomeServer(string folder) : IDisposable
{
    Task<LocalServer>? server;

    public async Task<ServerAddress> Start()
    {
        server = LocalServer.Start(new() { DataFolder = folder, IsDevelopment = BuildInfo.BuildType != BuildType.PRODUCTION });
        var running = await server;
        return new(new(running.HttpBase), running.SigningKey);
    }

    public void Dispose() => End().GetAwaiter().GetResult();

    async Task End()
    {
        if (server == null) return;
        try { await (await server).DisposeAsync(); }
        catch (IOException) { } // it never got up
    }
}
