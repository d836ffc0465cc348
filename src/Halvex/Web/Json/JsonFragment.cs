/*
 * Collects JSON in memory with the steps of IJsonWriter. These pass straight to writer, which
 * writes into text through a StringWriter; comparing, copying and ToString then read text
 * directly. The additional overloads take another fragment and insert its content as JSON, not as
 * a quoted string. Nothing here tells whether the text is complete, so ObjectEnd and ArrayEnd must
 * be called before it is used.
 */
using System;
using System.IO;
using System.Text;

namespace Quellin.Halvex.Web;

/// <summary>A part of a JSON text to which more can be appended.</summary>
public sealed class JsonFragment : IJsonWriter, IEquatable<JsonFragment>
{
    readonly StringBuilder text = new(64);
    readonly JsonWriter writer;

    public JsonFragment(bool prettyPrint = false) => writer = new(new StringWriter(text), prettyPrint);

    /// <summary>
    /// Null is handled like an empty text.
    /// </summary>
    public JsonFragment(string? json, bool prettyPrint = false) : this(prettyPrint) => WriteSerialized(json ?? "");

    public void WriteNull() => writer.WriteNull();
    public void Write(bool value) => writer.Write(value);
    public void Write(int value) => writer.Write(value);
    public void Write(long value) => writer.Write(value);
    public void Write(float value) => writer.Write(value);
    public void Write(double value) => writer.Write(value);
    public void Write(string? value) => writer.Write(value);
    /// <summary>
    /// Asks for no check of the other text, so it should hold one complete value.
    /// </summary>
    public void Write(JsonFragment other) => writer.WriteSerialized(other.text, validate: false);
    public void WriteSerialized(string json) => writer.WriteSerialized(json);
    public void WriteSerialized(StringBuilder json, bool validate) => writer.WriteSerialized(json, validate);
    public void PutNull(string key) => writer.PutNull(key);
    public void Put(string key, bool value) => writer.Put(key, value);
    public void Put(string key, int value) => writer.Put(key, value);
    public void Put(string key, long value) => writer.Put(key, value);
    public void Put(string key, float value) => writer.Put(key, value);
    public void Put(string key, double value) => writer.Put(key, value);
    public void Put(string key, string? value) => writer.Put(key, value);

    public void Put(string key, JsonFragment other)
    {
        // The key must come directly before its value.
        writer.ObjectKey(key);
        Write(other);
    }

    public void PutSerialized(string key, string json) => writer.PutSerialized(key, json);
    public void ArrayBegin(int length = 0) => writer.ArrayBegin(length);
    public void ArrayEnd() => writer.ArrayEnd();
    public void ObjectBegin(int length = 0) => writer.ObjectBegin(length);
    public void ObjectEnd() => writer.ObjectEnd();
    public void ObjectKey(string key) => writer.ObjectKey(key);

    public void WriteTo(StringBuilder target)
    {
        JsonWriter.Require(target);
        target.Append(text);
    }

    /// <summary>
    /// Compares the texts letter by letter, so the same members in another order are not equal.
    /// </summary>
    public bool Equals(JsonFragment? other) => other != null && text.Equals(other.text);
    public override bool Equals(object? other) => Equals(other as JsonFragment);
    /// <summary>
    /// Depends on the current text like Equals, so a fragment mustn't be changed while it is a key
    /// in a dictionary or set.
    /// </summary>
    public override int GetHashCode() => text.ToString().GetHashCode(StringComparison.Ordinal);
    public override string ToString() => text.ToString();
}
