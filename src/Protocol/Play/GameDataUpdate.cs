namespace Quellin.Protocol;

/// <summary>Requests the whole state of the table.</summary>
[MessagePackObject]
public sealed class GameDataUpdateRequest() : PlainRequest(gameDataUpdateCommand);

[MessagePackObject]
public sealed class GameDataUpdateResponse() : Response(gameDataUpdateCommand)
{
    [Key(2)] public GameDataUpdate? gameData { get; set; }
}

/// <summary>Everything that is needed to show a table in the middle of a game.</summary>
[MessagePackObject]
public sealed class GameDataUpdate
{
    [Key(0)] public int[]? hand { get; set; }

    /// <summary>The finished rounds; the current one is in <see cref="currentRoundResult"/>.</summary>
    [Key(1)] public List<RoundResult>? roundResultHistory { get; set; }

    [Key(2)] public RoundResult? currentRoundResult { get; set; }
    [Key(3)] public int dealerPosition { get; set; }

    /// <summary>The seat that played the first card of the current trick.</summary>
    [Key(4)] public int firstPlayerPosition { get; set; }

    /// <summary>The current trick, in the order of play.</summary>
    [Key(5)] public int[]? cardsOnGround { get; set; }

    [Key(6)] public int currentPlayerPosition { get; set; }
    [Key(7)] public int roundNumber { get; set; }
    [Key(8)] public int turnNumber { get; set; }
    [Key(9)] public int[]? gifts { get; set; }

    /// <summary>A <see cref="ServerGameState"/>.</summary>
    [Key(10)] public int gameState { get; set; }

    /// <summary>Seconds that the current player has left.</summary>
    [Key(11)] public int remainingTime { get; set; }

    [Key(12)] public int[]? possibleCards { get; set; }
    [Key(13)] public int[]? discardedKittyCards { get; set; }
    [Key(14)] public PlayerBid[]? playerBids { get; set; }

    /// <summary>0: the table asks whether the player is still there. If the server leaves it out, this is 1.</summary>
    [Key(15)] public int isActive { get; set; } = 1;

    [Key(16)] public int PracticeGamePopupState { get; set; }

    /// <summary>Cards that haven't been played yet, for players who have bought this list.</summary>
    [Key(17)] public int[]? RemainingCards { get; set; }

    [Key(18)] public int GameId { get; set; }

    [IgnoreMember] public bool IsActive => isActive == 1;
    [IgnoreMember] public ServerGameState GetServerGameState => (ServerGameState)gameState;
    [IgnoreMember] public bool IsPlayState => GetServerGameState == ServerGameState.PLAY;
    [IgnoreMember] public bool IsGamePrepareState => GetServerGameState == ServerGameState.GAME_PREPARE;

    /// <summary>The cards are dealt, but play hasn't begun.</summary>
    [IgnoreMember]
    public bool HasCardDealingFinished => GetServerGameState is
        ServerGameState.MAKE_BID or ServerGameState.KITTY or
        ServerGameState.CHOOSE_TRUMP or ServerGameState.CHOOSE_RANK_RULE or ServerGameState.CHOOSE_TRUMP_AND_RANK_RULE;

    [IgnoreMember] public string[] Hand => CardsHelper.GetNames(hand);
    [IgnoreMember] public string[] CardsOnGroud => CardsHelper.GetNames(cardsOnGround);
}

/// <summary>A seat's bid, as in <see cref="MakeBidRequest"/>.</summary>
[MessagePackObject]
public sealed class PlayerBid
{
    [Key(0)] public int IsConfirmed { get; set; }
    [Key(1)] public int RankRule { get; set; }
    [Key(2)] public int BidAmount { get; set; }
    [Key(3)] public int Position { get; set; }

    [IgnoreMember] public string Rank => Trumps.ConvertIntegerToRankRuleString(RankRule);
}
