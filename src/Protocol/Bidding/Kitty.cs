namespace Quellin.Protocol;

/// <summary>The player who has won the bidding takes the kitty and must discard.</summary>
[MessagePackObject]
public sealed class ChooseKittyTimerResponse() : Response(chooseKittyTimerCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int time { get; set; }
    [Key(4)] public int[]? kittyCards { get; set; }

    [IgnoreMember] public string[] Cards => CardsHelper.GetNames(kittyCards);
}

/// <summary>A card is discarded or taken back.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class ChooseKittyRequest() : Request(chooseKittyCommand)
{
    public ChooseKittyRequest(int cardID, int action) : this() => (this.cardID, this.action) = (cardID, action);

    [Key(1)] public int cardID { get; set; }

    /// <summary>1: discard. 0: take back.</summary>
    [Key(2)] public int action { get; set; }

    [IgnoreMember] public string Card => CardsHelper.GetName(cardID);
}

/// <summary>Repeats the fields of the request.</summary>
[MessagePackObject]
public sealed class ChooseKittyResponse() : Response(chooseKittyCommand)
{
    [Key(2)] public int cardID { get; set; }
    [Key(3)] public int action { get; set; }

    [IgnoreMember] public string Card => CardsHelper.GetName(cardID);
}

[MessagePackObject]
public sealed class CompleteKittyRequest() : PlainRequest(completeKittyCommand);

[MessagePackObject]
public sealed class CompleteKittyResponse() : Response(completeKittyCommand)
{
    /// <summary>The player's cards after the discard. Null if another seat has discarded.</summary>
    [Key(2)] public int[]? playerHand { get; set; }

    [Key(3)] public int position { get; set; }

    [IgnoreMember] public string[] Hand => CardsHelper.GetNames(playerHand);
}
