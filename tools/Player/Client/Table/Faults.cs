namespace Quellin.Player;

/// <summary>
/// Disturbs the player's games: each kind of trouble in each state of a table and in each of its pauses, and then some more by chance.
/// He plays on as far as he can, and after each one the table is compared.
/// </summary>
sealed class Faults(World world, TableSession session, Trouble[] troubles, Random dice)
{
    /// <param name="Moments">The states and pauses that the games have reached.</param>
    /// <param name="Untried">Pairs of such a moment and a trouble that never met.</param>
    public sealed record Count(int All, int Moments, int Untried);

    const int Soon = 3, Seldom = 1000; // glances until a trouble comes that is new in its moment, and until any one does

    readonly SortedDictionary<string, HashSet<Trouble>> tried = new(StringComparer.Ordinal);
    Trouble? trouble;
    double end;
    int all;

    public Count Counts => new(all, tried.Count, tried.Values.Sum(met => troubles.Length - met.Count));

    public IEnumerable<string> Report =>
        from moment in tried
        let left = string.Join(", ", troubles.Except(moment.Value).Select(trouble => trouble.Name))
        select $"{moment.Key}: {(left == "" ? $"all {troubles.Length} troubles" : $"{moment.Value.Count} troubles, but not {left}")}";

    /// <summary>Runs at each glance.</summary>
    public void Disturb()
    {
        if (trouble == null) Begin();
        if (trouble == null || world.Now < end) return;
        trouble.End?.Invoke();
        trouble = null;
        session.Recover();
    }

    void Begin()
    {
        if (!session.IsAtTable || ExpectedState.MomentOf(world.Server, session.User) is not { } moment) return;
        if (!tried.TryGetValue(moment, out var met)) tried[moment] = met = [];
        Trouble[] left = [.. troubles.Except(met)];
        if (session.IsRecovering || dice.Next(left.Length > 0 ? Soon : Seldom) > 0) return;
        trouble = dice.GetItems(left.Length > 0 ? left : troubles, 1)[0];
        met.Add(trouble);
        all++;
        end = world.Now + trouble.Seconds;
        session.Disturb($"{trouble.Name} in {moment}");
        trouble.Begin();
    }
}
