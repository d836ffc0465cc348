namespace Quellin.Protocol;

/// <summary>Who has won the bid takes the kitty and must discard.</summary>
[MessagePackObject]
public sealed class ChooseKittyTimerResponse() : Response(chooseKittyTimerCommand)
{
    [Key(2)] public int position { get; set; }
    [Key(3)] public int time { get; set; }
    [Key(4)] public int[]? kittyCards { get; set; }

    [IgnoreMember] public string[] Cards => CardsHelper.GetNames(kittyCards);
}

/// <summary>One card goes to the discard or comes back.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class ChooseKittyRequest() : Request(chooseKittyCommand)
{
    public ChooseKittyRequest(int cardID, int action) : this() => (this.cardID, this.action) = (cardID, action);

    [Key(1)] public int cardID { get; set; }

    /// <summary>1 to the discard, 0 back to the hand.</summary>
    [Key(2)] public int action { get; set; }

    [IgnoreMember] public string Card => CardsHelper.GetName(cardID);
}

/// <summary>The request's own fields.</summary>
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
    /// <summary>The player's cards after the discard. Nothing when another seat has discarded.</summary>
    [Key(2)] public int[]? playerHand { get; set; }

    [Key(3)] public int position { get; set; }

    [IgnoreMember] public string[] Hand => CardsHelper.GetNames(playerHand);
}
