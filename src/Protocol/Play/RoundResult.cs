/*
 * Carries the score sheet of a round, with rows for the four seats and the two teams. A sheet
 * arrives in a response or is started locally by GetBlankTemplate, which sets points and tricks to
 * zero and copies just the totals. The text properties are worked out from the numbers at each
 * read and aren't serialized.
 */
namespace Quellin.Protocol;

[MessagePackObject]
public sealed class RoundResultResponse() : Response(roundResultCommand)
{
    [Key(2)] public RoundResult? result { get; set; }
}

/// <summary>A round's score sheet.</summary>
[MessagePackObject]
public sealed class RoundResult
{
    [Key(0)] public int trump { get; set; }
    [Key(1)] public int rankRule { get; set; }
    [Key(2)] public int bidAmount { get; set; }
    /// <summary>
    /// GetBlankTemplate finds a seat's old total by array index, not by the position field, so the
    /// rows must be in seat order. A missing sheet, array or row counts as a total of 0.
    /// </summary>
    [Key(3)] public RoundScorePlayer[]? roundScorePlayer { get; set; }
    [Key(4)] public RoundScoreTeam[]? roundScoreTeam { get; set; }
    /// <summary>
    /// A blank sheet has -1 here, because 0 is a valid seat.
    /// </summary>
    [Key(5)] public int bidOwnerPosition { get; set; }

    /// <summary>The score sheet of a new round. The totals are taken over from the previous round.</summary>
    public static RoundResult GetBlankTemplate(RoundResult? previousRound) => new()
    {
        bidOwnerPosition = -1,
        roundScorePlayer = [.. Enumerable.Range(0, 4).Select(seat => new RoundScorePlayer
        {
            position = seat, totalPoints = previousRound?.roundScorePlayer?.ElementAtOrDefault(seat)?.totalPoints ?? 0
        })],
        roundScoreTeam = [.. Enumerable.Range(0, 2).Select(team => new RoundScoreTeam
        {
            team = team, totalPoints = previousRound?.roundScoreTeam?.ElementAtOrDefault(team)?.totalPoints ?? 0
        })]
    };

    [IgnoreMember] public string Trump => Trumps.ConvertIntegerToTrumpString(trump);
    [IgnoreMember] public string RankRule => Trumps.ConvertIntegerToRankRuleString(rankRule);

    [MessagePackObject]
    public sealed class RoundScorePlayer
    {
        [Key(0)] public int position { get; set; }
        [Key(1)] public int trickNumber { get; set; }
        [Key(2)] public int roundPoints { get; set; }
        [Key(3)] public int totalPoints { get; set; }
    }

    [MessagePackObject]
    public sealed class RoundScoreTeam
    {
        [Key(0)] public int team { get; set; }
        [Key(1)] public int trickNumber { get; set; }
        [Key(2)] public int roundPoints { get; set; }
        [Key(3)] public int totalPoints { get; set; }
    }
}
