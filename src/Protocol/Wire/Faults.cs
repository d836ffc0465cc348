namespace Quellin.Protocol;

/// <summary>A message that can't be read. It costs itself only.</summary>
public sealed class BrokenMessageException(ReadOnlyMemory<byte> message, string why, Exception? cause = null)
    : Exception($"Message {Wire.GetCommand(message.Span)} ({message.Length} bytes) can't be read: {why}", cause)
{
    public int Command { get; } = Wire.GetCommand(message.Span);
    public int Length { get; } = message.Length;
}

/// <summary>A stream in which no more messages can be found. The connection has to end.</summary>
public sealed class BrokenStreamException(string message) : Exception(message);
