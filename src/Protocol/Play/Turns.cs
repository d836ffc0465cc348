namespace Quellin.Protocol;

/// <summary>The player's cards at the beginning of a round.</summary>
[MessagePackObject]
public sealed class UpdatedUserHandResponse() : Response(updatedUserHandCommand)
{
    [Key(2)] public int[]? hand { get; set; }

    /// <summary>1 for the first one of the game.</summary>
    [Key(3)] public int round { get; set; }

    [Key(4)] public int dealerPosition { get; set; }

    /// <summary>Holds in the plain mode only. Elsewhere the trump is chosen after the bids.</summary>
    [Key(5)] public int trump { get; set; }

    [Key(6)] public int gameId { get; set; }

    [IgnoreMember] public string[] Hand => CardsHelper.GetNames(hand);
    [IgnoreMember] public string Trump => Trumps.ConvertIntegerToTrumpString(trump);
}

[MessagePackObject]
public sealed class NextUserResponse() : Response(nextUserCommand)
{
    [Key(2)] public int time { get; set; }
    [Key(3)] public int position { get; set; }

    /// <summary>What the player at that seat may play.</summary>
    [Key(4)] public int[]? possibleCards { get; set; }

    /// <summary>Goes back to the server with the card.</summary>
    [Key(5)] public int turnNumber { get; set; }

    [IgnoreMember] public string[] PossibleCards => CardsHelper.GetNames(possibleCards);
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class ThrowCardRequest() : Request(throwCardCommand)
{
    public ThrowCardRequest(int cardID, int turnNumber) : this() => (this.cardID, this.turnNumber) = (cardID, turnNumber);

    [Key(1)] public int cardID { get; set; }
    [Key(2)] public int turnNumber { get; set; }

    [IgnoreMember] public string Card => CardsHelper.GetName(cardID);
}

/// <summary>Some seat has played. For the player's own seat it can be another card than the player chose.</summary>
[MessagePackObject]
public sealed class ThrowCardResponse() : Response(throwCardCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int cardID { get; set; }
    [Key(4)] public int turnNumber { get; set; }

    [IgnoreMember] public string Card => CardsHelper.GetName(cardID);
}

/// <summary>The seat that has won the trick.</summary>
[MessagePackObject]
public sealed class TurnResultResponse() : Response(turnResultCommand)
{
    [Key(2)] public int position { get; set; }
}
