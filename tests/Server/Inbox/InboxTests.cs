/*
 * Tests a player's message box over the client protocol: messages from the game and from friends,
 * coin gifts and other notifications. InitializeAsync opens a fresh server before each test, lets
 * Ada and Ben enter and makes them friends. A test then acts through query strings, arranges
 * situations with text commands to the server's Do, and moves time with the shared clock or the
 * days command. The helpers at the end turn the JSON answers into plain values, and balances are
 * read from the player ranking, so payment is checked apart from what the box says.
 */
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server.Tests;

/// <summary>Two friends, Ada (1001) and Ben (1002), on one server with an simulated clock.</summary>
public sealed class InboxTests : IAsyncLifetime
{
    const string Welcome = "Welcome to Quellin!\nHere are 1,000 coins for a good start.";

    readonly Clock clock = new();
    ServerFixture fixture = null!;
    Client ada = null!, ben = null!;

    public async ValueTask InitializeAsync()
    {
        // The server and the clients get the same clock, so time in a test moves when the test
        // moves it.
        fixture = await ServerFixture.Open(options => options with { Time = clock });
        // Ada has to enter before Ben: ids follow the order of entry, and the commands and queries
        // below have 1001 and 1002 written into them.
        ada = await Client.Enter(fixture.Server, "ada", clock);
        ben = await Client.Enter(fixture.Server, "ben", clock);
        fixture.Server.Do("friends 1001 1002");
    }

    public async ValueTask DisposeAsync()
    {
        ada.Dispose();
        ben.Dispose();
        await fixture.DisposeAsync();
    }

    [Fact]
    public async Task The_welcome_message_pays_once_and_opens_automatically_once()
    {
        Assert.Equal([Welcome], await Texts(ada));
        var id = (await Messages(ada))[0]!["id"];
        // The same device logs in three times. The first login names no inbox, the second names
        // sender 2, and the third is back to 0, so the box opens by itself a single time.
        foreach (var sender in new[] { 0, 2, 0 }) Assert.Equal(sender, await InboxToOpen("newcomer"));

        // The id is Ada's, so Ben gets nothing for it. After her own claim both claim actions
        // refuse the same id, and the gift field drops to 0 while the message stays in the list.
        Assert.False(await Does(ben, $"action=claim_message_gift&message_id={id}"));
        var chips = await Chips(ada);
        Assert.True(await Does(ada, $"action=claim_message_gift&message_id={id}"));
        Assert.False(await Does(ada, $"action=claim_message_gift&message_id={id}"));
        Assert.False(await Does(ada, $"action=claim_notification_gift&notification_id={id}"));
        Assert.Equal(chips + 1000, await Chips(ada));
        Assert.Equal(0, (int)(await Messages(ada))[0]!["parameters"]!["gift"]!);
    }

    [Fact]
    public async Task Each_player_has_a_separate_copy_of_a_conversation()
    {
        Assert.True(await Does(ada, "action=send_message&friend_uid=1002&message=Hello%0ABen"));
        // Waiting for Ben's unread count also makes sure that the message has reached him before
        // the restart.
        Assert.Equal(3, (await ben.Next<CheckMessageBoxResponse>()).unreadCount);
        await fixture.Restart();
        // The restart ends the old connections, so both enter again with their device names and
        // get their old accounts. The conversation below therefore comes from what the server had
        // stored.
        ben = await Client.Enter(fixture.Server, "ben", clock);
        ada = await Client.Enter(fixture.Server, "ada", clock);
        // The escaped bytes are U+202E, which reverses the direction of text. It is dropped, and
        // the line break in Ada's message came out as a space, so both texts are stored as one
        // plain line.
        Assert.True(await Does(ben, "action=send_message&friend_uid=1001&message=Hello+%E2%80%AEAda"));
        Assert.Equal(["1001: Hello Ben", "1002: Hello Ada"], await Conversation(ben, 1001));
        // Deleting empties Ben's copy; Ada's must still hold both lines, read from her side with
        // 1002.
        Assert.True(await Does(ben, "action=delete_message&friend_uid=1001"));
        Assert.Empty(await Conversation(ben, 1001));
        Assert.Equal(["1001: Hello Ben", "1002: Hello Ada"], await Conversation(ada, 1002));
        Assert.Equal("Guest1002", (string)(await Messages(ada))[0]!["parameters"]!["first_name"]!);
    }

    [Theory]
    [InlineData("friend_uid=1001&message=me")]
    [InlineData("friend_uid=1&message=system")]
    [InlineData("friend_uid=-2&message=computer")]
    [InlineData("friend_uid=4711&message=nobody")]
    [InlineData("friend_uid=x&message=nonsense")]
    [InlineData("friend_uid=1002&message=+%09+")]
    [InlineData("friend_uid=1002&message=", 501)]
    [InlineData("friend_uid=1002&message=banned", 0, "ban 1001 voice 1")]
    public async Task A_message_that_may_not_be_sent_is_refused_and_reaches_nobody(
        string fields, int length = 0, string command = "limit 3")
    {
        // Rows without a command of their own run the default one, so the method needs no branch.
        fixture.Server.Do(command);
        // With length 0 nothing is appended and the fields go out as written. The row with 501
        // sends that many letters, which is over the permitted length.
        Assert.False(await Does(ada, $"action=send_message&{fields}{new string('x', length)}"));
        // Ada's list is checked as well, because a message that is sent also leaves a copy with
        // its sender.
        Assert.Equal([Welcome], await Texts(ada));
        Assert.Equal([Welcome], await Texts(ben));
    }

    [Fact]
    public async Task At_most_twenty_messages_a_minute_are_accepted()
    {
        // The clock stands still during the loop, so the twenty messages share one moment and the
        // next falls into the same minute. Passing 60 seconds is enough to be allowed again.
        for (var number = 0; number < 20; number++) Assert.True(await Does(ada, "action=send_message&friend_uid=1002&message=Hi"));
        Assert.False(await Does(ada, "action=send_message&friend_uid=1002&message=Hi"));
        clock.Pass(60);
        Assert.True(await Does(ada, "action=send_message&friend_uid=1002&message=Hi"));
    }

    [Fact]
    public async Task Coins_go_to_each_friend_once_a_day_and_are_paid_once()
    {
        Assert.True(await Does(ada, "action=send_coins&friend_uid=1002"));
        Assert.False(await Does(ada, "action=send_coins&friend_uid=1002"));
        Assert.False(await Does(ada, "action=send_coins&friend_uid=1001"));
        var gift = (await Notifications(ben)).Single()!;
        Assert.Equal(("SENDCOINS", 0), ((string)gift["type"]!, (int)gift["expired"]!));
        Assert.Equal("Guest1001 sent you 100 coins.", (string)gift["notification"]!);

        var chips = await Chips(ben);
        Assert.False(await Does(ada, $"action=accept_coins&notification_id={gift["id"]}"));
        // The list has 1,004 entries: the gift twice, one that is no number, one unknown id and a
        // thousand fives. Repeated and useless entries must neither stop the valid one nor pay it
        // again, so Ben gains exactly 100.
        string others = string.Join(',', Enumerable.Repeat("5", 1000));
        await ben.Call($"action=accept_all_coins&notification_ids={gift["id"]},{gift["id"]},x,999,{others}");
        Assert.False(await Does(ben, $"action=accept_coins&notification_id={gift["id"]}"));
        Assert.Equal(chips + 100, await Chips(ben));
        Assert.Equal("ACCEPTCOINS", (string)(await Notifications(ada)).Single()!["type"]!);

        fixture.Server.Do("days 1");
        // A new day lifts the limit of one gift per friend. This second gift is then left
        // unanswered for eight days, after which it is still listed, but as expired, and can't be
        // accepted.
        Assert.True(await Does(ada, "action=send_coins&friend_uid=1002"));
        fixture.Server.Do("days 8");
        gift = (await Notifications(ben)).Single()!;
        Assert.Equal(1, (int)gift["expired"]!);
        Assert.False(await Does(ben, $"action=accept_coins&notification_id={gift["id"]}"));
    }

    [Fact]
    public async Task A_full_inbox_keeps_gifts_that_can_still_be_accepted()
    {
        fixture.Server.Do("crowd 1001 199");
        fixture.Server.Do("coins 1001");
        // The list is full at 200. The next crowd and coins commands leave the count there, so
        // something older has to make room for each new row.
        Assert.Equal(200, (await Notifications(ada)).Count);
        fixture.Server.Do("crowd 1001 1");
        fixture.Server.Do("coins 1001");
        Assert.Equal(200, (await Notifications(ada)).Count);
        fixture.Server.Do("days 8");
        Assert.True(await Does(ben, "action=send_coins&friend_uid=1001"));
        var left = await Notifications(ada);
        // Rows come newest first: Ben's fresh gift is at 0, and behind it is a gift from before
        // the eight days, now expired. It survived the crowding because it could still be accepted
        // then.
        Assert.Equal((200, 0, 1), (left.Count, (int)left[0]!["expired"]!, (int)left[1]!["expired"]!));
    }

    [Fact]
    public async Task A_notice_is_shown_at_once_and_its_gift_is_that_of_the_message()
    {
        fixture.Server.Do("mail 1001 gift notice");
        var notice = await ada.Next<InGameNotificationResponse>();
        Assert.True(notice.shouldIncrementUnreadCount);
        var shown = (await ada.Call($"data=get_online_notification&id={notice.messageId}"))["get_online_notification"]!;
        Assert.Equal((500, 10), ((int)shown["gift"]!, (int)shown["time"]!));
        // The id belongs to Ada's notice, so Ben's query for it gives null.
        Assert.Null((await ben.Call($"data=get_online_notification&id={notice.messageId}"))["get_online_notification"]);
        Assert.True(await Does(ada, $"action=claim_notification_gift&notification_id={notice.messageId}"));
        // Notice and message share one id and one gift. Claiming through the notice uses it up for
        // the message too.
        Assert.False(await Does(ada, $"action=claim_message_gift&message_id={notice.messageId}"));
    }

    [Fact]
    public async Task The_oldest_message_of_the_game_is_replaced_and_its_gift_paid()
    {
        var chips = await Chips(ada);
        // With the welcome message these make eleven, one more than the list keeps. The welcome
        // message goes, its unclaimed 1,000 coins are credited, and exactly one newer text says
        // so.
        for (var number = 0; number < 10; number++) fixture.Server.Do("mail 1001 text");
        Assert.Equal(chips + 1000, await Chips(ada));
        var texts = await Texts(ada);
        Assert.DoesNotContain(Welcome, texts);
        Assert.Equal(10, texts.Length);
        Assert.Single(texts, text => text.EndsWith("\nYou also got the 1,000 coins of an older message.", StringComparison.Ordinal));
    }

    [Fact]
    public async Task A_deleted_message_leaves_its_coins_to_the_player()
    {
        long chips = await Chips(ada);
        var sender = (await Messages(ada))[0]!["friend_uid"];
        // The second deletion finds nothing left but still succeeds. The balance below shows that
        // the coins were paid by one of the two calls, not by both.
        for (int again = 0; again < 2; again++) Assert.True(await Does(ada, $"action=delete_message&friend_uid={sender}"));
        Assert.Empty(await Texts(ada));
        Assert.Equal(chips + 1000, await Chips(ada));
    }

    [Fact]
    public async Task What_awaits_an_answer_stays_new()
    {
        fixture.Server.Do("mail 1001 text");
        await Does(ben, "action=send_coins&friend_uid=1001");
        var cara = await Client.Enter(fixture.Server, "cara", clock);
        await cara.Send(new AddFriendRequest(1001));
        // Wait until the friend request has arrived, or the list might be read with one row
        // missing.
        await ada.Next<AddFriendResponse>();
        // Listing normally marks rows as read, which would show at the second reading. A gift and
        // a friend request that can still be answered stay at 0 both times.
        for (int again = 0; again < 2; again++) Assert.Equal([0, 0], (await Notifications(ada)).Select(row => (int)row!["is_read"]!));

        fixture.Server.Do("days 8"); // too late for an answer
        // The answer is ignored because this call matters for its effect: it marks the remaining
        // row as read, and the next call shows the 1.
        await Notifications(ada);
        Assert.Equal([1], (await Notifications(ada)).Select(row => (int)row!["is_read"]!));
        cara.Dispose();
    }

    [Fact]
    public async Task The_first_lines_of_the_games_messages_fit_into_the_list()
    {
        string[] kinds =
        [
            "text", "gift", "playnow", "invite", "fanpage", "go", "buycoins", "subscribe", "buynow", "buyfeatures", "buyfeatures", "watch",
            "treasurehunt"
        ];
        foreach (string kind in kinds)
        {
            fixture.Server.Do($"mail 1001 {kind}");
            // This reads the raw list because Messages leaves out rows with the button "watch",
            // and the row just mailed might be one. The newest message is at index 0.
            var newest = (await ada.Call("data=message_box"))["message_box"]!["messages"]!["data"]![0]!;
            Assert.InRange($"{newest["message"]}".Split('\n')[0].Length, 1, 33);
        }
    }

    [Theory]
    [InlineData(0, 30, "Just now")]
    [InlineData(0, 90, "1 minute ago")]
    [InlineData(0, 7200, "2 hours ago")]
    [InlineData(1, 0, "Yesterday")]
    [InlineData(3, 0, "3 days ago")]
    [InlineData(7, 0, "1 January")]
    public async Task Dates_of_messages_are_written_in_words(int days, int seconds, string date)
    {
        // The welcome message from the setup is the one being dated. Units are rounded down, so 90
        // seconds are 1 minute; after seven days the date itself is written, here the clock's
        // first day.
        fixture.Server.Do($"days {days}");
        clock.Pass(seconds);
        Assert.Equal(date, (string)(await Messages(ada))[0]!["create_date"]!);
    }

    [Fact]
    public async Task Balances_match_the_accepted_gifts_over_many_days()
    {
        // The fixed seed repeats the same draws in each run, so a failure can be reproduced.
        var random = new Random(4);
        Client[] players = [ada, ben, await Client.Enter(fixture.Server, "cara", clock), await Client.Enter(fixture.Server, "dan", clock)];
        // Together with the pair from the setup, five of the six possible pairs are friends. 1002
        // and 1004 are not, so gifts between them are refused.
        foreach (string pair in new[] { "1001 1003", "1001 1004", "1002 1003", "1003 1004" }) fixture.Server.Do($"friends {pair}");
        var before = new long[4];
        var accepted = new long[4];
        for (int player = 0; player < 4; player++) before[player] = await Chips(players[player]);

        for (int step = 0; step < 400; step++)
        {
            int player = random.Next(4);
            var notifications = await Notifications(players[random.Next(3) == 0 ? random.Next(4) : player]); // perhaps somebody else's
            // An empty list still yields an id to try, one that should pay nothing.
            string id = notifications.Count == 0 ? "7" : (string)notifications[random.Next(notifications.Count)]!["id"]!;
            switch (random.Next(6))
            {
                // The range is 1000 to 1005, so some gifts go to the sender or to ids that are
                // none of the four players.
                case 0 or 1: await Does(players[player], $"action=send_coins&friend_uid={random.Next(1000, 1006)}"); break;
                // The accepting call sits in the guard, so 100 is counted just when the server
                // says yes. After a no, none of the later cases fits and the step ends.
                case 2 or 3 when await Does(players[player], $"action=accept_coins&notification_id={id}"): accepted[player] += 100; break;
                case 4 when random.Next(4) == 0: await Does(players[player], $"action=delete_notification&id={id}"); break;
                case 5 when random.Next(8) == 0: fixture.Server.Do("days 1"); break;
            }
        }
        // Guards against an empty run: without enough accepted gifts the balances would match
        // trivially. Sending costs nothing, so only accepted gifts enter the sum below.
        Assert.True(accepted.Sum() > 500);
        for (int player = 0; player < 4; player++) Assert.Equal(before[player] + accepted[player], await Chips(players[player]));
        foreach (var player in players[2..]) player.Dispose();
    }

    async Task<int> InboxToOpen(string device)
    {
        // A new client for each call makes each a separate login. It isn't entered through
        // Client.Enter because the answer to the login itself is needed.
        using var client = new Client(fixture.Server, device, clock);
        return (int)(await client.Call("action=login"))["login"]!["user"]!["open_inbox_uid"]!;
    }

    /// <summary>
    /// The answer must be an object with a single property holding true or false. Actions that
    /// answer otherwise, such as accept_all_coins above, go through Call directly.
    /// </summary>
    static async Task<bool> Does(Client client, string query) => (bool)(await client.Call(query)).AsObject().Single().Value!;

    /// <summary>Without the daily offer of a video.</summary>
    static async Task<JsonArray> Messages(Client client)
    {
        var rows = (await client.Call("data=message_box"))["message_box"]!["messages"]!["data"]!.AsArray();
        // A JSON node can have just one parent, so the rows must be cloned before they go into a
        // new array. Rows without a button compare as null and are kept.
        return new([.. rows.Where(row => (string?)row!["parameters"]!["button"] != "watch").Select(row => row!.DeepClone())]);
    }

    static async Task<JsonArray> Notifications(Client client) =>
        (await client.Call("data=message_box"))["message_box"]!["notifications"]!["data"]!.AsArray();

    static async Task<string[]> Texts(Client client) => [.. (await Messages(client)).Select(message => (string)message!["message"]!)];

    static async Task<string[]> Conversation(Client client, long with) =>
    [
        .. (await client.Call($"data=messages_between:{with}"))["messages_between"]!["data"]!.AsArray()
            .Select(message => $"{message!["friend_uid"]}: {message["message"]}")
    ];

    /// <summary>
    /// Reads the balance without a new login. Single throws if the player is missing from the
    /// ranking.
    /// </summary>
    static async Task<long> Chips(Client client) => (long)(await client.Call("data=top_players:100"))["top_players"]!.AsArray()
        .Single(player => (string)player!["uid"]! == $"{client.Id}")!["chips"]!;
}
