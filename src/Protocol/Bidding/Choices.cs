/*
 * Defines the messages for choosing the rank rule and the trump. MessagePack writes them as arrays
 * in which the Key numbers are positions, so renumbering a key breaks the exchange while renaming
 * a property doesn't. A request and its response share a command, and the timer messages have
 * commands of their own. The choices travel as integers; the string properties convert them
 * through Trumps on each read and aren't sent.
 */
namespace Quellin.Protocol;

// The player who has won the bidding chooses the rank rule, the trump, or both at once. Before each choice the server sends his seat and
// time limit.

[MessagePackObject]
public sealed class ChooseRankRuleTimerResponse() : Response(chooseRankRuleTimerCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int time { get; set; }
}

/// <summary>
/// The attribute makes MessagePack create the request with the parameterless constructor and then
/// set the properties by key. The other constructor is for callers.
/// </summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class ChooseRankRuleRequest() : Request(chooseRankRuleCommand)
{
    public ChooseRankRuleRequest(int rankRule) : this() => this.rankRule = rankRule;

    [Key(1)] public int rankRule { get; set; }

    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);
}

/// <summary>
/// The seat comes first here, so the rank rule is at key 3, not at key 1 as in the request.
/// </summary>
[MessagePackObject]
public sealed class ChooseRankRuleResponse() : Response(chooseRankRuleCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int rankRule { get; set; }

    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);
}

[MessagePackObject]
public sealed class ChooseTrumpTimerResponse() : Response(chooseTrumpTimerCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int time { get; set; }
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class ChooseTrumpRequest() : Request(chooseTrumpCommand)
{
    public ChooseTrumpRequest(int trump) : this() => this.trump = trump;

    [Key(1)] public int trump { get; set; }

    [IgnoreMember] public string Trump => Trumps.ConvertIntegerToTrumpString(trump);
}

[MessagePackObject]
public sealed class ChooseTrumpResponse() : Response(chooseTrumpCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int trump { get; set; }

    [IgnoreMember] public string Trump => Trumps.ConvertIntegerToTrumpString(trump);
}

[MessagePackObject]
public sealed class ChooseTrumpAndRankRuleTimerResponse() : Response(chooseTrumpAndRankRuleTimerCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int time { get; set; }
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class ChooseTrumpAndRankRuleRequest() : Request(chooseTrumpAndRankRuleCommand)
{
    /// <summary>
    /// The arguments come in the opposite order of the keys: (3, 1) is sent with trump 1 at key 1
    /// and rank rule 3 at key 2. Both are integers, so the compiler doesn't notice a swap.
    /// </summary>
    public ChooseTrumpAndRankRuleRequest(int rankRule, int trump) : this() => (this.rankRule, this.trump) = (rankRule, trump);

    [Key(1)] public int trump { get; set; }
    [Key(2)] public int rankRule { get; set; }

    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);
    [IgnoreMember] public string Trump => Trumps.ConvertIntegerToTrumpString(trump);
}

[MessagePackObject]
public sealed class ChooseTrumpAndRankRuleResponse() : Response(chooseTrumpAndRankRuleCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int trump { get; set; }
    [Key(4)] public int rankRule { get; set; }

    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);
    [IgnoreMember] public string Trump => Trumps.ConvertIntegerToTrumpString(trump);
}
