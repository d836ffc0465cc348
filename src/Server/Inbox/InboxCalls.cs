/*
 * Answers the client's HTTP calls about the inbox out of the caller's own Mailbox, and builds the
 * JSON for them. Register ties each call name to a handler: sending goes through Inbox, while
 * listing, reading and deleting work on the mailbox directly. The handlers that may change what is
 * unread end with Inbox.TellUnread, so that the count the client was told follows the mailbox.
 * Conversations become read when they are opened, notifications when they are listed.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>How the game reads the inbox, writes to it and deletes from it.</summary>
sealed class InboxCalls(Calendar calendar, People people, Inbox inbox, CoinGifts coins)
{
    public void Register(Routes routes)
    {
        routes.Http("message_box_count", call => call.Person.Account.Mailbox.Unread);
        routes.Http("message_box", ListAll);
        routes.Http("messages_between", ReadConversation);
        routes.Http("send_message", call => inbox.Send(call.Person, people.Find(Number(call["friend_uid"])), call["message"]));
        routes.Http("delete_message", call => DeleteConversation(call.Person, Number(call["friend_uid"])));
        routes.Http("delete_notification", call => DeleteNotification(call.Person, Number(call["id"])));
        // The count last told is kept with the account and not with the connection, so a new
        // connection must be told even if the number is the same.
        routes.OnConnected(person => Inbox.TellUnread(person, always: true));
    }

    /// <summary>
    /// Takes digits only: "42" gives 42, while "-1", " 42", an empty text or a number too large for
    /// a long gives 0.
    /// </summary>
    static long Number(string text) => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out long number) ? number : 0;

    // Both are true also for what is gone already: the client asks again when an answer is lost.
    static bool DeleteConversation(Person person, long with)
    {
        if (person.Account.Mailbox.With(with) is { } conversation)
        {
            // Must come before the removal, as the extras go with the conversation. Last would
            // throw for a conversation without messages.
            if (conversation.Last.Extras is { } extras) GameMessages.Pay(person, extras); // he may not have seen the gift
            person.Account.Mailbox.Conversations.Remove(conversation);
        }
        Inbox.TellUnread(person);
        return true;
    }

    static bool DeleteNotification(Person person, long id)
    {
        // A friend request goes with its answer, which comes by the socket and may be lost.
        person.Account.Mailbox.Notifications.RemoveAll(notification => notification.Id == id && notification.Type is not NotificationType.FRIENDREQ);
        Inbox.TellUnread(person);
        return true;
    }

    /// <summary>
    /// The order matters. Ended requests go first, so that they are neither listed nor counted, and
    /// the rows are built before anything is marked as read, so that new notifications still show
    /// as unread this once.
    /// </summary>
    JsonObject ListAll(HttpCall call)
    {
        var box = call.Person.Account.Mailbox;
        box.Notifications.RemoveAll(notification => notification.Type is NotificationType.FRIENDREQ && !IsRequested(notification, call.Person));
        var answer = new JsonObject
        {
            ["messages"] = List(box.Conversations, conversation => conversation.IsRead,
                conversation => Describe(conversation.Last, conversation.With, conversation.IsRead, call.HttpBase)),
            ["notifications"] = List(box.Notifications, notification => notification.IsRead,
                notification => Describe(call.Person, notification)),
        };
        // A friend request sent three days ago is open and stays unread, so it still counts. After
        // seven days the next listing makes it read; an ACCEPTCOINS is never open and becomes read
        // at its first listing.
        foreach (var notification in box.Notifications) notification.IsRead = !notification.IsOpen(calendar.Now); // The others await an answer.
        Inbox.TellUnread(call.Person);
        return answer;
    }

    /// <summary>False if the friend request has ended, so that an answer would have no effect.</summary>
    bool IsRequested(Notification request, Person owner) =>
        people.Find(request.From)?.Account.Contacts.HasAsked(owner.Account.Id, calendar.Today) == true;

    /// <summary>
    /// An unknown partner gives an empty list and counts of 0, not an error. The messages go out
    /// oldest first, as they are stored, unlike the rows of ListAll.
    /// </summary>
    JsonObject ReadConversation(HttpCall call)
    {
        var conversation = call.Person.Account.Mailbox.With(Number(call.Argument));
        conversation?.IsRead = true;
        Inbox.TellUnread(call.Person);
        var messages = conversation?.Messages ?? [];
        return new()
        {
            ["data"] = new JsonArray([.. messages.Select(message => Describe(message, message.Author, isRead: true, call.HttpBase))]),
            ["unread_count"] = 0,
            ["read_count"] = messages.Count,
        };
    }

    /// <summary>
    /// Both lists keep the newest item last, so they are reversed to show it first. AsEnumerable
    /// selects the Reverse of LINQ, which leaves the saved list as it is; the list's own Reverse
    /// would turn the list itself.
    /// </summary>
    static JsonObject List<T>(List<T> all, Func<T, bool> isRead, Func<T, JsonNode> describe) => new()
    {
        ["data"] = new JsonArray([.. all.AsEnumerable().Reverse().Select(describe)]),
        ["unread_count"] = all.Count(item => !isRead(item)),
        ["read_count"] = all.Count(isRead),
    };

    /// <param name="side">Whom the client shows with the message.</param>
    JsonObject Describe(Message message, long side, bool isRead, string httpBase)
    {
        // ListAll passes the partner as the side, ReadConversation the author: if player 7 wrote
        // last to player 9, the list of 7 shows 9, but the opened conversation shows 7. Without an
        // account the name is that of the game's sender.
        var account = people.Find(side)?.Account;
        var parameters = new JsonObject
        {
            ["first_name"] = account?.FirstName ?? GameMessages.SenderName,
            ["last_name"] = account?.LastName ?? "",
        };
        if (message.Extras is { } extras) GameMessages.Describe(extras, parameters, httpBase);
        var row = DescribeSide(side, account);
        row["id"] = $"{message.Id}";
        row["message"] = message.Text;
        row["is_read"] = isRead ? 1 : 0;
        row["create_date"] = MailDates.Describe(message.Sent, calendar.Now);
        row["campaign_id"] = $"{message.Extras?.Campaign ?? 0}";
        row["parameters"] = parameters;
        return row;
    }

    JsonObject Describe(Person owner, Notification notification)
    {
        var row = DescribeSide(notification.From, people.Find(notification.From)?.Account);
        row["id"] = $"{notification.Id}";
        row["type"] = notification.Type.ToString();
        row["notification"] = notification.Text;
        row["is_read"] = notification.IsRead ? 1 : 0;
        row["create_date"] = MailDates.Describe(notification.Sent, calendar.Now);
        // An ACCEPTCOINS has expired from the start, since there is nothing in it to accept.
        row["expired"] = notification.IsOpen(calendar.Now) ? 0 : 1;
        row["sendcoins"] = coins.HasSent(owner, notification.From) ? 1 : 0;
        return row;
    }

    /// <summary>
    /// Without an account the id is still given, with 0 for both platform fields. Both Describe
    /// methods add their own keys to this row.
    /// </summary>
    static JsonObject DescribeSide(long id, Account? account) => new()
    {
        ["friend_uid"] = id,
        ["friend_platform"] = (int)(account?.Platform ?? default),
        ["friend_platform_uid"] = account?.PlatformUid ?? 0,
    };
}
