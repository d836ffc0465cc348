using System.Diagnostics;

namespace Quellin.Player;

/// <summary>Plays whole games, at one table or at many at once.</summary>
static class Games
{
    /// <summary>A balance whose bytes are the same as the delimiter between messages.</summary>
    const int Delimiter = 12_697_856;

    public static async Task<bool> Run(Options options)
    {
        var report = await Play(options);
        if (!options.Has("split")) return report.IsGood;
        var split = await Play(options, target => target.Server!.Do("split 1"));
        var confusing = await Play(options, target =>
        {
            target.Server!.Do("split 1");
            target.Chips = Delimiter;
        });
        bool isSame = report.Digest == split.Digest && report.Digest == confusing.Digest;
        Console.WriteLine(isSame ? "The games are the same, however the bytes arrive." : "The games differ.");
        return isSame && report.IsGood && split.IsGood && confusing.IsGood;
    }

    static async Task<Report> Play(Options options, Action<TargetServer>? prepare = null)
    {
        var mode = Mode.All.Single(mode => mode.Name == options.Mode);
        var time = Stopwatch.StartNew();
        await using var target = await TargetServer.Open(options);
        prepare?.Invoke(target);

        // If the server waits as for people, games are played at several tables at once to save time.
        int tables = options.Number("tables", options.Speed > 0 ? options.Games : 1);
        Party[] parties = [.. Enumerable.Range(1, tables).Select(number => new Party(target, mode, options, number))];
        await Task.WhenAll(parties.Select(party => party.Gather()));
        var load = new Load();
        var isFinished = End(options, tables);
        await Task.WhenAll(parties.Select(party => party.Play(isFinished)));

        var report = new Report(target, parties, time.Elapsed);
        if (options.Has("minutes")) Console.WriteLine(load.Describe(report.Answers));
        if (options.Has("drop")) Console.WriteLine(report.Drops);
        Console.WriteLine(report);
        foreach (var party in parties) party.Dispose();
        return report;
    }

    /// <summary>Whether a player has finished: after some time, or after his share of the games.</summary>
    static Func<SocketPlayer, bool> End(Options options, int tables)
    {
        var time = Stopwatch.StartNew();
        int minutes = options.Number("minutes", 0);
        if (minutes > 0) return _ => time.Elapsed.TotalMinutes > minutes;
        int games = Math.Max(options.Games / tables, options.Has("watch") ? 2 : 1); // A watcher plays from the second game on.
        return player => player.Games >= games;
    }
}
