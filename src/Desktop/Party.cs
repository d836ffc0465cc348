using System.Runtime.InteropServices;
using Quellin.Engine;
using Quellin.Server;
using CommandLine = Quellin.Halvex.Core.CommandLine;

namespace Quellin.Desktop;

/// <summary>Several players of this computer: a server for all of them, and for each a window that is a program of its own.</summary>
static class Party
{
    static readonly TimeSpan CheckInterval = TimeSpan.FromSeconds(1);

    /// <summary>Ends with the last window, or when the program is told to end.</summary>
    /// <exception cref="IOException">The server can't start.</exception>
    public static async Task Play(IEnumerable<string> players)
    {
        var ended = new TaskCompletionSource();
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End); // the terminal is closed
        await using var server = await SharedServer.Find() == null ? await SharedServer.Start() : null;
        await await Task.WhenAny(ended.Task, Task.WhenAll(players.Distinct().Select(Play)));

        void End(PosixSignalContext signal)
        {
            signal.Cancel = true;
            ended.TrySetResult();
        }
    }

    // A window may still be open from before, and goes on with the new server.
    static async Task Play(string player)
    {
        string folder = new Options(player).FindFolder();
        if (IsFree(folder))
        {
            var results = await Task.Run(() => CommandLine.Run(Environment.ProcessPath!, $"--player \"{player}\""));
            await Console.Error.WriteAsync(results.StdErr);
        }
        while (!IsFree(folder)) await Task.Delay(CheckInterval);
    }

    static bool IsFree(string folder)
    {
        bool isFree = DataFolder.TryOpen(folder, out var opened);
        opened?.Dispose();
        return isFree;
    }
}
