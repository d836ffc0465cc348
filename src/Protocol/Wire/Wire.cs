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
    public static Response? ReadResponse(ReadOnlyMemory<byte> message, TimeProvider clock) =>
        Find(message.Span)?.Response is { } type ? type.Read(message).Arrive(clock) : Ignore<Response>(message);

    /// <summary>Null: the game asks for nothing with this id.</summary>
    /// <exception cref="BrokenMessageException">The fields aren't what the class has. The stream goes on behind it.</exception>
    public static Request? ReadRequest(ReadOnlyMemory<byte> message) =>
        Find(message.Span)?.Request is { } type ? type.Read(message) : Ignore<Request>(message);

    public static void Write(IBufferWriter<byte> stream, Response message)
    {
        Commands[message.command].Response!.Write(stream, message);
        stream.Write(Delimiter);
    }

    public static void Write(IBufferWriter<byte> stream, Request message) => Commands[message.Command].Request!.Write(stream, message);

    internal static byte[] ToBytes(Request message)
    {
        var bytes = new ArrayBufferWriter<byte>(32);
        Write(bytes, message);
        return bytes.WrittenSpan.ToArray();
    }

    internal static ProtocolCommand? Find(ReadOnlySpan<byte> message) => ProtocolConstants.Find(GetCommand(message));

    /// <summary>The id: the one byte behind the array's header. 0 when there is none.</summary>
    internal static byte GetCommand(ReadOnlySpan<byte> message)
    {
        var header = HeaderLength(message);
        return header > 0 && header < message.Length ? message[header] : (byte)0;
    }

    static int HeaderLength(ReadOnlySpan<byte> array) => array switch
    {
        [>= 0x90 and <= 0x9F, ..] => 1,
        [0xDC, ..] => 3,
        [0xDD, ..] => 5,
        _ => 0
    };

    static T? Ignore<T>(ReadOnlyMemory<byte> message) where T : class =>
        HeaderLength(message.Span) > 0 ? null : throw new BrokenMessageException(message, "It isn't an array.");
}

[GeneratedMessagePackResolver]
sealed partial class QuellinResolver;

[CompositeResolver(typeof(QuellinResolver), typeof(BuiltinResolver))]
sealed partial class WireResolver;
