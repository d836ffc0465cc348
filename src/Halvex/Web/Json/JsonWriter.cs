using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Runtime.CompilerServices;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>
/// Writes JSON. Throws for a value without a key in an object, and for an end that doesn't fit the open group. Other mistakes, such as a key in an
/// array or a missing end, aren't noticed.
/// </summary>
public sealed partial class JsonWriter : IJsonWriter
{
    public enum GroupType { Array, Object }

    readonly TextWriter? target;
    readonly Stack<GroupType> groups = new(10);
    bool comma, objectKeyWritten;

    public JsonWriter(TextWriter target, bool prettyPrint = false)
    {
        if (Preconditions.NotNull(target, nameof(target))) this.target = target;
        PrettyPrint = prettyPrint;
    }

    public bool PrettyPrint { get; set; }

    /// <summary>One level of indentation.</summary>
    public string TabString { get; set; } = "\t";

    /// <summary>Formats a number for the Halvex services. NaN and infinity become null.</summary>
    public static string Format(float value) => float.IsFinite(value) ? value.ToString("G7", CultureInfo.InvariantCulture) : "null";

    /// <inheritdoc cref="Format(float)"/>
    public static string Format(double value) => double.IsFinite(value) ? value.ToString("G15", CultureInfo.InvariantCulture) : "null";

    public void WriteNull() => WriteValue("null");
    public void Write(bool value) => WriteValue(value ? "true" : "false");
    public void Write(int value) => Write((long)value);
    public void Write(long value) => WriteValue(value.ToString(CultureInfo.InvariantCulture));
    public void Write(float value) => WriteValue(Format(value));
    public void Write(double value) => WriteValue(Format(value));

    public void Write(string? value)
    {
        if (value == null)
        {
            WriteNull();
            return;
        }
        BeforeValue();
        WriteStringEscaped(value);
        AfterValue();
    }

    public void WriteSerialized(string json)
    {
        Require(json);
        WriteSerialized(json, validate: true);
    }

    public void WriteSerialized(StringBuilder json, bool validate)
    {
        Require(json);
        WriteSerialized(json.ToString(), validate);
    }

    public void PutNull(string key) => Key(key).WriteNull();
    public void Put(string key, bool value) => Key(key).Write(value);
    public void Put(string key, int value) => Key(key).Write(value);
    public void Put(string key, long value) => Key(key).Write(value);
    public void Put(string key, float value) => Key(key).Write(value);
    public void Put(string key, double value) => Key(key).Write(value);
    public void Put(string key, string? value) => Key(key).Write(value);

    public void PutSerialized(string key, string json)
    {
        Require(json);
        Key(key).WriteSerialized(json);
    }

    public void ArrayBegin(int length = 0) => Begin('[', GroupType.Array);
    public void ArrayEnd() => End(']', GroupType.Array);
    public void ObjectBegin(int length = 0) => Begin('{', GroupType.Object);
    public void ObjectEnd() => End('}', GroupType.Object);

    public void ObjectKey(string key)
    {
        Require(key);
        objectKeyWritten = true;
        BeforeValue();
        WriteStringEscaped(key);
        Sink.Write(':');
    }

    /// <summary>Logs a missing argument, like all checks of this library, and throws.</summary>
    internal static void Require(object? argument, [CallerArgumentExpression(nameof(argument))] string name = "")
    {
        if (!Preconditions.NotNull(argument, name)) throw new ArgumentNullException(name);
    }

    TextWriter Sink => target ?? throw new ArgumentException("There is nothing to write to.");

    JsonWriter Key(string key)
    {
        ObjectKey(key);
        return this;
    }

    void WriteValue(string text)
    {
        BeforeValue();
        Sink.Write(text);
        AfterValue();
    }

    // An empty text writes nothing, not even a comma.
    void WriteSerialized(string json, bool validate)
    {
        if (string.IsNullOrWhiteSpace(json)) return;
        objectKeyWritten = true;
        BeforeValue();
        if (validate) new Copy(this, json).Run();
        else Sink.Write(json);
        AfterValue();
        comma = json.AsSpan().TrimEnd() is not [.., '{' or '[']; // the text may end with an open object or array
    }

    void BeforeValue()
    {
        if (!objectKeyWritten && groups.TryPeek(out var group) && group == GroupType.Object)
            throw new InvalidOperationException("Attempted to write a value when an object key was expected.");
        if (!comma) return;
        Sink.Write(',');
        WriteLineBreak();
        comma = false;
    }

    void AfterValue() => (comma, objectKeyWritten) = (true, false);

    void Begin(char sign, GroupType group)
    {
        BeforeValue();
        Open(sign, group);
        objectKeyWritten = false;
    }

    void Open(char sign, GroupType group)
    {
        Sink.Write(sign);
        groups.Push(group);
        WriteLineBreak();
    }

    void End(char sign, GroupType group)
    {
        string what = group == GroupType.Array ? "an array" : "an object";
        if (!groups.TryPop(out var open)) throw new InvalidOperationException($"Attempted to end {what} while not in {what}.");
        if (open != group)
            throw new InvalidOperationException($"Attempted to end {what} while inside {(open == GroupType.Array ? "an array" : "an object")}.");
        WriteLineBreak();
        Sink.Write(sign);
        AfterValue();
    }

    void WriteLineBreak()
    {
        if (!PrettyPrint) return;
        Sink.Write('\n');
        for (int i = 0; i < groups.Count; i++) Sink.Write(TabString);
    }

    void WriteStringEscaped(string text)
    {
        Sink.Write('"');
        foreach (char letter in text)
        {
            if (letter is '"' or '\\') Sink.Write('\\');
            if (!char.IsControl(letter)) Sink.Write(letter);
            else if ("\b\t\n\f\r".IndexOf(letter) is >= 0 and var known) Sink.Write($"\\{"btnfr"[known]}");
            else Sink.Write($"\\u{(int)letter:X4}");
        }
        Sink.Write('"');
    }
}
