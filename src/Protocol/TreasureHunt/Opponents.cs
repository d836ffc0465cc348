/*
 * Carries the messages for playing a step of a run and for the search for opponents.
 * JoinStepRequest names the step, JoinStepResponse returns a step with the new chip amount, and
 * OpponentsFoundResponse brings players from whom User objects can be built. Keys are positions in
 * a message's array, so renumbering them changes the format for both sides.
 */
namespace Quellin.Protocol;

/// <summary>Starts a run at step 1, or plays the current step.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class JoinStepRequest() : Request(JoinStepCommand)
{
    /// <summary>
    /// Goes through the parameterless constructor, which sets the command; deserialization uses
    /// that one too and then assigns StepId.
    /// </summary>
    public JoinStepRequest(int stepId) : this() => StepId = stepId;

    [Key(1)] public int StepId { get; set; }
}

[MessagePackObject]
public sealed class JoinStepResponse() : Response(JoinStepCommand)
{
    [Key(2)] public int Step { get; set; }
    [Key(3)] public long NewChipAmount { get; set; }

    /// <summary>Seconds until the chest disappears.</summary>
    [Key(4)] public int NextChestTime { get; set; }
}

[MessagePackObject]
public sealed class OpponentsFoundResponse() : Response(OpponentsFoundCommand)
{
    [Key(2)] public OpponentsPrint[]? Opponents { get; set; }

    [MessagePackObject]
    public sealed class OpponentsPrint
    {
        [Key(0)] public long UserId { get; set; }
        [Key(1)] public string? FirstName { get; set; }
        [Key(2)] public string? LastName { get; set; }
        /// <summary>
        /// Becomes platformUID in User, where it takes part in equality.
        /// </summary>
        [Key(3)] public long PlatformId { get; set; }
        [Key(4)] public LoginPlatform PlatformType { get; set; }
    }
}

[MessagePackObject]
public sealed class LeaveSearchOpponentRequest() : PlainRequest(LeaveSearchOpponentCommand);

/// <summary>Only sent as the answer to the server's question.</summary>
[MessagePackObject]
public sealed class ReadyToPlayRequest() : PlainRequest(ReadyToPlayCommand);

[MessagePackObject]
public sealed class ReadyToPlayResponse() : Response(ReadyToPlayCommand);
