using System;
using System.Collections.Generic;
using System.Globalization;

namespace Quellin.Halvex.Web;

/// <summary>
/// Reads a JSON text from start to end. The caller requests the values that it expects and decides what to do with each key, so no tree is built.
/// </summary>
public class JsonReader(string jsonString, int offset = 0)
{
    const int ContextSize = 32, MaxDepth = 256;

    const JsonToken AnyBool = JsonToken.True | JsonToken.False;

    static readonly JsonToken[] tokens = [.. Codes(CharToToken)];
    static readonly bool[] wordBreaks = [.. Codes(letter => char.IsWhiteSpace(letter) || "{}[],:\"".Contains(letter))];

    int position = offset, tokenPosition = offset, depth;

    public static JsonToken CharToToken(char letter) => letter switch
    {
        _ when char.IsWhiteSpace(letter) => JsonToken.Whitespace,
        'n' => JsonToken.Null,
        't' => JsonToken.True,
        'f' => JsonToken.False,
        '"' => JsonToken.String,
        '-' or (>= '0' and <= '9') => JsonToken.Number,
        '{' => JsonToken.ObjectBegin,
        '}' => JsonToken.ObjectEnd,
        '[' => JsonToken.ArrayBegin,
        ']' => JsonToken.ArrayEnd,
        ':' => JsonToken.Colon,
        ',' => JsonToken.Comma,
        _ => JsonToken.Undefined
    };

    /// <returns>False for null.</returns>
    public bool ReadObjectStart() => Starts(JsonToken.ObjectBegin);

    /// <inheritdoc cref="ReadObjectStart"/>
    public bool ReadArrayStart() => Starts(JsonToken.ArrayBegin);

    /// <summary>Reads the next key of an object and its colon.</summary>
    /// <returns>Null at the end of the object.</returns>
    public JsonString? ReadKey()
    {
        var token = Next();
        if (token == JsonToken.ObjectEnd) return null;
        if (token == JsonToken.Comma) token = Next();
        Expect(token, JsonToken.String);
        var key = ParseJsonString();
        Expect(Next(), JsonToken.Colon);
        return key;
    }

    /// <summary>Must be called after the start of an array.</summary>
    /// <returns>False if the array is empty.</returns>
    public bool ReadArrayInitial()
    {
        if (Peek() != JsonToken.ArrayEnd) return true;
        Next();
        return false;
    }

    /// <summary>Must be called after each element.</summary>
    /// <returns>False if it was the last one.</returns>
    public bool ReadArrayNext()
    {
        var token = Next();
        Expect(token, JsonToken.ArrayEnd | JsonToken.Comma);
        return token == JsonToken.Comma;
    }

    public void ReadNull()
    {
        Expect(Next(), JsonToken.Null);
        ParseNull();
    }

    public int? ReadInt() => Starts(JsonToken.Number) ? (int)Math.Clamp(ParseLong(), int.MinValue, int.MaxValue) : null;

    /// <summary>Without loss of precision.</summary>
    public long? ReadLong() => Starts(JsonToken.Number) ? ParseLong() : null;

    public float? ReadFloat() => (float?)ReadDouble();
    public double? ReadDouble() => Starts(JsonToken.Number) ? ParseNumber() : null;
    public bool? ReadBool() => Starts(AnyBool) ? ParseBool() : null;
    public JsonString? ReadString() => Starts(JsonToken.String) ? ParseJsonString() : null;

    public Dictionary<string, object?>? ReadDictionary()
    {
        if (!ReadObjectStart()) return null;
        Deeper();
        Dictionary<string, object?> members = [];
        while (ReadKey() is { } key) members[key.ToString()] = ReadObject();
        depth--;
        return members;
    }

    public List<object?>? ReadList()
    {
        if (!ReadArrayStart()) return null;
        Deeper();
        List<object?> elements = [];
        for (bool more = ReadArrayInitial(); more; more = ReadArrayNext()) elements.Add(ReadObject());
        depth--;
        return elements;
    }

    /// <summary>Reads null, a boolean, a string, a double, a dictionary or a list.</summary>
    public object? ReadObject() => Peek() switch
    {
        JsonToken.ObjectBegin => ReadDictionary(),
        JsonToken.ArrayBegin => ReadList(),
        JsonToken.Null => ReadString(),
        JsonToken.True or JsonToken.False => ReadBool(),
        JsonToken.String => ReadString()?.ToString(),
        JsonToken.Number => ReadDouble(),
        var other => throw Unexpected(other)
    };

    /// <summary>Skips a value and everything in it.</summary>
    public void IgnoreObject()
    {
        var token = Peek();
        if (token == JsonToken.ObjectBegin)
        {
            Next();
            Deeper();
            while (ReadKey() != null) IgnoreObject();
            depth--;
        }
        else if (token == JsonToken.ArrayBegin)
        {
            Next();
            Deeper();
            for (bool more = ReadArrayInitial(); more; more = ReadArrayNext()) IgnoreObject();
            depth--;
        }
        else if (token == JsonToken.String) ReadString();
        else ReadObject();
    }

    /// <summary>Returns the type of the next token without reading it.</summary>
    public JsonToken Peek()
    {
        var token = Next();
        position = tokenPosition;
        return token;
    }

    public JsonToken Next()
    {
        JsonToken token;
        do
        {
            char letter = ReadChar();
            token = letter < tokens.Length ? tokens[letter] : JsonToken.Undefined;
        }
        while (token == JsonToken.Whitespace);
        tokenPosition = position - 1;
        return token;
    }

    /// <summary>Reads the next character, even if it is whitespace.</summary>
    public char ReadChar()
    {
        if (position >= jsonString.Length) ThrowError("Unexpected end");
        return jsonString[position++];
    }

    public void Expect(JsonToken actual, JsonToken expected)
    {
        if ((actual & expected) == 0) ThrowError($"Unexpected token '{actual}' expected '{expected}'");
    }

    protected virtual void ThrowError(string message) =>
        throw new ParseException(message, TextLocation.Create(jsonString, 0, position, ContextSize), jsonString[tokenPosition..position]);

    static IEnumerable<T> Codes<T>(Func<char, T> of)
    {
        for (char code = '\0'; code < 256; code++) yield return of(code);
    }

    // Null is allowed for every type of value.
    bool Starts(JsonToken begin)
    {
        var token = Next();
        Expect(token, begin | JsonToken.Null);
        if ((token & begin) != 0) return true;
        ParseNull();
        return false;
    }

    // The depth is limited, because each level is a recursive call.
    void Deeper()
    {
        if (++depth > MaxDepth) ThrowError("Too many values in each other");
    }

    ParseException Unexpected(JsonToken token)
    {
        Next();
        ThrowError($"Unexpected token: {token}");
        throw new InvalidOperationException("An error has to be thrown.");
    }

    /// <summary>Must be called after <see cref="Next"/> has returned this type of token.</summary>
    public void ParseNull()
    {
        if (!Follows("null")) ThrowError($"Unexpected string when null expected at '{tokenPosition}'");
    }

    /// <inheritdoc cref="ParseNull"/>
    public bool ParseBool()
    {
        if (Follows("true")) return true;
        if (!Follows("false")) ThrowError($"Unexpected string when bool expected at '{tokenPosition}'");
        return false;
    }

    bool Follows(string word)
    {
        if (string.CompareOrdinal(jsonString, tokenPosition, word, 0, word.Length) != 0) return false;
        position = tokenPosition + word.Length;
        return true;
    }

    /// <inheritdoc cref="ParseNull"/>
    public JsonString ParseJsonString()
    {
        int start = position;
        while (true)
        {
            int found = jsonString.AsSpan(position).IndexOfAny('"', '\\');
            position = found < 0 ? jsonString.Length : position + found;
            if (position >= jsonString.Length) ThrowError("Unexpected end");
            if (jsonString[position++] == '"') return new(jsonString, start, position - 1 - start);
            if (position < jsonString.Length) position++; // skips the escaped character
        }
    }

    /// <inheritdoc cref="ParseNull"/>
    public double ParseNumber()
    {
        // Numbers such as "3." and "-" are accepted; the exponent may have a sign.
        var number = Number();
        const NumberStyles style = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;
        bool isWord = char.IsLetter(number[^1]); // .NET would accept "-Infinity"
        if (!isWord && double.TryParse(number, style, CultureInfo.InvariantCulture, out double value)) return value;
        if (number is not "-") ThrowError("Unexpected character after number");
        return 0;
    }

    long ParseLong()
    {
        var number = Number();
        if (long.TryParse(number, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out long value)) return value;
        position = tokenPosition;
        double real = ParseNumber();
        return real >= long.MaxValue ? long.MaxValue : real <= long.MinValue ? long.MinValue : (long)real;
    }

    ReadOnlySpan<char> Number()
    {
        for (position = tokenPosition; position < jsonString.Length; position++)
            if (jsonString[position] is var letter && letter < wordBreaks.Length && wordBreaks[letter]) break;
        return jsonString.AsSpan(tokenPosition, position - tokenPosition);
    }
}
