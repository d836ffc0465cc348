namespace Quellin.Protocol;

/// <summary>A spectator takes a free seat.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class SitRequest() : Request(sitCommand)
{
    public SitRequest(int position) : this() => this.position = position;

    [Key(1)] public int position { get; set; }
}

[MessagePackObject]
public sealed class UserJoinedTableResponse() : Response(userJoinedTableCommand)
{
    [Key(2)] public required BasicUserInfoPrint User { get; set => (field, user) = (value, new(value)); }
    internal override bool IsWhole => User != null;

    /// <summary>The gift at the seat.</summary>
    [Key(3)] public int giftID { get; set; }

    /// <summary>-1 for a spectator.</summary>
    [Key(4)] public int position { get; set; }

    [Key(5)] public long giftBuyer { get; set; }

    [IgnoreMember] public User user { get; private set; } = null!;
}

[MessagePackObject]
public sealed class LeaveTableRequest() : PlainRequest(leaveTableCommand);

[MessagePackObject]
public sealed class LeaveTableResponse() : Response(leaveTableCommand)
{
    [Key(2)] public LeaveType leaveType { get; set; }
    [Key(3)] public long currentChipAmount { get; set; }
}

/// <summary>Another user has left the table.</summary>
[MessagePackObject]
public sealed class LeaveTableNotifyResponse() : Response(leaveTableNotifyCommand)
{
    /// <summary>0 to 3 is a seat, anything else a spectator's user id.</summary>
    [Key(2)] public long userLeft { get; set; }

    [Key(3)] public int botSeats { get; set; }

    /// <summary>A computer player takes the seat.</summary>
    [IgnoreMember] public bool BotSeats => botSeats == 1;
}

[MessagePackObject]
public sealed class GameStartCountdownResponse() : Response(gameStartCountdownCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int time { get; set; }
}
