/*
 * Defines the messages for buying emoji sets, table colours, the list of remaining cards and inbox
 * offers, and for selecting a colour. Each request names the wanted item by its id, and the
 * response under the same command reports the result. MessagePack stores the fields by key, so the
 * order of the keys matters and the names don't. The promotion flags are integers on the wire,
 * with a boolean property beside them that isn't sent.
 */
namespace Quellin.Protocol;

// The responses contain the seconds until the purchase expires, and the remaining cash.

[MessagePackObject]
[method: SerializationConstructor]
public sealed class BuyEmojiSetRequest() : Request(buyEmojiSetCommand)
{
    /// <summary>
    /// For callers; MessagePack uses the parameterless constructor and sets SetId by its key.
    /// </summary>
    public BuyEmojiSetRequest(int id) : this() => SetId = id;

    [Key(1)] public int SetId { get; set; }
}

[MessagePackObject]
public sealed class BuyEmojiSetResponse() : Response(buyEmojiSetCommand)
{
    [Key(2)] public int EmojiSetId { get; set; }
    [Key(3)] public int RemainingSeconds { get; set; }
    [Key(4)] public int RemainingCash { get; set; }
    [Key(5)] public int Promotion { get; set; }

    /// <summary>
    /// Only the value 1 counts as a promotion.
    /// </summary>
    [IgnoreMember] public bool IsPromotion => Promotion == 1;
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class BuyTableColorRequest() : Request(BuyTableColorCommand)
{
    public BuyTableColorRequest(int id) : this() => TableColorId = id;

    [Key(1)] public int TableColorId { get; set; }
}

[MessagePackObject]
public sealed class BuyTableColorResponse() : Response(BuyTableColorCommand)
{
    /// <summary>
    /// The colour's id is called Id here and TableColorId in the request.
    /// </summary>
    [Key(2)] public int Id { get; set; }
    [Key(3)] public int RemainingSeconds { get; set; }
    [Key(4)] public int RemainingCash { get; set; }
    [Key(5)] public int Promotion { get; set; }

    [IgnoreMember] public bool IsPromotion => Promotion == 1;
}

/// <summary>Chooses a table colour that the player owns.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class SelectTableColorRequest() : Request(SelectTableColorCommand)
{
    public SelectTableColorRequest(int id) : this() => TableColorId = id;

    [Key(1)] public int TableColorId { get; set; }
}

[MessagePackObject]
public sealed class SelectTableColorResponse() : Response(SelectTableColorCommand)
{
    [Key(2)] public int NewColorId { get; set; }
    [Key(3)] public int FinishedId { get; set; }
}

/// <summary>Buys the list of cards that haven't been played yet.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class BuyRemainingCardsRequest() : Request(BuyRemainingCardsCommand)
{
    public BuyRemainingCardsRequest(int id) : this() => RemainingCardId = id;

    [Key(1)] public int RemainingCardId { get; set; }
}

/// <summary>Unlike in the other responses, the cash comes before the seconds.</summary>
[MessagePackObject]
public sealed class BuyRemainingCardsResponse() : Response(BuyRemainingCardsCommand)
{
    /// <summary>
    /// Both fields are integers, so reading them in the usual order would go unnoticed: 500 cash
    /// and 3600 seconds would become 3600 cash and 500 seconds.
    /// </summary>
    [Key(2)] public int RemainingCash { get; set; }
    [Key(3)] public int RemainingSeconds { get; set; }
    [Key(4)] public int[]? RemainingCards { get; set; }
}

/// <summary>Buys what an inbox message offers.</summary>
[MessagePackObject]
[method: SerializationConstructor]
public sealed class BuyFeaturesRequest() : Request(BuyFeaturesCommand)
{
    public BuyFeaturesRequest(long campaignId, int messageId) : this() => (CampaignId, MessageId) = (campaignId, messageId);

    [Key(1)] public long CampaignId { get; set; }
    [Key(2)] public int MessageId { get; set; }
}

/// <summary>
/// Unlike the other buy responses this one has no remaining seconds, and its cash is a long instead
/// of an int.
/// </summary>
[MessagePackObject]
public sealed class BuyFeaturesResponse() : Response(BuyFeaturesCommand)
{
    [Key(2)] public long Coins { get; set; }
    [Key(3)] public long Cash { get; set; }
}
