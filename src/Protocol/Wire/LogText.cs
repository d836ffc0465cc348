using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Quellin.Protocol;

/// <summary>Messages for people who read logs.</summary>
static class LogText
{
    static readonly JsonSerializerOptions options = new()
    {
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutWhatIsDerived } }
    };

    public static string Of(string name, object message) => $"{name} {JsonSerializer.Serialize(message, message.GetType(), options)}";

    /// <summary>What isn't on the wire only repeats it, except for texts: they say what a number means.</summary>
    static void LeaveOutWhatIsDerived(JsonTypeInfo type)
    {
        foreach (var member in type.Properties)
            if (member.PropertyType != typeof(string) && member.AttributeProvider?.IsDefined(typeof(IgnoreMemberAttribute), true) == true)
                member.ShouldSerialize = (_, _) => false;
    }
}

/// <summary>A secret keeps its length in the log and nothing else.</summary>
sealed class Masked : JsonConverter<string>
{
    public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => throw new NotSupportedException();

    public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) =>
        writer.WriteStringValue(new string('*', value.Length));
}
