using MessagePack.Formatters;

namespace Quellin.Protocol;

/// <summary>What an id stands for.</summary>
/// <param name="Name">How the log calls it.</param>
/// <param name="IsGameplay">Its messages belong to the running game and are shown one after the other.</param>
/// <param name="Request">The class that asks for it, if the game does.</param>
/// <param name="Response">The class in which the server speaks of it, if it does.</param>
public sealed record ProtocolCommand(string? Name, bool IsGameplay, MessageClass<Request>? Request, MessageClass<Response>? Response);

/// <summary>A class of messages and how it is read and written.</summary>
public abstract class MessageClass<TBase>
{
    public abstract Type Type { get; }

    internal abstract TBase Read(ref MessagePackReader reader);
    internal abstract void Write(ref MessagePackWriter writer, TBase message);
}

sealed class MessageClass<TBase, T> : MessageClass<TBase> where T : TBase
{
    static readonly IMessagePackFormatter<T> formatter = Wire.Options.Resolver.GetFormatterWithVerify<T>();

    public override Type Type => typeof(T);

    internal override TBase Read(ref MessagePackReader reader) => formatter.Deserialize(ref reader, Wire.Options);
    internal override void Write(ref MessagePackWriter writer, TBase message) => formatter.Serialize(ref writer, (T)message!, Wire.Options);
}
