using System.Diagnostics;
using Quellin.Protocol;

namespace Quellin.Player;

/// <summary>The players of one table.</summary>
sealed class Party : IDisposable
{
    readonly bool hasWitness, hasLatecomer;
    readonly SnapshotComparison? comparison;
    readonly SocketPlayer[] players;

    public Party(TargetServer target, Mode mode, Options options, int number)
    {
        hasWitness = options.Has("drop") && !mode.IsPractice; // practice tables can't be watched
        hasLatecomer = options.Has("watch");
        int persons = hasWitness ? 2 : options.Number("players", 1);
        comparison = persons > 1 ? new() : null;
        players = [.. Enumerable.Range(0, persons).Select(Create)];

        SocketPlayer Create(int person) => new(target, mode, $"table {number} player {person}", options.Seed + person, comparison)
        {
            IsSilent = options.Has("silent"),
            DropsConnection = options.Has("drop") && person == 0,
        };
    }

    public IReadOnlyList<SocketPlayer> Players => players;

    /// <summary>A player whose connection is never cut.</summary>
    public SocketPlayer Observer => hasWitness ? players[^1] : players[0];

    public bool HasFailed { get; private set; }
    public string Digest { get; private set; } = "";
    public int Snapshots => comparison?.Snapshots ?? 0;
    public int SnapshotDifferences => comparison?.Differences.Count() ?? 0;

    /// <summary>Brings everybody to the table, where the game waits for the first decision.</summary>
    public Task Gather() => Guard(Come());

    public async Task Play(Func<SocketPlayer, bool> isFinished)
    {
        await Task.WhenAll(players.Select(player => Guard(Play(player, () => isFinished(player) || hasWitness && isFinished(Observer)))));
        if (!HasFailed) Digest = Observer.Digest;
        foreach (var player in players) await Guard(player.Leave());
        if (comparison?.Differences.FirstOrDefault() is { } snapshot) Console.Error.WriteLine($"No player has seen this state: {snapshot}");
    }

    public void Dispose()
    {
        foreach (var player in players) player.Dispose();
    }

    async Task Come()
    {
        foreach (var player in players) await player.Enter();
        await players[0].Open();
        for (int person = 1; person < players.Length; person++)
        {
            await players[person].Watch(players[0]);
            if (!hasWitness && !(hasLatecomer && person == players.Length - 1)) await players[person].Sit(players[0], person);
        }
    }

    async Task Play(SocketPlayer player, Func<bool> isFinished)
    {
        if (hasLatecomer && player == players[^1])
        {
            var time = Stopwatch.StartNew();
            await player.Play(() => player.Games > 0);
            await player.Sit(players[0], players.Length - 1);
            Console.WriteLine($"A watcher took a seat after {time.Elapsed.TotalSeconds:0} seconds.");
        }
        await player.Play(() => isFinished() && !player.IsSilent);
        if (!player.IsSilent) return;
        RuleException.Require(player.Leaving is LeaveType.INACTIVE);
        Console.WriteLine($"The player who never decided had to leave after the game: {player.Leaving}.");
    }

    // The first error ends the run of this table, because the other players would wait forever.
    async Task Guard(Task work)
    {
        try { await work; }
        catch (Exception error)
        {
            if (HasFailed) return;
            HasFailed = true;
            Console.Error.WriteLine(error is RuleException ? error.Message : error);
            Dispose();
        }
    }
}
