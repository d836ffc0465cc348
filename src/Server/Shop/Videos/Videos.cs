/*
 * Hands a player a ticket when a video starts and pays the reward when the same ticket comes back
 * after a believable time. The counts of views are kept in the account, while the tickets live
 * only in this object's memory. Welcome starts the count of a new day at login and writes the
 * state of all places into the response. Start checks the limits, and End checks the ticket and
 * calls Pay, which raises the count.
 */
using System.Text.Json.Nodes;

namespace Quellin.Server;

/// <summary>Lets players watch rewarded videos, and pays the reward when they have watched one to the end.</summary>
sealed class Videos(Loop loop, Calendar calendar, GameMessages messages, double speed)
{
    /// <summary>
    /// The limits of the places add up to 25, and some places ignore PerDay, so a day's total can
    /// exceed 15.
    /// </summary>
    const int PerDay = 15, MostForWheel = 5_000;
    const double ShortestView = 14; // seconds
    const string WatchButton = "watch";

    /// <summary>
    /// Runs from the start of the video, not from its end.
    /// </summary>
    static readonly TimeSpan ticketLife = TimeSpan.FromMinutes(10);

    /// <summary>
    /// A new start replaces the player's earlier ticket, so only the latest one can be paid.
    /// </summary>
    readonly Dictionary<long, Ticket> tickets = []; // by player

    public void Register(Routes routes)
    {
        routes.Http("video_start", call => new JsonObject { ["ticket"] = Start(call.Person, call["sid"]) });
        routes.Http("video_end", call => End(call.Person, call["ticket"]));
        routes.OnLogin(Welcome);
        routes.TestCommand("videos", words => words.Person(0).Account.Videos.Begin(calendar.Today, words.Number(1)));
        messages.AddKind(WatchButton, () => WatchMessage(views: 0));
    }

    /// <summary>
    /// The 300 in the text is fixed, but "coins" comes from VideoPlace.Inbox: change both together.
    /// </summary>
    static (string, Extras) WatchMessage(int views) => ("Watch a video for 300 coins.", new()
    {
        Button = WatchButton,
        Parameters = new() { ["coins"] = $"{VideoPlace.Inbox.RewardOf(0)}", ["limit"] = $"{VideoPlace.Inbox.Limit}", ["claimed"] = views }
    });

    void Welcome(HttpCall call, JsonObject login)
    {
        var person = call.Person;
        var count = person.Account.Videos;
        if (count.Day != calendar.Today)
        {
            // The count must be reset before the message is updated and Describe runs, or both
            // would show yesterday's views.
            count.Begin(calendar.Today);
            UpdateMessage(person.Account);
            if (MessageOf(person.Account) is null)
            {
                var (text, extras) = WatchMessage(views: 0);
                messages.Send(person, text, extras);
            }
        }
        login["user"]!["popup_data"]!["ads"] = Describe(person.Account);
    }

    static JsonObject Describe(Account account)
    {
        var count = account.Videos;
        // Never below 0: with 17 views in total, 0 are left.
        int left = Math.Max(0, PerDay - count.Total);
        return new()
        {
            ["placement_data"] = new JsonObject(
                VideoPlace.All.Select(place => KeyValuePair.Create(place.Key, (JsonNode?)Describe(account, place)))),
            ["completed_data"] = new JsonObject { ["limit"] = PerDay, ["left"] = left, ["claim"] = count.Total, ["completed"] = left == 0 },
        };
    }

    static JsonObject Describe(Account account, VideoPlace place)
    {
        int views = account.Videos.At(place);
        return new()
        {
            ["name"] = place.Name,
            ["rewards"] = new JsonArray([.. place.Rewards.Select(reward => (JsonNode)reward)]),
            ["reward"] = place.RewardOf(0),
            ["limit"] = place.Limit,
            ["left"] = place.Limit - views,
            ["claim"] = views,
            ["show"] = place != VideoPlace.DailyBonus || IsWheelOpen(account),
        };
    }

    static bool IsWheelOpen(Account account) => !account.Daily.IsClaimed && account.Daily.Total <= MostForWheel;

    /// <param name="sid">The viewer, as the game sends it: the player's id, "|" and the name of the place.</param>
    /// <returns>Empty if the player may not watch the video.</returns>
    string Start(Person person, string sid)
    {
        var count = person.Account.Videos;
        // The text must contain the player's own id, so another player's viewer or an unknown
        // place finds nothing and is refused.
        var place = VideoPlace.All.FirstOrDefault(place => sid == $"{person.Account.Id}|{place.Name}");
        // After 15 views in total, a first video in the rooms is refused, but a second to fifth
        // one is allowed.
        bool isAllowed = place is not null && count.At(place) < place.Limit && !(count.Total >= PerDay && place.HeedsTotal(count.At(place)))
            && (place != VideoPlace.DailyBonus || IsWheelOpen(person.Account));
        if (!isAllowed) return "";
        var ticket = new Ticket(Secrets.New(), place!, loop.Uptime);
        tickets[person.Account.Id] = ticket;
        return ticket.Id;
    }

    bool End(Person person, string id)
    {
        // A failed check keeps the ticket, so a call that came too early can be repeated later.
        if (!tickets.TryGetValue(person.Account.Id, out var ticket) || !Secrets.AreEqual(ticket.Id, id)) return false;
        var age = loop.Uptime - ticket.Start;
        // At speed 2, 7 seconds are enough. A speed below 1 doesn't lengthen the 14 seconds.
        if (age.TotalSeconds < ShortestView / Math.Max(speed, 1) || age > ticketLife) return false;
        // A repeated call succeeds without a second payment, as long as the ticket hasn't expired.
        if (ticket.IsPaid) return true;
        ticket.IsPaid = true;
        Pay(person, ticket.Place);
        return true;
    }

    static void Pay(Person person, VideoPlace place)
    {
        var account = person.Account;
        // Read before Add, because views count from 0: after two videos in the rooms, the third
        // pays Rewards[2], which is 250.
        int reward = place.RewardOf(account.Videos.At(place));
        account.Videos.Add(place);
        if (place == VideoPlace.DailyBonus) account.Daily.HasVideo = true;
        if (place == VideoPlace.Inbox) UpdateMessage(account);
        person.Pay(reward);
    }

    static void UpdateMessage(Account account)
    {
        if (MessageOf(account) is { } message) message.Parameters!["claimed"] = account.Videos.At(VideoPlace.Inbox);
    }

    /// <summary>
    /// Looks only at the last entry of each conversation. If something else has followed the
    /// message, it isn't found, and the next day's first login sends a new one.
    /// </summary>
    static Extras? MessageOf(Account account) =>
        account.Mailbox.Conversations
            .Select(conversation => conversation.Last.Extras)
            .FirstOrDefault(extras => extras?.Button == WatchButton);

    sealed class Ticket(string id, VideoPlace place, TimeSpan start)
    {
        public string Id => id;
        public VideoPlace Place => place;
        public TimeSpan Start => start;
        public bool IsPaid { get; set; }
    }
}
