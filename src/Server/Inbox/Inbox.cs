using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>Puts messages and notifications into the boxes of players, and tells them how many are unread.</summary>
sealed class Inbox(Loop loop, Calendar calendar, SavedState state)
{
    const int LongestMessage = 500, MostMessagesPerMinute = 20;

    readonly RateLimit limit = new(loop, MostMessagesPerMinute);

    /// <summary>A friend request for the inbox of the player who is asked.</summary>
    /// <returns>False if there is no room for it.</returns>
    public bool AskForFriendship(Person to, Person from)
    {
        ForgetRequest(to, from); // an earlier one that has ended
        return Notify(to, from, NotificationType.FRIENDREQ, $"{from.Account.FullName} wants to be your friend.");
    }

    public static Notification? FindRequest(Person owner, Person from) =>
        owner.Account.Mailbox.Notifications.Find(other => other.Type is NotificationType.FRIENDREQ && other.From == from.Account.Id);

    /// <summary>The request was answered or withdrawn.</summary>
    public static void ForgetRequest(Person owner, Person from)
    {
        owner.Account.Mailbox.Notifications.RemoveAll(other => other.Type is NotificationType.FRIENDREQ && other.From == from.Account.Id);
        TellUnread(owner);
    }

    /// <returns>False if there is no room for it.</returns>
    public bool Notify(Person to, Person from, NotificationType type, string text)
    {
        var notification = new Notification { Id = NextId(), Type = type, From = from.Account.Id, Text = text, Sent = calendar.Now };
        if (!to.Account.Mailbox.Add(notification, calendar.Now)) return false;
        TellUnread(to);
        return true;
    }

    /// <returns>False if the message may not be sent.</returns>
    public bool Send(Person from, Person? to, string text)
    {
        text = VisibleText.Of(text.ReplaceLineEndings(" "));
        bool isAllowed = to is not null && to != from && !from.IsSeparatedFrom(to) && !from.Account.IsBanned(BanType.voice);
        if (!isAllowed || text.Length is 0 or > LongestMessage || !limit.Take(from)) return false;

        from.Account.Mailbox.Add(to!.Account.Id, Write(from.Account.Id, text));
        from.Account.Mailbox.With(to.Account.Id)!.IsRead = true;
        TellUnread(from);
        Deliver(to, from.Account.Id, Write(from.Account.Id, text));
        TellUnread(to, always: true); // he may look at an older message of the same conversation
        return true;
    }

    public Message Write(long author, string text, Extras? extras = null) =>
        new() { Id = NextId(), Author = author, Text = text, Sent = calendar.Now, Extras = extras };

    public static void Deliver(Person to, long with, Message message)
    {
        to.Account.Mailbox.Add(with, message);
        to.Account.Mailbox.With(with)!.IsRead = false;
    }

    /// <summary>Sends the number of unread items if it has changed.</summary>
    public static void TellUnread(Person person, bool always = false)
    {
        var box = person.Account.Mailbox;
        if (box.Unread == box.ToldUnread && !always) return;
        box.ToldUnread = box.Unread;
        person.Send(new CheckMessageBoxResponse { unreadCount = box.Unread });
    }

    int NextId() => ++state.LastMailId;
}
