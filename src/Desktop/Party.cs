using System.Runtime.InteropServices;
using Quellin.Engine;
using Quellin.Game;
using Quellin.Server;
using CommandLine = Quellin.Halvex.Core.CommandLine;

namespace Quellin.Desktop;

/// <summary>
/// Several players of this computer. Each window is a program of its own, and so is the server that they share: it must not end with the
/// window that has started it, because others may be in the middle of a game.
/// </summary>
static class Party
{
    /// <summary>Starts the game as that server.</summary>
    public const string ServerOption = "--shared-server";

    static readonly TimeSpan CheckInterval = TimeSpan.FromSeconds(1), StartInterval = TimeSpan.FromSeconds(0.1);

    static string PlayersFolder => DataFolder.PlaceOf(Path.Combine("Quellin", "players"));

    public static string FolderOf(string player) => Path.Combine(PlayersFolder, player);

    /// <summary>Opens a window for each player who has none yet. Ends with the last one.</summary>
    public static Task Play(IEnumerable<string> players) => Task.WhenAll(players.Distinct().Select(Play));

    /// <summary>Starts the server if it isn't running.</summary>
    public static async Task<ServerAddress> FindServer()
    {
        var running = Task.CompletedTask;
        while (true)
        {
            if (await SharedServer.Find() is { } server) return new(server.HttpBase, server.SigningKey);
            if (running.IsCompleted)
            {
                await running; // throws what the player should know
                running = Task.Run(() => CommandLine.RunAndThrowOnError(Environment.ProcessPath!, ServerOption));
            }
            await Task.Delay(StartInterval);
        }
    }

    /// <summary>Ends soon if another server is running, and otherwise with the last window.</summary>
    /// <exception cref="IOException">The server can't start.</exception>
    public static async Task RunServer()
    {
        var ended = new TaskCompletionSource();
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, signal =>
        {
            signal.Cancel = true;
            ended.TrySetResult();
        });
        // Ctrl+C and a closed terminal are meant for the windows that were opened there. There may be others.
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, signal => signal.Cancel = true);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, signal => signal.Cancel = true);

        var news = new ProgressNews();
        news.Told += (title, text) => Task.Run(() => // the games go on meanwhile
        {
            lock (news) Window.Say(title, text);
        });
        await using var server = await SharedServer.Start(news.Tell);
        if (server == null)
        {
            await Task.Delay(CheckInterval); // meanwhile the window that has started this one finds the other
            return;
        }
        while (!ended.Task.IsCompleted && Directory.EnumerateDirectories(PlayersFolder).Any(DataFolder.IsOpen))
            await Task.WhenAny(ended.Task, Task.Delay(CheckInterval));
    }

    // A window may still be open from before.
    static async Task Play(string player)
    {
        string folder = FolderOf(player);
        if (!DataFolder.IsOpen(folder))
        {
            var results = await Task.Run(() => CommandLine.Run(Environment.ProcessPath!, $"--player \"{player}\""));
            await Console.Error.WriteAsync(results.StdErr);
        }
        while (DataFolder.IsOpen(folder)) await Task.Delay(CheckInterval);
    }
}
