using MessagePack.Formatters;

namespace Quellin.Protocol;

/// <summary>Yes is 1 and everything else is no. The server has real booleans in three places only.</summary>
sealed class YesNo : IMessagePackFormatter<bool>
{
    public void Serialize(ref MessagePackWriter writer, bool value, MessagePackSerializerOptions options) => writer.Write(value ? 1 : 0);
    public bool Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options) => reader.ReadInt32() == 1;
}
