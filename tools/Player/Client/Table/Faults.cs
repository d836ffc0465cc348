namespace Quellin.Player;

/// <summary>
/// Disturbs the player's games: each kind of trouble in each state of a table and in each of its pauses, and then some more by chance.
/// He plays on as far as he can, and after each one the table is compared.
/// </summary>
sealed class Faults(World world, Machine machine, Sitting sitting, Random dice)
{
    /// <param name="Moments">The states and pauses that the games have reached.</param>
    /// <param name="Untried">Pairs of such a moment and a trouble that never met.</param>
    public sealed record Count(int All, int Moments, int Untried);

    sealed record Trouble(string Name, Action Begin, double Seconds = 0, Action? End = null);

    const int Soon = 3, Seldom = 1000; // glances until a trouble comes that is new in its moment, and until any one does

    readonly Trouble[] troubles =
    [
        new("cut for a blink", () => world.Server.Do("cut 0")),
        new("cut for 3 s", () => world.Server.Do("cut 3"), 3),
        new("cut for 40 s", () => world.Server.Do("cut 40"), 40),
        new("late messages", () => world.Server.Do("delay 900"), 8, () => world.Server.Do("delay 0")),
        new("heaps of messages", () => world.Server.Do("batch 4000"), 12, () => world.Server.Do("batch 0")),
        .. new[] { 5, 19, 25, 310 }.Select(away => new Trouble($"away for {away} s", () => machine.Stage.Pause(), away, () => machine.Stage.Resume())),
        new("closed and started again", machine.Restart),
        new("another card", () => world.Server.Do($"card {sitting.User}")),
    ];

    readonly SortedDictionary<string, HashSet<Trouble>> tried = new(StringComparer.Ordinal);
    Trouble? trouble;
    double end;
    int all;

    public Count Counts => new(all, tried.Count, tried.Values.Sum(met => troubles.Length - met.Count));

    public IEnumerable<string> Report =>
        from moment in tried
        let left = string.Join(", ", troubles.Except(moment.Value).Select(trouble => trouble.Name))
        select $"{moment.Key}: {(left == "" ? $"all {troubles.Length} troubles" : $"{moment.Value.Count} troubles, but not {left}")}";

    /// <summary>A complaint of a line that was cut.</summary>
    public static bool AreTold(string complaint) => complaint.Contains("OnConnectionError") || complaint.Contains("| Receive: ");

    /// <summary>Runs at each glance.</summary>
    public void Disturb()
    {
        if (trouble == null) Begin();
        if (trouble == null || world.Now < end) return;
        trouble.End?.Invoke();
        trouble = null;
        sitting.Recover();
    }

    void Begin()
    {
        if (!sitting.IsAtTable || Truth.MomentOf(world.Server, sitting.User) is not { } moment) return;
        if (!tried.TryGetValue(moment, out var met)) tried[moment] = met = [];
        Trouble[] left = [.. troubles.Except(met)];
        if (sitting.IsRecovering || dice.Next(left.Length > 0 ? Soon : Seldom) > 0) return;
        trouble = dice.GetItems(left.Length > 0 ? left : troubles, 1)[0];
        met.Add(trouble);
        all++;
        end = world.Now + trouble.Seconds;
        sitting.Disturb($"{trouble.Name} in {moment}");
        trouble.Begin();
    }
}
