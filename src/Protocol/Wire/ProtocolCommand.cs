using System.Buffers;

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
    /// <summary>Calls through a delegate are faster than those of a generic interface.</summary>
    protected delegate TBase Reader(ref MessagePackReader reader, MessagePackSerializerOptions options);
    Reader? reader;

    public abstract Type Type { get; }
    protected abstract Reader MakeReader();
    internal abstract void Write(IBufferWriter<byte> stream, TBase message);

    internal TBase Read(ReadOnlyMemory<byte> message)
    {
        reader ??= MakeReader();
        try
        {
            var bytes = new MessagePackReader(message);
            var read = reader(ref bytes, Wire.Options);
            if (read is Response { IsWhole: false } response && response.isSuccess()) throw new InvalidDataException("Something is missing.");
            return read;
        }
        catch (Exception fault)
        {
            throw new BrokenMessageException(message, fault.Message, fault);
        }
    }
}

sealed class MessageClass<TBase, T> : MessageClass<TBase> where T : class, TBase
{
    public override Type Type => typeof(T);

    protected override Reader MakeReader() => Wire.Options.Resolver.GetFormatterWithVerify<T>().Deserialize;

    internal override void Write(IBufferWriter<byte> stream, TBase message)
    {
        var writer = new MessagePackWriter(stream);
        Wire.Options.Resolver.GetFormatterWithVerify<T>().Serialize(ref writer, (T)message!, Wire.Options);
        writer.Flush();
    }
}
