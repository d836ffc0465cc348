using Quellin.Game;
using Quellin.Server;

namespace Quellin.Desktop;

/// <summary>The server in the game's own process. It gets up while the window opens.</summary>
sealed class HomeServer(string folder) : IDisposable
{
    Task<LocalServer>? server;

    public async Task<ServerAddress> Start(ServerType type)
    {
        bool isTest = type == ServerType.Test;
        server = LocalServer.Start(new() { DataFolder = isTest ? $"{folder}-test" : folder, IsDevelopment = isTest });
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
