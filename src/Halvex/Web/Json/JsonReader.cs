using System;
using System.Collections.Generic;
using System.Globalization;

namespace Quellin.Halvex.Web;

/// <summary>
/// Reads a JSON text from front to back. The caller asks for what he expects and decides what to do with each key, so no tree is built.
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

    /// <summary>False for null.</summary>
    public bool ReadObjectStart() => Starts(JsonToken.ObjectBegin);

    /// <inheritdoc cref="ReadObjectStart"/>
    public bool ReadArrayStart() => Starts(JsonToken.ArrayBegin);

    /// <summary>The next key of the object, up to its colon; nothing at the object's end.</summary>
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

    /// <summary>Right behind the array's start: false if there is nothing in it.</summary>
    public bool ReadArrayInitial()
    {
        if (Peek() != JsonToken.ArrayEnd) return true;
        Next();
        return false;
    }

    /// <summary>Behind an element: whether another one follows.</summary>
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

    /// <summary>Exact, whatever its size.</summary>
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

    /// <summary>Null, a truth, a text, a double, a dictionary or a list.</summary>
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

    /// <summary>Passes over a value and all that is in it.</summary>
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

    /// <summary>What comes next. It stays there.</summary>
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
            if (position >= jsonString.Length) ThrowError("Unexpected end");
            char letter = jsonString[position++];
            token = letter < tokens.Length ? tokens[letter] : JsonToken.Undefined;
        }
        while (token == JsonToken.Whitespace);
        tokenPosition = position - 1;
        return token;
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

    // Null stands for every kind of value.
    bool Starts(JsonToken begin)
    {
        var token = Next();
        Expect(token, begin | JsonToken.Null);
        if ((token & begin) != 0) return true;
        ParseNull();
        return false;
    }

    // Each level is a call in a call, and the stack has an end.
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

    /// <summary>For who has taken the token by <see cref="Next"/>.</summary>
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
            if (position < jsonString.Length) position++; // whatever is escaped
        }
    }

    /// <inheritdoc cref="ParseNull"/>
    public double ParseNumber()
    {
        // "3." and "-" are taken for what they seem to mean; a sign before the exponent may be a minus or a plus.
        var number = Number();
        if (double.TryParse(number, NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent, CultureInfo.InvariantCulture, out double value))
            return value;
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
