namespace Quellin.Protocol;

/// <summary>
/// A message from the server, whether requested or not: an array of the command's id, the error code and the fields in the order of their
/// keys. Fields that the server leaves out keep the default values of the class.
/// </summary>
public abstract class Response(int command)
{
    public const int SUCCESS = 0;

    /// <summary>The message arrived while the game was paused, so views show its result without animations.</summary>
    [IgnoreMember] public bool inBatch { get; set; }

    [Key(0)] public int command { get; } = command;
    [Key(1)] public int error_code { get; set; }

    /// <summary>Whether all required fields are present. Refusals have no required fields.</summary>
    internal virtual bool IsWhole => true;

    public bool isSuccess() => error_code == SUCCESS;

    /// <summary>Called when the message arrives, for messages that must know the time. Null if the game should ignore it.</summary>
    internal virtual Response? Arrive(TimeProvider clock) => this;

    /// <summary>The text for the log.</summary>
    public string ConvertToJson() => LogText.Of(ProtocolConstants.GetResponseName(command), this);
}
