namespace Quellin.Protocol;

[MessagePackObject]
public sealed class GameResultResponse() : Response(gameResultCommand)
{
    /// <summary>One for each player.</summary>
    [Key(2)] public GameResult[]? results { get; set; }

    [Key(3)] public RoundResult? latestRoundResult { get; set; }

    public GameResult? ResultOf(int position) => results?.LastOrDefault(result => result.position == position);
}

[MessagePackObject]
public sealed class GameResult
{
    [Key(0)] public int position { get; set; }

    /// <summary>The player's chips after the game.</summary>
    [Key(1)] public long chipsUpdated { get; set; }

    [Key(2)] public long winAmount { get; set; }
    [Key(3)] public int level { get; set; }
    [Key(4)] public int experiencePercentage { get; set; }
    [Key(5)] public int totalPoints { get; set; }
    [Key(6)] public int rank { get; set; }
    [Key(7), MessagePackFormatter(typeof(YesNo))] public bool IsWinner { get; set; }
}

public enum FastGameEndCase
{
    /// <summary>The bid can't be made any more.</summary>
    Lost = 1,

    /// <summary>One side wins all remaining tricks.</summary>
    TookAllTrics = 2
}

/// <summary>The game ends before all cards are played, because the result is certain.</summary>
[MessagePackObject]
public sealed class FastGameEndResponse() : Response(fastGameEndCommand)
{
    /// <summary>A <see cref="FastGameEndCase"/>.</summary>
    [Key(2)] public int caseID { get; set; }

    [Key(3)] public FastGameEndHand[]? hands { get; set; }
    [Key(4)] public int winnerTeam { get; set; }

    /// <summary>The number of tricks that the winners have won.</summary>
    [Key(5)] public int winnerBooksTotal { get; set; }

    [Key(6)] public int winnerUserPosition { get; set; }
}

/// <summary>The cards that a seat still holds.</summary>
[MessagePackObject]
public sealed class FastGameEndHand
{
    [Key(0)] public int position { get; set; }
    [Key(1)] public int[]? cards { get; set; }

    [IgnoreMember] public string[] Cards => CardsHelper.GetNames(cards);
}
