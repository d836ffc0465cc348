namespace Quellin.Protocol;

/// <summary>What the game asks of the server: an array of the command's id and the fields in the order of their keys.</summary>
public abstract class Request(int command)
{
    [Key(0)] public int Command { get; } = command;

    /// <summary>The request as it goes to the server. Others may hold the same array: never write into it.</summary>
    public virtual byte[] ConvertToByteArray() => Wire.ToBytes(this);

    /// <summary>The request as the log shows it.</summary>
    public string ConvertToString() => LogText.Of(ProtocolConstants.GetRequestName(Command), this);
}

/// <summary>A request that says all by its id. Its two bytes are made once.</summary>
public abstract class PlainRequest(int command) : Request(command)
{
    static readonly byte[][] all = [.. Enumerable.Range(0, 128).Select(id => new byte[] { 0x91, (byte)id })];

    public sealed override byte[] ConvertToByteArray() => all[Command];
}
