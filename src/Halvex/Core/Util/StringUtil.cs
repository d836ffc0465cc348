using System;
using System.Globalization;

namespace Quellin.Halvex.Core;

public static class StringUtil
{
    public static string ToStringInvariant(object? o) => Convert.ToString(o, CultureInfo.InvariantCulture) ?? "";
    public static string ToStringInvariant(IFormattable value, string? format) => value.ToString(format, CultureInfo.InvariantCulture);

    public static int ParseInt(string? s, int defaultValue) => int.TryParse(s, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;
    public static bool ParseBool(string? s, bool defaultValue) => bool.TryParse(s, out var value) ? value : defaultValue;

    public static float ParseFloat(string? s, float defaultValue) =>
        float.TryParse(s, NumberStyles.Any, CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    /// <summary>If the template doesn't fit its arguments, it is returned unformatted instead of throwing.</summary>
    internal static string Format(string? template, object?[] args)
    {
        if (template is null || args.Length == 0) return template ?? "";
        try { return string.Format(CultureInfo.InvariantCulture, template, args); }
        catch (Exception) { return template; }
    }
}
