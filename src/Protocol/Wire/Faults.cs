namespace Quellin.Protocol;

/// <summary>A message that can't be read. It costs itself only.</summary>
public sealed class BrokenMessageException(int command, int length, Exception? cause = null)
    : Exception($"Message {command} ({length} bytes) can't be read: {cause?.Message ?? "it isn't an array."}", cause)
{
    public int Command { get; } = command;
    public int Length { get; } = length;
}

/// <summary>A stream in which no more messages can be found. The connection has to end.</summary>
public sealed class BrokenStreamException(string message) : Exception(message);
