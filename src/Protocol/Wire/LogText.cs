/*
 * Builds one log line from a message: the given name, a space and the fields as JSON. Of fills a
 * buffer through Write, which picks the JSON form by runtime type and recurses through WriteList
 * and WriteFields. Reflection chooses the properties once per type, and the choice is cached.
 */
using System.Buffers;
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Quellin.Protocol;

/// <summary>
/// Formats messages for logs: the fields as they are sent, and texts that explain numbers. JsonSerializer isn't used, because it would
/// block the game for some milliseconds for each class that it handles for the first time.
/// </summary>
static class LogText
{
    static readonly JsonWriterOptions options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    static readonly ConcurrentDictionary<Type, (PropertyInfo Field, bool IsSecret)[]> shown = [];
    /// <summary>
    /// One buffer per thread, so concurrent calls don't mix their bytes and need no lock.
    /// </summary>
    [ThreadStatic] static ArrayBufferWriter<byte>? draft;

    public static string Of(string name, object message)
    {
        var text = draft ??= new();
        text.ResetWrittenCount();
        // Disposing the writer flushes it, so the text is complete only after this statement.
        using (var json = new Utf8JsonWriter(text, options)) Write(json, message);
        return $"{name} {Encoding.UTF8.GetString(text.WrittenSpan)}";
    }

    static void Write(Utf8JsonWriter json, object? value)
    {
        // Strings and enums come first because both are IConvertible too, and would otherwise be
        // written raw, without quotes.
        if (value is string or Enum) json.WriteStringValue(value.ToString());
        else if (value is bool flag) json.WriteBooleanValue(flag);
        else if (value is IConvertible number) json.WriteRawValue(number.ToString(CultureInfo.InvariantCulture), skipInputValidation: true);
        else if (value is IEnumerable list) WriteList(json, list);
        else if (value != null) WriteFields(json, value);
        else json.WriteNullValue();
    }

    static void WriteList(Utf8JsonWriter json, IEnumerable list)
    {
        json.WriteStartArray();
        foreach (var one in list) Write(json, one);
        json.WriteEndArray();
    }

    static void WriteFields(Utf8JsonWriter json, object record)
    {
        json.WriteStartObject();
        foreach (var (field, isSecret) in shown.GetOrAdd(record.GetType(), Shown))
        {
            // Null fields are left out, whereas a null inside a list is written as null.
            if (field.GetValue(record) is not { } value) continue;
            json.WritePropertyName(field.Name);
            // A secret string "abcd" becomes "****".
            Write(json, isSecret ? new string('*', value.ToString()!.Length) : value);
        }
        json.WriteEndObject();
    }

    /// <summary>
    /// Strings and string arrays are shown even without a key; other properties need one, so
    /// Response.inBatch is left out.
    /// </summary>
    static (PropertyInfo, bool)[] Shown(Type type) =>
    [
        .. from field in type.GetProperties()
           where field.IsDefined(typeof(KeyAttribute)) || field.PropertyType == typeof(string) || field.PropertyType == typeof(string[])
           select (field, field.IsDefined(typeof(SecretAttribute)))
    ];
}

/// <summary>The log shows only the length of this value.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class SecretAttribute : Attribute;
