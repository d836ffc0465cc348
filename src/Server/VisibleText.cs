using System.Globalization;

namespace Quellin.Server;

/// <summary>Cleans names and messages that other players will read.</summary>
static class VisibleText
{
    /// <summary>Removes line breaks and all other characters that can't be seen.</summary>
    public static string Of(string text) => string.Concat(text.Where(CanBeSeen)).Trim();

    // Marks that turn the direction of a text could make others read something else. Joiners belong to the letters of some languages.
    static bool CanBeSeen(char letter) => letter is '\u200C' or '\u200D' || char.GetUnicodeCategory(letter) is not
        (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
}
