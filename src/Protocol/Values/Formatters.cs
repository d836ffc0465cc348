using MessagePack.Formatters;

namespace Quellin.Protocol;

/// <summary>1 is true, anything else false. The server sends real booleans in only three places.</summary>
sealed class YesNo : IMessagePackFormatter<bool>
{
    public void Serialize(ref MessagePackWriter writer, bool value, MessagePackSerializerOptions options) => writer.Write(value ? 1 : 0);
    public bool Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) => reader.ReadInt32() == 1;
}

/// <summary>A 32-bit float or an integer. The game rejects messages with doubles, so this prevents that a server sends them.</summary>
sealed class Percentage : IMessagePackFormatter<float>
{
    public void Serialize(ref MessagePackWriter writer, float value, MessagePackSerializerOptions options) => writer.Write(value);

    public float Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) =>
        reader.NextCode == MessagePackCode.Float64
            ? throw new MessagePackSerializationException("A percentage has 64 bits.")
            : reader.ReadSingle();
}
