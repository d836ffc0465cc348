namespace Quellin.Protocol;

[MessagePackObject]
[method: SerializationConstructor]
public sealed class BuyLivesRequest() : Request(BuyLivesCommand)
{
    public const int Cancel = -1, FirstPackage = 1, SecondPackage = 2;

    public BuyLivesRequest(int action) : this() => Action = action;

    [Key(1)] public int Action { get; set; }
}

[MessagePackObject]
public sealed class BuyLivesResponse() : Response(BuyLivesCommand)
{
    [Key(2)] public long RemainingCoins { get; set; }
    [Key(3)] public long RemainingCash { get; set; }
    [Key(4)] public int RemainingLives { get; set; }
}

/// <summary>The result of a game of the treasure hunt.</summary>
[MessagePackObject]
public sealed class TreasureHuntGameEndStateResponse() : Response(TreasureHuntGameEndStateCommand)
{
    [Key(2), MessagePackFormatter(typeof(YesNo))] public bool IsWinner { get; set; }

    /// <summary>0 if the run has ended.</summary>
    [Key(3)] public int NextStep { get; set; }

    [Key(4)] public JoinTreasureHuntResponse.BigPrizePrint? Prize { get; set; }

    /// <summary>Offered when the player has no lives left.</summary>
    [Key(5)] public LifePackage[]? LifePackages { get; set; }

    [Key(6)] public long Coins { get; set; }
    [Key(7)] public long Cash { get; set; }
    [Key(8)] public int Lives { get; set; }
    [Key(9)] public int NextChestStep { get; set; }

    /// <summary>Seconds until the chest disappears.</summary>
    [Key(10)] public int RemainingChestTime { get; set; }

    [Key(11)] public int ExpiredChestStep { get; set; }
    [Key(12), MessagePackFormatter(typeof(YesNo))] public bool IsUserLeft { get; set; }

    public bool isTheFinalStep() => NextStep == 0;

    [MessagePackObject]
    public sealed class LifePackage
    {
        [Key(0)] public int Id { get; set; }
        [Key(1)] public int Price { get; set; }
        [Key(2)] public Currency Currency { get; set; }
        [Key(3)] public int NumLives { get; set; }
    }
}

[MessagePackObject]
public sealed class TreasureHuntEventUpdateResponse() : Response(TreasureHuntEventUpdateCommand)
{
    /// <summary>0 or less if the hunt is over.</summary>
    [Key(2)] public int RemainingSeconds { get; set; }

    [Key(3), MessagePackFormatter(typeof(YesNo))] public bool IsLastCall { get; set; }

    /// <summary>Negative if it hasn't changed.</summary>
    [Key(4)] public int EventId { get; set; }
}

/// <summary>The hunt has ended while the player was offline.</summary>
[MessagePackObject]
public sealed class NotifyUserLostTreasureHuntProgressResponse() : Response(NotifyUserLostTreasureHuntProgressCommand)
{
    [Key(2)] public int LastStep { get; set; }
}

/// <summary>The time for a chest has run out.</summary>
[MessagePackObject]
public sealed class TreasureHuntChestEndRequest() : PlainRequest(TreasureHuntChestEndCommand);

[MessagePackObject]
public sealed class TreasureHuntChestEndResponse() : Response(TreasureHuntChestEndCommand)
{
    [Key(2)] public int NextChestStep { get; set; }

    /// <summary>Seconds until that chest disappears.</summary>
    [Key(3)] public int NextChestTime { get; set; }
}
