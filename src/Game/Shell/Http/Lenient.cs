using System.Text.Json;
using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>Marks a property that becomes null if it can't be read. The rest of the response stays valid.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class LenientAttribute : JsonConverterAttribute
{
    public override JsonConverter CreateConverter(Type typeToConvert) =>
        (JsonConverter)Activator.CreateInstance(typeof(Reader<>).MakeGenericType(typeToConvert))!;

    sealed class Reader<T> : JsonConverter<T>
    {
        public override T? Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options)
        {
            using var part = JsonDocument.ParseValue(ref reader);
            try { return part.Deserialize<T>(options); }
            catch (JsonException) { return default; }
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => JsonSerializer.Serialize(writer, value, options);
    }
}
