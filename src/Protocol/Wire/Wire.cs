using System.Buffers;
using System.Globalization;
using System.Text.RegularExpressions;
using MessagePack.Resolvers;

namespace Quellin.Protocol;

/// <summary>Converts messages to bytes and back, for both ends of the connection.</summary>
public static partial class Wire
{
    /// <summary>How deeply arrays can be nested.</summary>
    internal const int MaxDepth = 64;

    /// <summary>All data is treated as untrusted, and nothing depends on MessagePack's default options.</summary>
    internal static readonly MessagePackSerializerOptions Options = new MessagePackSerializerOptions(WireResolver.Instance)
        .WithSecurity(MessagePackSecurity.UntrustedData.WithMaximumObjectGraphDepth(MaxDepth))
        .WithCompression(MessagePackCompression.None)
        .WithOldSpec(false);

    /// <summary>Follows each message of the server. Requests have no delimiter.</summary>
    public static ReadOnlySpan<byte> Delimiter => [0xC1, 0xC1, 0x00];

    /// <returns>Null if the game doesn't receive messages with this id.</returns>
    /// <exception cref="BrokenMessageException">The fields don't fit the class. The following messages can still be read.</exception>
    public static Response? ReadResponse(ReadOnlyMemory<byte> message, TimeProvider clock) =>
        Find(message.Span)?.Response is { } type ? type.Read(message).Arrive(clock) : Ignore<Response>(message);

    /// <returns>Null if the game doesn't send requests with this id.</returns>
    /// <exception cref="BrokenMessageException">The fields don't fit the class. The following messages can still be read.</exception>
    public static Request? ReadRequest(ReadOnlyMemory<byte> message) =>
        Find(message.Span)?.Request is { } type ? type.Read(message) : Ignore<Request>(message);

    public static void Write(IBufferWriter<byte> stream, Response message)
    {
        Commands[message.command].Response!.Write(stream, message);
        stream.Write(Delimiter);
    }

    public static void Write(IBufferWriter<byte> stream, Request message) => Commands[message.Command].Request!.Write(stream, message);

    /// <summary>For developers: the bytes of a message that can't be read, and its values as far as they are whole.</summary>
    public static string Describe(ReadOnlyMemory<byte> message)
    {
        string bytes = BitConverter.ToString(message.ToArray());
        try { return $"{bytes}\n{MessagePackSerializer.ConvertToJson(message, Options)}"; }
        catch (MessagePackSerializationException) { return bytes; }
    }

    internal static byte[] ToBytes(Request message)
    {
        var bytes = new ArrayBufferWriter<byte>(32);
        Write(bytes, message);
        return bytes.WrittenSpan.ToArray();
    }

    internal static ProtocolCommand? Find(ReadOnlySpan<byte> message) => ProtocolConstants.Find(GetCommand(message));

    /// <summary>The id is the byte after the array's header. 0 if there is none.</summary>
    public static byte GetCommand(ReadOnlySpan<byte> message)
    {
        var header = HeaderLength(message);
        return header > 0 && header < message.Length ? message[header] : (byte)0;
    }

    /// <summary>The id of a message that is written as JSON, under the key "a". 0 if there is none.</summary>
    public static int GetCommand(string? json) =>
        int.TryParse(CommandInJson().Match(json ?? "").Groups["id"].Value, CultureInfo.InvariantCulture, out int id) ? id : 0;

    static int HeaderLength(ReadOnlySpan<byte> array) => array switch
    {
        [>= 0x90 and <= 0x9F, ..] => 1,
        [0xDC, ..] => 3,
        [0xDD, ..] => 5,
        _ => 0
    };

    [GeneratedRegex("\"a\":(?<id>[0-9]+)")]
    private static partial Regex CommandInJson();

    static T? Ignore<T>(ReadOnlyMemory<byte> message) where T : class =>
        HeaderLength(message.Span) > 0 ? null : throw new BrokenMessageException(message, "It isn't an array.");
}

[GeneratedMessagePackResolver]
sealed partial class QuellinResolver;

[CompositeResolver(typeof(QuellinResolver), typeof(BuiltinResolver))]
sealed partial class WireResolver;
