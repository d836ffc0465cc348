namespace Quellin.Protocol;

[MessagePackObject]
[method: SerializationConstructor]
public sealed class ChatRequest() : Request(chatMessageCommand)
{
    public ChatRequest(string message) : this() => this.message = message;

    [Key(1)] public string? message { get; set; }
}

[MessagePackObject]
public sealed class ChatResponse() : Response(chatMessageCommand)
{
    /// <summary>0 to 3 is a seat, anything else a spectator's user id.</summary>
    [Key(2)] public long position { get; set; }

    /// <summary>The text as the sender wrote it. It must never be read as markup.</summary>
    [Key(3)] public string? message { get; set; }
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class SendGiftRequest() : Request(sendGiftCommand)
{
    public SendGiftRequest(int giftId, int receiver) : this() => (GiftId, Receiver) = (giftId, receiver);

    [Key(1)] public int GiftId { get; set; }

    /// <summary>A seat.</summary>
    [Key(2)] public int Receiver { get; set; }
}

[MessagePackObject]
public sealed class SendGiftResponse() : Response(sendGiftCommand)
{
    [Key(2)] public int Id { get; set; }

    /// <summary>A seat.</summary>
    [Key(3)] public int Receiver { get; set; }

    /// <summary>0 to 3 is a seat, anything else a user's id.</summary>
    [Key(4)] public long Sender { get; set; }

    /// <summary>The sender's remaining chips.</summary>
    [Key(5)] public long Chips { get; set; }

    [Key(6)] public string? Gender { get; set; } = "";
}

[MessagePackObject]
[method: SerializationConstructor]
public sealed class SendEmojiRequest() : Request(sendEmojiCommand)
{
    public SendEmojiRequest(int emojiId) : this() => EmojiId = emojiId;

    [Key(1)] public int EmojiId { get; set; }
}

[MessagePackObject]
public sealed class SendEmojiResponse() : Response(sendEmojiCommand)
{
    /// <summary>A user's id, never a seat.</summary>
    [Key(2)] public long SenderId { get; set; }

    [Key(3)] public int EmojiId { get; set; }
}
