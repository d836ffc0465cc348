using Quellin.Game;
using Quellin.Server;

namespace Quellin.Desktop;

/// <summary>The server in the game's own process.</summary>
sealed class HomeServer(string folder) : IDisposable
{
    readonly TaskCompletionSource wanted = new(TaskCreationOptions.RunContinuationsAsynchronously);
    Task<LocalServer>? server;

    /// <summary>Until this is called no start gets going, so that the window has the computer for itself.</summary>
    public void Release() => wanted.TrySetResult();

    public async Task<ServerAddress> Start(ServerType type)
    {
        await wanted.Task;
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
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // it never got up
    }
}
