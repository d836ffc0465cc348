namespace Quellin.Protocol;

/// <summary>A message that can't be read. The following messages aren't affected.</summary>
public sealed class BrokenMessageException(ReadOnlyMemory<byte> message, string why, Exception? cause = null)
    : Exception($"Message {Wire.GetCommand(message.Span)} ({message.Length} bytes) can't be read: {why}", cause)
{
    public int Command { get; } = Wire.GetCommand(message.Span);
    public int Length { get; } = message.Length;
}

/// <summary>No further messages can be found in the stream, so the connection has to be closed.</summary>
public sealed class BrokenStreamException(string message) : Exception(message);
