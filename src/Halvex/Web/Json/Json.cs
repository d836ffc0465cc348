using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Quellin.Halvex.Web;

/// <summary>
/// Converts JSON to plain values and back: null, booleans, strings, 64-bit integers, doubles, dictionaries and lists.
/// Invalid JSON is returned as null; only invalid numbers throw an exception.
/// </summary>
public static partial class Json
{
    /// <summary>Reads the first value of the text.</summary>
    public static object? Deserialize(string? text) => text == null ? null : new Parser(text).ReadValue();

    /// <returns>Null if the text isn't a JSON object.</returns>
    public static Dictionary<string, object?>? DeserializeObject(string? text)
    {
        try { return Deserialize(text) as Dictionary<string, object?>; }
        catch (Exception e) when (e is FormatException or OverflowException) { return null; }
    }

    public static object? Deserialize(TextReader? reader) => Deserialize(reader?.ReadToEnd());

    public static string Serialize(object? value) => Serialize(value, makeHumanReadable: false);

    public static string SerializeHumanReadable(object? value) => Serialize(value, makeHumanReadable: true);

    static string Serialize(object? value, bool makeHumanReadable)
    {
        var builder = new StringBuilder();
        var serializer = new Serializer(builder, makeHumanReadable);
        serializer.Write(value);
        while (serializer.Step()) { }
        return builder.ToString();
    }
}

/// <summary>Converts values to readable text only when it is needed.</summary>
public sealed class JsonToStringWrapper(IEnumerable<KeyValuePair<string, object?>> json)
{
    public override string ToString() => Json.SerializeHumanReadable(json);
}
