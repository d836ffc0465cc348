using System;
using System.Globalization;

namespace Quellin.Halvex.Web;

/// <summary>A string within a JSON text. It is decoded only when necessary, so that keys can be compared without allocations.</summary>
public struct JsonString : IEquatable<JsonString>
{
    const char Escape = '\\';

    int length, hash;

    public JsonString(string text) : this(text, 0, text.Length) { }

    public JsonString(string text, int offset, int escapedLength)
    {
        BaseString = text;
        Offset = offset;
        EscapedLength = escapedLength;
        length = -1;
    }

    public string BaseString { get; }
    public int Offset { get; }
    public int EscapedLength { get; }

    public readonly bool IsEmpty => EscapedLength == 0;

    readonly int End => Offset + EscapedLength;
    readonly ReadOnlySpan<char> Escaped => BaseString.AsSpan(Offset, EscapedLength);

    /// <summary>The number of decoded characters.</summary>
    public int Length
    {
        get
        {
            if (length >= 0) return length;
            length = 0;
            for (int place = Offset; place < End; length++) ReadCharAt(ref place);
            return length;
        }
    }

    public static bool operator ==(JsonString one, JsonString other) => one.Equals(other);
    public static bool operator !=(JsonString one, JsonString other) => !one.Equals(other);
    public static bool operator ==(JsonString one, string? other) => one.Equals(other);
    public static bool operator !=(JsonString one, string? other) => !one.Equals(other);
    public static bool operator ==(string? one, JsonString other) => other.Equals(one);
    public static bool operator !=(string? one, JsonString other) => !other.Equals(one);

    /// <returns>-1 if this isn't a digit.</returns>
    public static int ParseHexDigit(char digit) => char.IsAsciiHexDigit(digit) ? Convert.ToInt32(digit.ToString(), 16) : -1;

    /// <summary>Reads the character at this position, and moves the position behind it.</summary>
    public readonly char ReadCharAt(ref int position)
    {
        char letter = BaseString[position++];
        if (letter != Escape) return letter;
        letter = BaseString[position++];
        return letter switch
        {
            '"' or '/' or Escape => letter,
            'b' => '\b',
            'f' => '\f',
            'n' => '\n',
            'r' => '\r',
            't' => '\t',
            'u' => ReadCode(ref position),
            _ => throw new ArgumentException($"Invalid escape sequence '{letter}' at pos {position - 1}.  String: {BaseString}")
        };
    }

    public int ComputeHash()
    {
        int sum = 1;
        for (int place = Offset; place < End;) sum = unchecked(sum * 33 + ReadCharAt(ref place));
        return sum == 0 ? 1 : sum;
    }

    public override int GetHashCode() => hash == 0 ? hash = ComputeHash() : hash;

    /// <summary>Compares the escaped texts, so strings that are escaped differently aren't equal.</summary>
    public readonly bool Equals(JsonString other) => Escaped.SequenceEqual(other.Escaped);

    public readonly bool Equals(string? text)
    {
        if (text == null) return false;
        int place = Offset, i = 0;
        while (place < End && i < text.Length)
            if (ReadCharAt(ref place) != text[i++]) return false;
        return place >= End && i == text.Length;
    }

    public override readonly bool Equals(object? other) => other is JsonString json ? Equals(json) : Equals(other as string);

    public override string ToString()
    {
        if (IsEmpty) return "";
        if (!Escaped.Contains(Escape)) return EscapedLength == BaseString.Length ? BaseString : Escaped.ToString();
        return string.Create(Length, this, static (letters, json) =>
        {
            int place = json.Offset;
            for (int i = 0; i < letters.Length; i++) letters[i] = json.ReadCharAt(ref place);
        });
    }

    readonly char ReadCode(ref int position)
    {
        var digits = BaseString.AsSpan(position, 4);
        for (int i = 0; i < digits.Length; i++)
            if (!char.IsAsciiHexDigit(digits[i])) throw new ArgumentException($"Invalid hex character at position {position + i}.  String: {BaseString}");
        position += digits.Length;
        return (char)int.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
    }
}
