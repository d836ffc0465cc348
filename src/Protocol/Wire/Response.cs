namespace Quellin.Protocol;

/// <summary>
/// What the server says, asked or unasked: an array of the command's id, the error code and the fields in the order of their keys.
/// Fields that the server leaves out keep the values that the class gives them.
/// </summary>
public abstract class Response(int command)
{
    public const int SUCCESS = 0;

    /// <summary>Came while the game was paused: views show its result without the way there.</summary>
    [IgnoreMember] public bool inBatch { get; set; }

    [Key(0)] public int command { get; } = command;
    [Key(1)] public int error_code { get; set; }

    /// <summary>Nothing is missing that the message can't do without. A refusal needs nothing.</summary>
    internal virtual bool IsWhole => true;

    public bool isSuccess() => error_code == SUCCESS;

    /// <summary>What the game gets of it. Some messages grow old and have to know the time.</summary>
    internal virtual Response? Arrive(TimeProvider clock) => this;

    /// <summary>The message as the log shows it.</summary>
    public string ConvertToJson() => LogText.Of(ProtocolConstants.GetResponseName(command), this);
}
