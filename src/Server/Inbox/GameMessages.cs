using System.Reflection;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>
/// Messages that the game itself writes. They come from ten senders, and each sender has one at a time, because a conversation has only one
/// button. A notice is such a message that the client also shows at once. The list shows only the first line of a message, and at most 33
/// characters of it.
/// </summary>
sealed class GameMessages(Inbox inbox)
{
    public const string SenderName = "Quellin";

    const int Senders = 10, NoticeSeconds = 10, BannerLines = 2, WelcomeGift = 1_000, FriendshipGift = 100;

    readonly Dictionary<string, Func<(string Text, Extras Extras)>> kinds = [];

    public void Register(Routes routes)
    {
        AddKind("text", "The tables are full tonight.\nCome and play!", new());
        AddKind("gift", "A gift for you: 500 coins!", new() { Gift = 500 });
        AddKind("playnow", "A table is waiting for you.", new() { Button = "playnow" });
        AddKind("invite", "Quellin is better with friends.", new() { Button = "invite" });
        AddKind("fanpage", "Have you seen our page?", new() { Button = "fanpage" });
        AddKind("go", "Read more about this server.", new() { Button = "go" });
        routes.Http("claim_message_gift", call => Claim(call.Person, call["message_id"]));
        routes.Http("claim_notification_gift", call => Claim(call.Person, call["notification_id"]));
        routes.Http("get_online_notification", DescribeNotice);
        routes.OnLogin(Welcome);
        routes.Page("/mail/picture.jpg", SendPicture);
        routes.TestCommand("mail", words => SendTest(words.Person(0), words.Word(1), words.Has("picture"), words.Has("notice")));
    }

    /// <summary>A feature's own kind of message, which the test command "mail" sends.</summary>
    public void AddKind(string name, string text, Extras extras) => AddKind(name, () => (text, extras.Copy()));

    /// <summary>The same for a kind whose messages differ.</summary>
    public void AddKind(string name, Func<(string Text, Extras Extras)> write) => kinds.Add(name, write);

    /// <summary>A notice with coins to collect, for each of two new friends.</summary>
    public void GiveForFriendship(Person person, Person friend) =>
        Send(person, $"You have a new friend!\nHave fun with {friend.Account.FullName}!", new() { Gift = FriendshipGift }, isNotice: true);

    public void Send(Person to, string text, Extras extras, bool isNotice = false)
    {
        var box = to.Account.Mailbox;
        long sender = Enumerable.Range(1, Senders).FirstOrDefault(id => box.With(id) is null);
        if (sender == 0)
        {
            var oldest = box.Conversations.First(conversation => conversation.With <= Senders);
            sender = oldest.With;
            int gift = oldest.Last.Extras!.Gift;
            if (Pay(to, oldest.Last.Extras)) text += $"\nYou also got the {gift:N0} coins of an older message.";
            box.Conversations.Remove(oldest);
        }
        var message = inbox.Write(sender, text, extras);
        Inbox.Deliver(to, sender, message);
        if (!isNotice)
        {
            Inbox.TellUnread(to);
            return;
        }
        bool hasMore = box.Unread > box.ToldUnread;
        box.ToldUnread = box.Unread;
        to.Send(new InGameNotificationResponse { messageId = message.Id, ShouldIncrementUnreadCount = hasMore ? 1 : 0 });
    }

    /// <summary>Removes the messages with this button, because it has no effect any more.</summary>
    public static void Withdraw(Person person, string button)
    {
        int count = person.Account.Mailbox.Conversations.RemoveAll(conversation => conversation.Last.Extras?.Button == button);
        if (count > 0) Inbox.TellUnread(person);
    }

    /// <summary>What the client reads of them. Addresses are made anew for each answer, because the server's port changes.</summary>
    public static void Describe(Extras extras, JsonObject parameters, string httpBase)
    {
        parameters["button"] = extras.Button;
        parameters["gift"] = extras.Gift;
        if (extras.Button == "go") parameters["link"] = LinkOf(httpBase);
        if (extras.HasPicture) parameters["image"] = new JsonObject { ["Image1280"] = $"{httpBase}mail/picture.jpg" };
        foreach (var (name, value) in extras.Parameters ?? []) parameters[name] = value?.DeepClone();
    }

    static string LinkOf(string httpBase) => $"{httpBase}about";

    static Message? Find(Person person, string id) =>
        person.Account.Mailbox.Conversations.Select(conversation => conversation.Last)
            .FirstOrDefault(message => message.Extras is not null && $"{message.Id}" == id);

    static bool Claim(Person person, string id) => Find(person, id)?.Extras is { } extras && Pay(person, extras);

    /// <summary>Pays the message's gift, unless the player has collected it.</summary>
    /// <returns>False if there is nothing to pay.</returns>
    public static bool Pay(Person person, Extras extras)
    {
        int gift = extras.Gift;
        extras.Gift = 0;
        return person.Pay(gift);
    }

    static JsonObject? DescribeNotice(HttpCall call)
    {
        if (Find(call.Person, call["id"]) is not { Extras: { } extras } message) return null;
        return new()
        {
            ["message"] = string.Join('\n', message.Text.Split('\n').Take(BannerLines)),
            ["claimed"] = extras.Gift == 0,
            ["time"] = NoticeSeconds,
            ["gift"] = extras.Gift,
            ["sale_item_id"] = extras.Parameters?["buy_item_android"]?.DeepClone(),
            ["button"] = extras.Button,
            ["golink"] = extras.Button == "go" ? LinkOf(call.HttpBase) : "",
        };
    }

    void Welcome(HttpCall call, JsonObject login)
    {
        var box = call.Person.Account.Mailbox;
        if (!box.IsWelcomed)
        {
            box.IsWelcomed = true;
            var gift = new Extras { Gift = WelcomeGift, HasPicture = true };
            Send(call.Person, "Welcome to Quellin!\nHere are 1,000 coins for a good start.", gift);
        }
        login["user"]!["open_inbox_uid"] = ChooseMessageToOpen(box);
    }

    /// <summary>The sender of the oldest message that was left unread since an earlier sign-in; 0 for none.</summary>
    static long ChooseMessageToOpen(Mailbox box)
    {
        var unread = box.Conversations.Where(conversation => !conversation.IsRead).Select(conversation => conversation.Last)
            .Where(message => message.Extras is { Button: not "watch" }).ToList();
        var due = unread.Find(message => message.Extras!.Opening is AutoOpening.Due);
        due?.Extras!.Opening = AutoOpening.Done;
        foreach (var message in unread)
            if (message.Extras!.Opening is AutoOpening.New) message.Extras.Opening = AutoOpening.Due;
        return due?.Author ?? 0;
    }

    void SendTest(Person to, string kind, bool hasPicture, bool isNotice)
    {
        if (!kinds.TryGetValue(kind, out var write)) throw new ArgumentException($"There is no message of the kind {kind}.");
        var (text, extras) = write();
        extras.HasPicture = hasPicture;
        Send(to, text, extras, isNotice);
    }

    static async Task SendPicture(HttpContext http)
    {
        await using var picture = Assembly.GetExecutingAssembly().GetManifestResourceStream("message.jpg")!;
        http.Response.ContentType = "image/jpeg";
        await picture.CopyToAsync(http.Response.Body);
    }
}
