using System;

namespace Quellin.Halvex.Web;

/// <summary>A text doesn't have the expected format.</summary>
public sealed class ParseException(string message, TextLocation location, string lastToken) : Exception(message)
{
    public TextLocation Location { get; } = location;

    /// <summary>The text from the start of the last token to the position of the error.</summary>
    public string LastToken { get; } = lastToken;
}

/// <summary>A zero-based position in a text, with an excerpt in which "^" marks the position.</summary>
public readonly record struct TextLocation(string String, int Position, int Column, int Line, string Context)
{
    public static TextLocation Create(string text, int offset, int position, int contextSize)
    {
        position = Math.Clamp(position, offset, text.Length);
        var before = text.AsSpan(offset, position - offset);
        int start = Math.Max(position - contextSize, offset), end = Math.Min(position + contextSize, text.Length);
        string context = $"{text.AsSpan(start, position - start)}^{text.AsSpan(position, end - position)}";
        return new(text, position, before.Length - before.LastIndexOf('\n') - 1, before.Count('\n'), context.Replace('\n', ' ').Replace('\t', ' '));
    }

    public override string ToString() => $"({Column},{Line}) {Context}";
}
