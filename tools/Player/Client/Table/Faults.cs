namespace Quellin.Player;

/// <summary>
/// Causes each kind of trouble in each state and pause of a table, and then some more at random. The player continues as far as he can.
/// After each trouble the table is compared with the server.
/// </summary>
sealed class Faults(World world, TableSession session, Trouble[] troubles, Random dice)
{
    /// <param name="Moments">The number of states and pauses that have occurred.</param>
    /// <param name="Untried">The number of combinations of a moment and a trouble that haven't occurred.</param>
    public sealed record Count(int All, int Moments, int Untried);

    const int StepsToNew = 3, StepsToRepeated = 1000; // average number of steps until a trouble that is new in its moment, or a repeated one

    readonly SortedDictionary<string, HashSet<Trouble>> tried = new(StringComparer.Ordinal);
    Trouble? trouble;
    double end;
    int all;

    public Count Counts => new(all, tried.Count, tried.Values.Sum(met => troubles.Length - met.Count));

    public IEnumerable<string> Report =>
        from moment in tried
        let left = string.Join(", ", troubles.Except(moment.Value).Select(trouble => trouble.Name))
        select $"{moment.Key}: {(left == "" ? $"all {troubles.Length} troubles" : $"{moment.Value.Count} troubles, but not {left}")}";

    /// <summary>Called after each step of the player.</summary>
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
        if (session.IsRecovering || dice.Next(left.Length > 0 ? StepsToNew : StepsToRepeated) > 0) return;
        trouble = dice.GetItems(left.Length > 0 ? left : troubles, 1)[0];
        met.Add(trouble);
        all++;
        end = world.Now + trouble.Seconds;
        session.Disturb($"{trouble.Name} in {moment}");
        trouble.Begin();
    }
}
