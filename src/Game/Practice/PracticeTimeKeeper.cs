using System.Globalization;

namespace Quellin.Game;

/// <summary>Records when each of the player's decisions began. Each visit to the practice table has its own instance.</summary>
public sealed class PracticeTimeKeeper(TimeProvider clock)
{
    public enum Type { Bid, Trump, NoTrumpRule, Kitty, CardThrow }

    readonly Dictionary<Type, DateTimeOffset> times = [];

    public void RecordTime(Type type) => times[type] = clock.GetLocalNow();

    /// <summary>The seconds part of the time since then, without the minutes; "-" before the first decision of that kind.</summary>
    public string GetTime(Type type) =>
        times.TryGetValue(type, out var start) ? (clock.GetLocalNow() - start).Seconds.ToString(CultureInfo.InvariantCulture) : "-";
}
