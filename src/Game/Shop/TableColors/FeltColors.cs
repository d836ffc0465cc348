using Quellin.Look;
using SkiaSharp;
using NamedColor = System.Drawing.Color;

namespace Quellin.Game;

/// <summary>The felt for a colour that the server names in text.</summary>
public static class FeltColors
{
    /// <param name="text">
    /// "0x" or "#" and hexadecimal digits: red, green, blue, and perhaps how opaque it is. Or the name of a colour, such as "Navy".
    /// </param>
    /// <returns>The usual felt if the text can't be read.</returns>
    public static FeltColor Parse(string? text)
    {
        string digits = (text ?? "").Replace("0x", "").Replace("#", "");
        if (digits.Length is 4 or 8) digits = digits[..(digits.Length * 3 / 4)]; // a table can't be seen through
        if (digits.Length is 3 or 6 && SKColor.TryParse(digits, out var lit)) return Find(lit);
        var named = NamedColor.FromName(text ?? "");
        return named is { IsKnownColor: true, IsSystemColor: false } ? Find(new(named.R, named.G, named.B), named.Name) : Felt.Colors[0];
    }

    public static string TextOf(FeltColor color) => $"{color.Lit.Red:X2}{color.Lit.Green:X2}{color.Lit.Blue:X2}FF";

    static FeltColor Find(SKColor lit, string name = "")
    {
        foreach (var known in Felt.Colors)
        {
            if (known.Lit == lit) return known;
        }
        return new(name, lit, lit.Darker(0.6f));
    }
}
