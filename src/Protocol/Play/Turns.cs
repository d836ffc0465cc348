namespace Quellin.Protocol;

/// <summary>The player's cards at the beginning of a round.</summary>
[MessagePackObject]
public sealed class UpdatedUserHandResponse() : Response(updatedUserHandCommand)
{
    [Key(2)] public int[]? hand { get; set; }

    /// <summary>The first round of a game is 1.</summary>
    [Key(3)] public int round { get; set; }

    [Key(4)] public int dealerPosition { get; set; }

    /// <summary>Only used in the plain mode. In the others the trump is chosen after the bidding.</summary>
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

    /// <summary>The cards that the player at that seat may play.</summary>
    [Key(4)] public int[]? possibleCards { get; set; }

    /// <summary>Must be returned to the server with the card.</summary>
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

/// <summary>A seat has played a card. For the player's own seat it may differ from the card that he chose.</summary>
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
