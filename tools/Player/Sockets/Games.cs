using System.Diagnostics;

namespace Quellin.Player;

/// <summary>Whole games, at one table or at many at once.</summary>
static class Games
{
    /// <summary>As a number in a message it has the bytes that stand between messages.</summary>
    const int Delimiter = 12_697_856;

    public static async Task<bool> Run(Options options)
    {
        var report = await Play(options);
        if (!options.Has("split")) return report.IsGood;
        var split = await Play(options, house => house.Server!.Do("split 1"));
        var confusing = await Play(options, house =>
        {
            house.Server!.Do("split 1");
            house.Chips = Delimiter;
        });
        bool isSame = report.Digest == split.Digest && report.Digest == confusing.Digest;
        Console.WriteLine(isSame ? "The same games, however the bytes come." : "The games differ.");
        return isSame && report.IsGood && split.IsGood && confusing.IsGood;
    }

    static async Task<Report> Play(Options options, Action<House>? prepare = null)
    {
        var (mode, time) = (Mode.All.Single(mode => mode.Name == options.Mode), Stopwatch.StartNew());
        await using var house = await House.Open(options);
        prepare?.Invoke(house);

        // With waits, games go on side by side.
        int tables = options.Number("tables", options.Speed > 0 ? options.Games : 1);
        Party[] parties = [.. Enumerable.Range(1, tables).Select(number => new Party(house, mode, options, number))];
        await Task.WhenAll(parties.Select(party => party.Gather()));
        var load = new Load();
        var isEnough = End(options, tables);
        await Task.WhenAll(parties.Select(party => party.Play(isEnough)));

        var report = new Report(house, parties, time.Elapsed);
        if (options.Has("minutes")) Console.WriteLine(load.Describe(report.Answers));
        if (options.Has("drop")) Console.WriteLine(report.Drops);
        Console.WriteLine(report);
        foreach (var party in parties) party.Dispose();
        return report;
    }

    /// <summary>Tells a player when to stop: after some time, or after his share of the games.</summary>
    static Func<Guest, bool> End(Options options, int tables)
    {
        var (time, minutes) = (Stopwatch.StartNew(), options.Number("minutes", 0));
        if (minutes > 0) return _ => time.Elapsed.TotalMinutes > minutes;
        int games = Math.Max(options.Games / tables, options.Has("watch") ? 2 : 1); // Who watches at first plays from the second one on.
        return guest => guest.Games >= games;
    }
}
