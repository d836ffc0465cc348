namespace Quellin.Protocol;

/// <summary>A seat is asked for its bid.</summary>
[MessagePackObject]
public sealed class NextBidderResponse() : Response(nextBidderCommand)
{
    [Key(2)] public int bidSeconds { get; set; }
    [Key(3)] public int position { get; set; }
}

/// <summary>Compared by what it says: a bid that was just sent needn't be sent again.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class MakeBidRequest() : Request(makeBidCommand), IEquatable<MakeBidRequest>
{
    public MakeBidRequest(int isConfirmed, int rankRule, int bidAmount) : this() =>
        (this.isConfirmed, this.rankRule, this.bidAmount) = (isConfirmed, rankRule, bidAmount);

    /// <summary>1 is a bid, 0 a pass, -1 a choice that the player hasn't confirmed yet.</summary>
    [Key(1)] public int isConfirmed { get; set; }

    [Key(2)] public int rankRule { get; set; }
    [Key(3)] public int bidAmount { get; set; }

    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);

    public static MakeBidRequest Pass() => new();
    public static MakeBidRequest PassSolo() => new();

    public bool Equals(MakeBidRequest? other) =>
        other != null && (isConfirmed, rankRule, bidAmount) == (other.isConfirmed, other.rankRule, other.bidAmount);

    public override bool Equals(object? other) => Equals(other as MakeBidRequest);
    public override int GetHashCode() => HashCode.Combine(isConfirmed, rankRule, bidAmount);
}

/// <summary>What a seat has bid. Only a confirmed bid counts; the others are shown.</summary>
[MessagePackObject]
public sealed class MakeBidResponse() : Response(makeBidCommand)
{
    [Key(2)] public int isConfirmed { get; set; }
    [Key(3)] public int rankRule { get; set; }
    [Key(4)] public int bidAmount { get; set; }
    [Key(5)] public int position { get; set; }

    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);
}
