namespace Quellin.Server;

/// <summary>What a player has or had for some days. The days run on while he is away and while the server is off.</summary>
sealed class LentItems
{
    /// <summary>When each item ends that he ever had.</summary>
    public Dictionary<int, DateTimeOffset> Ends { get; set; } = [];

    public bool HasUsedFreePlan { get; set; }

    public bool HasHad(CashItem item) => Ends.ContainsKey(item.LentAs);

    public int SecondsLeft(CashItem item, DateTimeOffset now) => SecondsLeft(item.LentAs, now);

    /// <summary>Whole seconds that are left.</summary>
    public int SecondsLeft(int id, DateTimeOffset now)
    {
        double seconds = Ends.TryGetValue(id, out var end) ? (end - now).TotalSeconds : 0;
        return (int)Math.Clamp(seconds, 0, int.MaxValue);
    }

    /// <summary>What the player still has gets longer.</summary>
    public void Add(CashItem item, int days, DateTimeOffset now) =>
        Ends[item.LentAs] = now.AddSeconds(SecondsLeft(item, now)).AddDays(days);

    /// <summary>For tests: sets the time that is left.</summary>
    public void Set(CashItem item, int seconds, DateTimeOffset now) => Ends[item.LentAs] = now.AddSeconds(seconds);
}

sealed partial class Account
{
    public LentItems Lent { get; set; } = new();
}
