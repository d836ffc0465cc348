namespace Quellin.Protocol;

/// <summary>A message from the game to the server: an array of the command's id and the fields in the order of their keys.</summary>
public abstract class Request(int command)
{
    [Key(0)] public int Command { get; } = command;

    /// <summary>The bytes to send. The array may be shared, so it must not be changed.</summary>
    public virtual byte[] ConvertToByteArray() => Wire.ToBytes(this);

    /// <summary>The text for the log.</summary>
    public string ConvertToString() => LogText.Of(ProtocolConstants.GetRequestName(Command), this);
}

/// <summary>A request without fields. Its two bytes are created only once.</summary>
public abstract class PlainRequest(int command) : Request(command)
{
    static readonly byte[][] all = [.. Enumerable.Range(0, 128).Select(id => new byte[] { 0x91, (byte)id })];

    public sealed override byte[] ConvertToByteArray() => all[Command];
}
