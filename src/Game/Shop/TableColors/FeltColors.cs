using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The felt for a colour that the server names in text.</summary>
public static class FeltColors
{
    static readonly FeltColor Usual = Felt.Colors[0];

    /// <param name="text">"0x" or "#" and hexadecimal digits: red, green, blue, and perhaps how opaque it is.</param>
    public static FeltColor Parse(string? text)
    {
        string digits = (text ?? "").Replace("0x", "").Replace("#", "");
        if (digits.Length == 8) digits = digits[..6]; // a table can't be seen through
        if (digits.Length is not (3 or 6) || !SKColor.TryParse(digits, out var lit)) return Usual;
        foreach (var known in Felt.Colors)
        {
            if (known.Lit == lit) return known;
        }
        return new("", lit, lit.Darker(0.6f));
    }

    public static string TextOf(FeltColor color) => $"{color.Lit.Red:X2}{color.Lit.Green:X2}{color.Lit.Blue:X2}FF";
}
