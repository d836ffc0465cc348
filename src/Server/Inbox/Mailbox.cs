using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Quellin.Server;

/// <summary>What an account keeps of its inbox. Each side of a conversation has a copy of its own.</summary>
sealed class Mailbox
{
    const int MostConversations = 50, MostNotifications = 200;

    /// <summary>The one with the newest message stands last.</summary>
    public List<Conversation> Conversations { get; set; } = [];

    /// <summary>Oldest first.</summary>
    public List<Notification> Notifications { get; set; } = [];

    /// <summary>On which day coins were sent to whom last.</summary>
    public Dictionary<long, DateOnly> CoinsSent { get; set; } = [];

    /// <summary>The welcome was sent.</summary>
    public bool IsWelcomed { get; set; }

    /// <summary>The count that the player was told last.</summary>
    [JsonIgnore] public int ToldUnread { get; set; }

    [JsonIgnore]
    public int Unread =>
        Conversations.Count(conversation => !conversation.IsRead) + Notifications.Count(notification => !notification.IsRead);

    public Conversation? With(long id) => Conversations.Find(conversation => conversation.With == id);

    /// <summary>The conversation is the newest from now on. The oldest one makes room for a new one.</summary>
    public void Add(long with, Message message)
    {
        var conversation = With(with) ?? new() { With = with };
        Conversations.Remove(conversation);
        var oldest = Conversations.Find(other => !other.HasGift);
        if (Conversations.Count == MostConversations && oldest is not null) Conversations.Remove(oldest);
        conversation.Add(message);
        Conversations.Add(conversation);
    }

    /// <returns>False if there is no room: open requests and coins that can still be accepted stay.</returns>
    public bool Add(Notification notification, DateTimeOffset now)
    {
        if (Notifications.Count >= MostNotifications)
        {
            int oldest = Notifications.FindIndex(other => !other.IsOpen(now));
            if (oldest < 0) return false;
            Notifications.RemoveAt(oldest);
        }
        Notifications.Add(notification);
        return true;
    }
}

sealed class Conversation
{
    const int MostMessages = 100;

    /// <summary>The other side: a player, or one of the game's senders.</summary>
    public long With { get; set; }

    public bool IsRead { get; set; }

    /// <summary>Oldest first, and never empty.</summary>
    public List<Message> Messages { get; set; } = [];

    [JsonIgnore] public Message Last => Messages[^1];
    [JsonIgnore] public bool HasGift => Last.Extras is { Gift: > 0 };

    public void Add(Message message)
    {
        if (Messages.Count == MostMessages) Messages.RemoveAt(0);
        Messages.Add(message);
    }
}

sealed class Message
{
    public int Id { get; set; }
    public long Author { get; set; }
    public string Text { get; set; } = "";
    public DateTimeOffset Sent { get; set; }

    /// <summary>What a message of the game has besides its text. Null for those of players.</summary>
    public Extras? Extras { get; set; }
}

/// <summary>A message of the game: it may bring coins, a picture or a button.</summary>
sealed class Extras
{
    /// <summary>Chips to collect. 0 once they are paid.</summary>
    public int Gift { get; set; }

    /// <summary>Which button the client shows, by its key; empty for none.</summary>
    public string Button { get; set; } = "";

    public bool HasPicture { get; set; }

    /// <summary>Which offer of the shop it is; 0 for none.</summary>
    public long Campaign { get; set; }

    /// <summary>What the button needs besides, as the client reads it.</summary>
    public JsonObject? Parameters { get; set; }

    public AutoOpening Opening { get; set; }

    /// <summary>For another message of the same kind.</summary>
    public Extras Copy() => new()
    {
        Gift = Gift,
        Button = Button,
        HasPicture = HasPicture,
        Campaign = Campaign,
        Parameters = Parameters?.DeepClone().AsObject(),
    };
}

/// <summary>Whether a message of the game opens by itself: once, at the next sign-in after the one at which it was new.</summary>
enum AutoOpening { New, Due, Done }

enum NotificationType { SENDCOINS, FRIENDREQ, ACCEPTCOINS }

sealed class Notification
{
    static readonly TimeSpan OpenTime = TimeSpan.FromDays(7);

    public int Id { get; set; }
    public NotificationType Type { get; set; }
    public long From { get; set; }
    public string Text { get; set; } = "";
    public DateTimeOffset Sent { get; set; }
    public bool IsRead { get; set; }

    /// <summary>It can still be accepted.</summary>
    public bool IsOpen(DateTimeOffset now) => Type is not NotificationType.ACCEPTCOINS && now - Sent < OpenTime;
}

sealed partial class Account
{
    public Mailbox Mailbox { get; set; } = new();

    [JsonIgnore] public string FullName => $"{FirstName} {LastName}".Trim();
}

sealed partial class SavedState
{
    /// <summary>The id of the newest message or notification of any player.</summary>
    public int LastMailId { get; set; }
}
