using Quellin.Game;
using Quellin.Server;

namespace Quellin.Desktop;

/// <summary>The local server, which runs in the game's own process.</summary>
sealed class HomeServer(string folder) : IDisposable
{
    readonly TaskCompletionSource wanted = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly HashSet<ProgressFault> told = [];
    Task<LocalServer>? server;

    /// <summary>Raised for problems that somebody could solve. On any thread.</summary>
    public event Action<string>? Complained;

    /// <summary>The player's progress couldn't be saved or loaded: a title and a text for the player. Each problem is reported once.</summary>
    public event Action<string, string>? ProgressFailed;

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
            IsDevelopment = isTest,
            Log = text => Complained?.Invoke(text),
            ProgressFailed = Tell
        });
        var running = await server!;
        return new(new(running.HttpBase), running.SigningKey);
    }

    public void Dispose() => End().GetAwaiter().GetResult();

    void Tell(ProgressFault fault)
    {
        lock (told)
            if (!told.Add(fault)) return;
        var (title, text) = fault switch
        {
            ProgressFault.NotSaved => ("Progress not saved",
                "The disk is full, or the game isn't allowed to write to its folder. Anything you win now will be lost when you close the game."),
            ProgressFault.FromLastStart => ("Progress damaged",
                "The file with your chips couldn't be read. You continue with what you had when you last started the game."),
            ProgressFault.Lost => ("Progress lost", "The file with your chips couldn't be read, and there is no backup. You start over.")
        };
        ProgressFailed?.Invoke(title, text);
    }

    async Task End()
    {
        if (server == null) return;
        try { await (await server).DisposeAsync(); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // it hadn't started
    }
}
