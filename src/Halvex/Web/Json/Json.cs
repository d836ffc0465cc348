using System;
using System.Collections.Generic;
using System.IO;
using System.Text;

namespace Quellin.Halvex.Web;

/// <summary>
/// Whole JSON texts to plain values and back: nothing, truths, texts, 64-bit integers, doubles, dictionaries and lists of such.
/// What is badly built is nothing; only a number that is none throws.
/// </summary>
public static partial class Json
{
    /// <summary>The first value of the text.</summary>
    public static object? Deserialize(string? text) => text == null ? null : new Parser(text).ReadValue();

    /// <summary>The object that the text is, or nothing, whatever else it is.</summary>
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

/// <summary>Turns values into readable text only when somebody prints them.</summary>
public sealed class JsonToStringWrapper(IReadOnlyDictionary<string, object?> json)
{
    public override string ToString() => Json.SerializeHumanReadable(json);
}
