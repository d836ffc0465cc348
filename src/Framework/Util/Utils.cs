using System.Text.RegularExpressions;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Framework;

public static partial class Utils
{
    /// <summary>Whether this is the id of a computer player.</summary>
    public static bool IsFakeUser(long userId) => userId is >= -1000 and <= 0;

    /// <summary>What the game server calls this device.</summary>
    public static ServerDeviceType GetDeviceType(DeviceType deviceType) => deviceType switch
    {
        DeviceType.Android => ServerDeviceType.Android,
        DeviceType.Amazon => ServerDeviceType.Amazon,
        DeviceType.iPad or DeviceType.iPhone => ServerDeviceType.IOS,
    };

    /// <summary>Whole milliseconds since 1970, in UTC.</summary>
    public static long CurrentTimeMillis(this TimeProvider clock) => clock.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>The signature of a request to the game's HTTP API.</summary>
    public static string GenerateSecretKey(string key, string userID, string time) => CommonUtil.GetMD5FromString(key + userID + time);

    /// <summary>Removes characters outside the basic plane of Unicode, as most emoji are.</summary>
    public static string StripEmojis(string s) => Surrogates().Replace(s, "");

    /// <param name="value">Red, green, blue and alpha, from the highest to the lowest byte.</param>
    public static SKColor ConvertHexToColor32(uint value) => new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);

    /// <summary>Formats as 25:01:01.</summary>
    public static string SecondsToStringFormatHMS(long seconds) => TextUtil.FormatTime(seconds, showDays: false);

    /// <summary>Formats as "2 days, 4 hours and 1 minute". Years are always included.</summary>
    public static string GetHumanReadableSeconds(
        long secs, bool includeDays = true, bool includeHours = true, bool includeMinutes = true, bool includeSeconds = true)
    {
        secs = Math.Max(0, secs);
        (long Count, string Name, bool Included)[] all =
        [
            (secs / 31_536_000, "year", true),
            (secs / 86400 % 365, "day", includeDays),
            (secs / 3600 % 24, "hour", includeHours),
            (secs / 60 % 60, "minute", includeMinutes),
            (secs % 60, "second", includeSeconds),
        ];
        string[] parts = [.. all.Where(part => part.Included && part.Count > 0).Select(part => GetTimeAsPrettyString(part.Count, part.Name))];
        return parts.Length < 2 ? string.Concat(parts) : $"{string.Join(", ", parts[..^1])} and {parts[^1]}";
    }

    public static string GetTimeAsPrettyString(long times, string name) => times > 1 ? $"{times} {name}s" : $"{times} {name}";

    [GeneratedRegex(@"\p{Cs}")]
    private static partial Regex Surrogates();
}
