namespace Quellin.Protocol;

/// <summary>It is this seat's turn to bid.</summary>
[MessagePackObject]
public sealed class NextBidderResponse() : Response(nextBidderCommand)
{
    [Key(2)] public int bidSeconds { get; set; }
    [Key(3)] public int position { get; set; }
}

/// <summary>Can be compared, because a bid that was just sent needn't be sent again.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class MakeBidRequest() : Request(makeBidCommand), IEquatable<MakeBidRequest>
{
    public MakeBidRequest(int isConfirmed, int rankRule, int bidAmount) : this()
    {
        this.isConfirmed = isConfirmed;
        this.rankRule = rankRule;
        this.bidAmount = bidAmount;
    }

    /// <summary>1: a bid. 0: a pass. -1: a choice that the player hasn't confirmed yet.</summary>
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

/// <summary>What a seat has bid. Unconfirmed bids are only shown.</summary>
[MessagePackObject]
public sealed class MakeBidResponse() : Response(makeBidCommand)
{
    [Key(2)] public int isConfirmed { get; set; }
    [Key(3)] public int rankRule { get; set; }
    [Key(4)] public int bidAmount { get; set; }
    [Key(5)] public int position { get; set; }

    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);
}
