using System.Buffers;

namespace Quellin.Protocol;

/// <summary>The messages that share an id.</summary>
/// <param name="Name">The name in the log.</param>
/// <param name="IsGameplay">The messages belong to a running game and are handled one after the other.</param>
/// <param name="Request">The class for sending, if the game sends this command.</param>
/// <param name="Response">The class for receiving, if the server sends this command.</param>
public sealed record ProtocolCommand(string? Name, bool IsGameplay, MessageClass<Request>? Request, MessageClass<Response>? Response);

/// <summary>Reads and writes messages of one class.</summary>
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
            bool isIncomplete = read is Response { IsWhole: false } response && response.isSuccess();
            if (isIncomplete) throw new InvalidDataException("A required field is missing.");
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
