using MessagePack.Formatters;

namespace Quellin.Protocol;

/// <summary>Yes is 1 and everything else is no. The server has real booleans in three places only.</summary>
sealed class YesNo : IMessagePackFormatter<bool>
{
    public void Serialize(ref MessagePackWriter writer, bool value, MessagePackSerializerOptions options) => writer.Write(value ? 1 : 0);
    public bool Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) => reader.ReadInt32() == 1;
}

/// <summary>A number of 32 bits or a whole one. The real game drops messages with longer ones, so no server may get used to them.</summary>
sealed class Percentage : IMessagePackFormatter<float>
{
    public void Serialize(ref MessagePackWriter writer, float value, MessagePackSerializerOptions options) => writer.Write(value);

    public float Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        reader.NextCode == MessagePackCode.Float64 ? throw new MessagePackSerializationException("A percentage has 64 bits.") : reader.ReadSingle();
}
