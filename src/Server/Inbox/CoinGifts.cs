/*
 * Answers the web calls for sending and accepting coins. Send leaves a notification in the
 * friend's inbox and notes the day in the sender's mailbox, without taking coins from him. Accept
 * removes such notifications from the receiver's mailbox and pays him for them in one sum.
 */
using System.Globalization;

namespace Quellin.Server;

/// <summary>Coins that friends send each other once a day. The server pays them when they are accepted.</summary>
sealed class CoinGifts(Calendar calendar, People people, Inbox inbox)
{
    const int Coins = 100;

    public void Register(Routes routes)
    {
        routes.Http("send_coins", call => Send(call.Person, Ids(call["friend_uid"])));
        // The call still runs, but the client is told of success even if nothing could be sent.
        routes.Http("send_all_coins", call => Send(call.Person, Ids(call["friend_uids"])) || true);
        routes.Http("accept_coins", call => Accept(call.Person, Ids(call["notification_id"])));
        routes.Http("accept_all_coins", call => Accept(call.Person, Ids(call["notification_ids"])) || true);
        routes.TestCommand("coins", words => LetFriendsSend(words.Person(0)));
    }

    /// <summary>The player has sent coins to this one today.</summary>
    public bool HasSent(Person from, long to) => from.Account.Mailbox.CoinsSent.GetValueOrDefault(to) == calendar.Today;

    bool Send(Person from, IEnumerable<long> ids)
    {
        bool hasSent = false;
        // The operator |= doesn't stop at the first success, so the remaining friends are served
        // too.
        foreach (long id in ids) hasSent |= Send(from, people.Find(id));
        return hasSent;
    }

    bool Send(Person from, Person? to)
    {
        bool isAllowed = to is not null && from.IsFriendOf(to) && !from.IsSeparatedFrom(to) && !HasSent(from, to.Account.Id);
        string text = $"{from.Account.FullName} sent you {Coins} coins.";
        if (!isAllowed || !inbox.Notify(to!, from, NotificationType.SENDCOINS, text)) return false;
        // Noted after the notification went through, so a failed attempt doesn't use up the day.
        from.Account.Mailbox.CoinsSent[to!.Account.Id] = calendar.Today;
        return true;
    }

    bool Accept(Person person, IEnumerable<long> ids)
    {
        // Accepting removes the notification, so a repeated id counts once: 7, 8 and 7 again pay
        // 200 coins if both gifts are open.
        int accepted = ids.Count(id => Accept(person, id));
        Inbox.TellUnread(person);
        return person.Pay(accepted * Coins);
    }

    bool Accept(Person person, long id)
    {
        var notifications = person.Account.Mailbox.Notifications;
        var gift = notifications.Find(notification => notification.Id == id && notification.Type is NotificationType.SENDCOINS);
        if (gift is null || !gift.IsOpen(calendar.Now)) return false;
        notifications.Remove(gift);
        // The receiver gets his coins even if the sender can't be found or told.
        if (people.Find(gift.From) is { } sender && !sender.IsSeparatedFrom(person))
            inbox.Notify(sender, person, NotificationType.ACCEPTCOINS, $"{person.Account.FullName} accepted your coins.");
        return true;
    }

    void LetFriendsSend(Person person)
    {
        foreach (var friend in people.FriendsOf(person)) Send(friend, person);
    }

    /// <summary>
    /// Digits alone are accepted; a sign, a space, an empty text or a number too large gives 0.
    /// Thus "5,x,7" becomes 5, 0, 7.
    /// </summary>
    static IEnumerable<long> Ids(string list) => list.Split(',')
        .Select(text => long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out long id) ? id : 0);
}
