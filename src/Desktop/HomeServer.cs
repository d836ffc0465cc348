using Quellin.Game;
using Quellin.Server;

namespace Quellin.Desktop;

/// <summary>The local server, which runs in the game's own process.</summary>
sealed class HomeServer(string folder) : IDisposable
{
    readonly TaskCompletionSource wanted = new(TaskCreationOptions.RunContinuationsAsynchronously);
    Task<LocalServer>? server;

    /// <summary>Raised for problems that somebody could solve. On any thread.</summary>
    public event Action<string>? Complained;

    public ProgressNews ProgressNews { get; } = new();

    /// <summary>The server doesn't start before this is called, so that it doesn't slow down the opening of the window.</summary>
    public void Release() => wanted.TrySetResult();

    public async Task<ServerAddress> Start(ServerType type)
    {
        await wanted.Task;
        bool isTest = type == ServerType.Test;
        bool isRunning = server is { IsCompletedSuccessfully: true };
        if (!isRunning) server = LocalServer.Start(new()
        {
            DataFolder = isTest ? $"{folder}-test" : folder,
            GameFolder = Path.GetDirectoryName(folder),
            IsDevelopment = isTest,
            Log = text => Complained?.Invoke(text),
            ProgressFailed = ProgressNews.Tell
        });
        var running = await server!;
        return new(new(running.HttpBase), running.SigningKey);
    }

    public void Dispose() => End().GetAwaiter().GetResult();

    async Task End()
    {
        if (server == null) return;
        try { await (await server).DisposeAsync(); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // it hadn't started
    }
}
