using System.Text.Json.Serialization;

namespace Quellin.Server;

/// <summary>
/// The items that a player owns or has owned for a limited time. The time continues while he is away and while the server is off.
/// </summary>
sealed class OwnedItems
{
    /// <summary>The end of each item's time, including past ones.</summary>
    public Dictionary<int, DateTimeOffset> Ends { get; set; } = [];

    public bool HasUsedFreePlan { get; set; }

    public bool HasHad(CashItem item) => Ends.ContainsKey(item.StoredId);

    public int SecondsLeft(CashItem item, DateTimeOffset now) => SecondsLeft(item.StoredId, now);

    /// <summary>The remaining time in whole seconds.</summary>
    public int SecondsLeft(int id, DateTimeOffset now)
    {
        double seconds = Ends.TryGetValue(id, out var end) ? (end - now).TotalSeconds : 0;
        return (int)Math.Clamp(seconds, 0, int.MaxValue);
    }

    /// <summary>Extends the remaining time if the player still owns the item.</summary>
    public void Add(CashItem item, int days, DateTimeOffset now) =>
        Ends[item.StoredId] = now.AddSeconds(SecondsLeft(item, now)).AddDays(days);

    /// <summary>For tests: sets the time that is left.</summary>
    public void Set(CashItem item, int seconds, DateTimeOffset now) => Ends[item.StoredId] = now.AddSeconds(seconds);
}

sealed partial class Account
{
    [JsonPropertyName("Lent")] // as existing files have it
    public OwnedItems OwnedItems { get; set; } = new();
}
