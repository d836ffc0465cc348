using System.Globalization;
using System.Text;

namespace Quellin.Framework;

/// <summary>Formats amounts, names and times for players. Only for the main thread.</summary>
public static class TextUtil
{
    const long OneMillion = 1_000_000, OneBillion = 1_000_000_000;
    const int Day = 86400, Hour = 3600, Minute = 60;

    // The characters of the picture font, in its order.
    const string Sprites = "0123456789,.KM#@";

    static readonly NumberFormatInfo Numbers = (NumberFormatInfo)CultureInfo.InvariantCulture.NumberFormat.Clone();

    /// <summary>Cuts off a longer text and appends three dots, which are part of the maximum.</summary>
    public static string Truncate(string text, int maxChars)
    {
        var letters = new StringInfo(text);
        return letters.LengthInTextElements > maxChars ? letters.SubstringByTextElements(0, maxChars - 3) + "..." : text;
    }

    /// <summary>Formats as 1,500 or 1.5 M. Numbers that aren't abbreviated have all their digits.</summary>
    public static string GetFormattedChipString(long value, string groupSeparator = ",",
        bool showThousands = false, bool showMillions = true, bool showBillions = true, bool useWhiteSpace = true)
    {
        Numbers.NumberGroupSeparator = groupSeparator;
        string blank = useWhiteSpace ? " " : "";
        return value switch
        {
            < OneMillion when showThousands => value.ToString($"#,##0,.##{blank}K", Numbers),
            >= OneMillion and < OneBillion when showMillions => value.ToString($"#,##0,,.##{blank}M", Numbers),
            >= OneBillion when showBillions => value.ToString($"#,##0,,,.##{blank}B", Numbers),
            _ => value.ToString("N0", Numbers),
        };
    }

    /// <summary>The first name and the initials of the other names.</summary>
    public static string GetShortName(string? name)
    {
        string[] parts = (name ?? "").Split(' ');
        var initials = parts.Skip(1).Where(part => part != "").Select(part => $" {StringInfo.GetNextTextElement(part)}.");
        return parts[0] + string.Concat(initials);
    }

    public static string GetFormattedDays(int days) => days switch
    {
        <= 1 => "1 day",
        7 => "1 week",
        _ => $"{days} days",
    };

    /// <summary>Formats as 01:02:05, or as 2d 3h from one day on.</summary>
    public static string FormatTime(long seconds, bool showDays = true) => showDays && seconds >= Day
        ? $"{seconds / Day}d {seconds % Day / Hour}h"
        : $"{seconds / Hour:00}:{seconds % Hour / Minute:00}:{seconds % Minute:00}";

    /// <summary>The number in the picture font, as tags for a label.</summary>
    public static string ConvertIntToSpriteText(int value, bool format = true)
    {
        var tags = new StringBuilder();
        foreach (char letter in format ? GetFormattedChipString(value) : value.ToString(CultureInfo.InvariantCulture))
        {
            int sprite = Sprites.IndexOf(letter);
            if (sprite < 0) tags.Append(letter);
            else tags.Append(CultureInfo.InvariantCulture, $"<sprite={sprite}>");
        }
        return tags.ToString();
    }

    public static string UppercaseFirstLetter(this string value) => value == "" ? "" : char.ToUpperInvariant(value[0]) + value[1..];
}
