using System.Buffers;

namespace Quellin.Engine;

/// <summary>
/// A text can be isolated from its surroundings by invisible characters, so that its direction doesn't affect them. A line break ends this, too,
/// but the layout doesn't know it and would throw an exception at the later end. So these ends are replaced.
/// </summary>
struct Isolates
{
    const char End = '\u2069', Nothing = '\u200B';

    static readonly SearchValues<char> Marks = SearchValues.Create("\u2066\u2067\u2068\u2069");
    static readonly SearchValues<char> Breaks = SearchValues.Create("\n\u001C\u001D\u001E\u0085\u2029");

    int open;

    /// <summary>Must be called for the parts of a paragraph in their order.</summary>
    public string Check(string text)
    {
        if (open == 0 && !text.AsSpan().ContainsAny(Marks)) return text;
        char[] letters = text.ToCharArray();
        foreach (ref char letter in letters.AsSpan())
        {
            if (Breaks.Contains(letter)) open = 0;
            else if (letter != End) open += Marks.Contains(letter) ? 1 : 0;
            else if (open > 0) open--;
            else letter = Nothing;
        }
        return new(letters);
    }
}
