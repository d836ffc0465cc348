using System.Text;
using HarfBuzzSharp;

namespace Quellin.Engine;

/// <summary>Sorts names. The program runs without the tables of a culture, so "anna" and "Élodie" would come after "Zoe".</summary>
public static class Alphabet
{
    /// <returns>The name in capitals and without accents, to be compared with others.</returns>
    public static string KeyOf(string? name) => string.Concat((name ?? "").EnumerateRunes().Select(BaseOf)).ToUpperInvariant();

    static Rune BaseOf(Rune letter)
    {
        bool isKorean = letter.Value is >= 0xAC00 and <= 0xD7A3; // a whole syllable, not a letter with accents
        if (isKorean) return letter;
        while (UnicodeFunctions.Default.TryDecompose(letter.Value, out int first, out _)) letter = new(first);
        return letter;
    }
}
