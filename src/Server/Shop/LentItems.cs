namespace Quellin.Server;

/// <summary>
/// The items that a player owns or has owned for a limited time. The time continues while he is away and while the server is off.
/// </summary>
sealed class LentItems
{
    /// <summary>The end of each item's time, including past ones.</summary>
    public Dictionary<int, DateTimeOffset> Ends { get; set; } = [];

    public bool HasUsedFreePlan { get; set; }

    public bool HasHad(CashItem item) => Ends.ContainsKey(item.LentAs);

    public int SecondsLeft(CashItem item, DateTimeOffset now) => SecondsLeft(item.LentAs, now);

    /// <summary>The remaining time in whole seconds.</summary>
    public int SecondsLeft(int id, DateTimeOffset now)
    {
        double seconds = Ends.TryGetValue(id, out var end) ? (end - now).TotalSeconds : 0;
        return (int)Math.Clamp(seconds, 0, int.MaxValue);
    }

    /// <summary>Extends the remaining time if the player still owns the item.</summary>
    public void Add(CashItem item, int days, DateTimeOffset now) =>
        Ends[item.LentAs] = now.AddSeconds(SecondsLeft(item, now)).AddDays(days);

    /// <summary>For tests: sets the time that is left.</summary>
    public void Set(CashItem item, int seconds, DateTimeOffset now) => Ends[item.LentAs] = now.AddSeconds(seconds);
}

sealed partial class Account
{
    public LentItems Lent { get; set; } = new();
}
