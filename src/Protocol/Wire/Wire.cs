using System.Buffers;
using MessagePack.Resolvers;

namespace Quellin.Protocol;

/// <summary>Messages to bytes and back, for both ends of the connection.</summary>
public static class Wire
{
    /// <summary>How many arrays may lie in each other.</summary>
    internal const int MaxDepth = 64;

    /// <summary>Nothing that comes is trusted, and nothing depends on MessagePack's own defaults.</summary>
    internal static readonly MessagePackSerializerOptions Options = new MessagePackSerializerOptions(WireResolver.Instance)
        .WithSecurity(MessagePackSecurity.UntrustedData.WithMaximumObjectGraphDepth(MaxDepth))
        .WithCompression(MessagePackCompression.None)
        .WithOldSpec(false);

    /// <summary>Stands behind each message of the server. Requests follow each other without a sign.</summary>
    public static ReadOnlySpan<byte> Delimiter => [0xC1, 0xC1, 0x00];

    /// <summary>Null: the game reads no messages with this id.</summary>
    /// <exception cref="BrokenMessageException">The fields aren't what the class has. The stream goes on behind it.</exception>
    public static Response? ReadResponse(ReadOnlyMemory<byte> message, TimeProvider clock)
    {
        var response = Read(message, Find(message.Span)?.Response);
        response?.Arrive(clock);
        return response;
    }

    /// <summary>Null: the game asks for nothing with this id.</summary>
    /// <exception cref="BrokenMessageException">The fields aren't what the class has. The stream goes on behind it.</exception>
    public static Request? ReadRequest(ReadOnlyMemory<byte> message) => Read(message, Find(message.Span)?.Request);

    public static void Write(IBufferWriter<byte> stream, Response message)
    {
        Write(stream, message, Commands[message.command].Response!);
        stream.Write(Delimiter);
    }

    public static void Write(IBufferWriter<byte> stream, Request message) =>
        Write(stream, message, Commands[message.Command].Request!);

    internal static byte[] ToBytes(Request message)
    {
        var bytes = new ArrayBufferWriter<byte>(32);
        Write(bytes, message);
        return bytes.WrittenSpan.ToArray();
    }

    /// <summary>The id: the one byte behind the array's header, which has one, three or five. 0 when there is none.</summary>
    internal static byte GetCommand(ReadOnlySpan<byte> message)
    {
        var place = message switch { [0xDC, ..] => 3, [0xDD, ..] => 5, _ => 1 };
        return place < message.Length ? message[place] : (byte)0;
    }

    /// <summary>Whether it begins like a message that the game reads.</summary>
    internal static bool IsResponse(ReadOnlySpan<byte> value) => IsArray(value) && Find(value)?.Response != null;

    static bool IsArray(ReadOnlySpan<byte> value) => value is [(>= 0x90 and <= 0x9F) or 0xDC or 0xDD, ..];

    static ProtocolCommand? Find(ReadOnlySpan<byte> message) => ProtocolConstants.Find(GetCommand(message));

    static T? Read<T>(ReadOnlyMemory<byte> message, MessageClass<T>? type) where T : class
    {
        if (type == null) return IsArray(message.Span) ? null : throw new BrokenMessageException(GetCommand(message.Span), message.Length);
        try
        {
            var reader = new MessagePackReader(message);
            return type.Read(ref reader);
        }
        catch (Exception fault)
        {
            throw new BrokenMessageException(GetCommand(message.Span), message.Length, fault);
        }
    }

    static void Write<T>(IBufferWriter<byte> stream, T message, MessageClass<T> type)
    {
        var writer = new MessagePackWriter(stream);
        type.Write(ref writer, message);
        writer.Flush();
    }
}

[GeneratedMessagePackResolver]
sealed partial class QuellinResolver;

[CompositeResolver(typeof(QuellinResolver), typeof(BuiltinResolver))]
sealed partial class WireResolver;
