using System.Globalization;

namespace Quellin.Game;

/// <summary>Notes when each of the player's decisions began. A new one comes with each visit to the practice table.</summary>
public sealed class PracticeTimeKeeper(TimeProvider clock)
{
    public enum Type { Bid, Trump, NoTrumpRule, Kitty, CardThrow }

    readonly Dictionary<Type, DateTimeOffset> times = [];

    public void RecordTime(Type type) => times[type] = clock.GetLocalNow();

    /// <summary>The seconds of the time since then, without its minutes; "-" before the first decision of that kind.</summary>
    public string GetTime(Type type) =>
        times.TryGetValue(type, out var start) ? (clock.GetLocalNow() - start).Seconds.ToString(CultureInfo.InvariantCulture) : "-";
}
