/*
 * Plays the inbox from end to end: each test opens its own world with a server, signs in its
 * players and drives their clients by pressing buttons, filling fields and typing Escape. Text
 * commands given to world.Server.Do make friends, coins, mails and passing days, or let a named
 * HTTP call be slow, fail or return a given body. Clients and server work side by side, so a test
 * waits with Until for a condition, or with Run for some seconds, before it asserts. The helpers
 * at the end read the unread count and the chips, open conversations and send messages without the
 * user interface.
 */
using Quellin.Controls;
using Quellin.Look;

namespace Quellin.Game.Tests;

public class InboxTests
{
    const int Greetings = 2; // a new player finds the welcome and an offer of videos

    /// <summary>
    /// The chips must rise by exactly 1,000, and the message, opened again from the read list, must
    /// no longer offer COLLECT. The unread count falls by just one, as the offer of videos stays
    /// unopened.
    /// </summary>
    [Fact]
    public async Task The_welcome_gift_can_be_collected_once()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        long chips = Chips(player);
        Assert.Equal(Greetings, Unread(player));
        await player.Click("Inbox");
        await player.Until(() => player.Shows($"UNREAD ({Greetings})"));
        await player.Click("Read");
        await player.Run(2);
        player.Snapshot("lobby-inbox-picture");
        await player.Click("COLLECT");
        // The text and the chips may change at different moments, so the wait asks for both.
        await player.Until(() => player.Shows("You have collected the 1,000 prize.") && Chips(player) == chips + 1000);

        player.Stage.Type(new KeyPress(Key.Escape)); // to the lists
        await player.Until(() => player.Shows("READ (1)"));
        Assert.True(player.TryPress(player.Find<DefaultNotificationView>()!)); // it covers the tabs
        await player.Run(1);
        // Pressed at a point, not set through Selected, so the press would miss the tabs if the
        // notification still lay over them.
        Assert.True(player.TryPress(player.Find<InboxPanel>()!.Find<TabBar>()!, new SkiaSharp.SKPoint(40, 24)));
        // The collected message has moved to the read list below the unread one, so its Read
        // button is now the last.
        await ReadLast(player);
        await player.Run(2);
        Assert.False(player.Shows("COLLECT"));
        // The search is limited to the inbox panel, so that a Back button elsewhere on the screen
        // can't match.
        var back = player.Find<Button>(button => button.Icon == Icon.Back && button.IsBelow(player.Find<InboxPanel>()!))!;
        player.TryPress(back);
        player.TryPress(back); // a double click goes one step back, too
        // Had the second press gone a step further, the inbox would be closed and the lists would
        // not show up.
        await player.Until(() => player.Shows("READ (1)"));
        await player.Run(1);
        player.Stage.Type(new KeyPress(Key.Escape)); // to the lobby
        await player.Until(() => player.Offers("Inbox") && Unread(player) == Greetings - 1);
    }

    [Fact]
    public async Task A_short_message_is_shown_correctly_after_a_long_conversation()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        world.Server.Do($"friends {ada.UserId} {ben.UserId}");
        for (int i = 0; i < 8; i++) Write(ben, ada, $"Message {i}");
        // The messages of one friend count as one unread conversation, so eight of them make 2 + 1
        // = 3, not 10.
        await ada.Until(() => Unread(ada) == Greetings + 1);
        // The count is already right after the first message. This gives the other seven time to
        // arrive before the inbox opens.
        await ada.Run(10);
        await ada.Click("Inbox");
        await ada.Run(2);
        // Ben's conversation stands below the greetings, so the last Read button is his.
        await ReadLast(ada);
        await ada.Until(() => ada.Shows("Message 7"));
        ada.Stage.Type(new KeyPress(Key.Escape));
        await ada.Run(2);
        await ada.Click("Read");
        await ada.Run(2);
        // Either greeting may stand first, so the button of either will do: COLLECT for the gift
        // or WATCH for the videos. It has to be in reach although the long conversation was shown
        // just before.
        Assert.True(ada.Offers("COLLECT") || ada.Offers("WATCH"));
    }

    [Fact]
    public async Task A_conversation_shows_only_its_own_messages()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn(), cleo = await world.SignedIn();
        Write(ben, ada, "This is Ben.");
        Write(cleo, ada, "This is Cleo.");
        await ada.Until(() => Unread(ada) == Greetings + 2);
        await ada.Click("Inbox");
        // Ben comes twice, so that a conversation is also checked when it is opened again after
        // another one.
        foreach (string author in new[] { "Ben", "Cleo", "Ben" })
        {
            // Both lines together mean that the list is back, since a conversation shows one of
            // them.
            await ada.Until(() => ada.Shows("This is Ben.") && ada.Shows("This is Cleo."));
            await ada.Run(1);
            await OpenConversation(ada, $"This is {author}.");
            await ada.Until(() => ada.Shows($"This is {author}."));
            // Both friends' lines begin like this, so a leftover of the other one, from the list
            // or from the conversation before, makes two matches and fails.
            Assert.Single(ada.Texts, text => text.StartsWith("This is", StringComparison.Ordinal));
            ada.Stage.Type(new KeyPress(Key.Escape));
        }
    }

    /// <summary>
    /// The inbox stays open throughout: new messages, coins and requests have to reach the lists
    /// without a new visit.
    /// </summary>
    [Fact]
    public async Task Open_inbox_lists_show_new_messages()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        world.Server.Do($"friends {ada.UserId} {ben.UserId}");
        world.Server.Do($"coins {ada.UserId}");
        await ada.Run(1);
        await ada.Click("Inbox");
        await ada.Until(() => ada.Shows($"UNREAD ({Greetings})"));
        foreach (string text in (string[])["Hello!", "Are you there?"])
        {
            Write(ben, ada, text);
            // The second text joins the first in one conversation, so the row changes its text
            // while the count stays at 2 + 1 = 3.
            await ada.Until(() => ada.Shows(text) && ada.Shows($"UNREAD ({Greetings + 1})"));
        }
        // Tab 0 holds the messages, tab 1 the news with gifts of coins and friend requests.
        ada.Find<TabBar>()!.Selected = 1;
        await ada.Until(() => ada.Shows("NEWS (1)"));
        var cleo = await world.SignedIn();
        // Sent through the network service, without Cleo's user interface. The request joins Ben's
        // coins in the open list: 1 + 1 = 2.
        cleo.Get<INetworkService>().Send(new AddFriendRequest(ada.UserId));
        await ada.Until(() => ada.Shows("NEWS (2)"));
    }

    [Fact]
    public async Task Two_friends_write_to_each_other()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        world.Server.Do($"friends {ada.UserId} {ben.UserId}");
        Write(ben, ada, "Hello!");
        Write(ben, ada, "Seven no trump! How did you do that?");
        await ada.Until(() => Unread(ada) == Greetings + 1);
        // Moves the server on by a day, so that the conversation spans two days.
        world.Server.Do("days 1");
        Write(ben, ada, "Are you in for a round tonight? Robin and Otto are here already, we only need a fourth.");
        await ada.Run(5);
        await ada.Click("Inbox");
        await ada.Until(() => ada.Shows($"UNREAD ({Greetings + 1})"));
        await ada.Run(1);
        ada.Snapshot("lobby-inbox-messages");
        await ReadLast(ada);
        await ada.Fill("Write a message", "Of course! Give me five minutes 😀, I am just finishing a solo game.");
        ada.Press("Send");
        // Ben's client is in the lobby, so Ada's answer raises the count in his footer by one.
        await ada.Until(() => Unread(ben) == Greetings + 1);
        // Left unsent on purpose: the snapshot shows a half-written text in the field.
        await ada.Fill("Write a message", "See you at the ta");
        // The emoji is left out of what is shown while the blank before it stays, hence the gap
        // before the comma. Ben sees the same text below.
        Assert.True(ada.Shows("Of course! Give me five minutes , I am just finishing a solo game."));
        ada.Snapshot("lobby-inbox-conversation");

        await ben.Click("Inbox");
        await ben.Until(() => ben.Shows($"UNREAD ({Greetings + 1})"));
        await ReadLast(ben);
        await ben.Until(() => ben.Shows("Of course! Give me five minutes , I am just finishing a solo game."));
        await ben.Fill("Write a message", "I am waiting");
        ben.Press("Send");
        await ada.Until(() => ada.Shows("I am waiting")); // she still looks at the conversation
        // A message that comes in while its conversation is open must not stay unread, so the
        // count returns to the greetings.
        await ada.Until(() => Unread(ada) == Greetings);
    }

    /// <summary>
    /// The numbers add up like this: 5 friends send coins that grow too old in 8 days, then 5 + 120
    /// = 125 friends send new ones, and Ben asks for friendship, so 5 + 125 + 1 = 131 entries are
    /// waiting. A valid gift is worth 100 chips, which makes 12,500 for the 125.
    /// </summary>
    [Fact]
    public async Task Coins_and_friend_requests_are_accepted_one_by_one_or_all_at_once()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        world.Server.Do($"crowd {ada.UserId} 5");
        world.Server.Do($"coins {ada.UserId}");
        world.Server.Do("days 8"); // too late for these
        world.Server.Do($"crowd {ada.UserId} 120");
        world.Server.Do($"coins {ada.UserId}");
        ben.Get<INetworkService>().Send(new AddFriendRequest(ada.UserId));
        await ada.Until(() => Unread(ada) == Greetings + 131);
        long chips = Chips(ada);
        await ada.Click("Inbox");
        await ada.Until(() => ada.Shows("NEWS (131)"));
        // Clears the banners, which could otherwise cover part of the list in the snapshot.
        ada.Get<INotificationService>().ClearNotifications();
        await ada.Run(1);
        ada.Snapshot("lobby-inbox-notifications");

        await ada.Click("Accept"); // the friend request stands first
        await ada.Until(() => ada.Shows("NEWS (130)"));
        await ada.Click("Accept");
        // One gift is taken singly first. The total after accepting all is still measured from the
        // same start, so it includes these 100 chips.
        await ada.Until(() => Chips(ada) == chips + 100);
        await ada.Click("Accept and send to all");
        // The five gifts that are too old bring no chips and remain under OTHERS.
        await ada.Until(() => Chips(ada) == chips + 12_500 && ada.Shows("OTHERS (5)"));
        // With just the old gifts left there is nothing to accept, so the button has to go.
        Assert.False(ada.Offers("Accept and send to all"));
        Assert.Equal(Greetings + 1, Unread(ada)); // there is a gift for the new friendship
    }

    /// <summary>
    /// The second of two quick clicks is ignored as part of a double click, while a longer run of
    /// quick clicks loses just that one: seven pauses of 0.4 make eight clicks and accept seven
    /// gifts. With slow pauses between the pairs each pair counts once, so six clicks accept three.
    /// </summary>
    [Theory]
    [InlineData("0.4", 1)]
    [InlineData("0.6", 2)]
    [InlineData("0.4 0.4 0.4 0.4 0.4 0.4 0.4", 7)] // the second click could be that of a double click, the others can't
    [InlineData("0.45 0.55 0.5 0.4 0.55 0.45 0.5", 7)]
    [InlineData("0.4 0.7 0.4 0.7 0.4", 3)]         // slow double clicks
    public async Task A_double_click_accepts_one_gift_and_an_eager_player_goes_on_with_the_next(string pauses, int accepted)
    {
        await using var world = await World.Open();
        var ada = await world.SignedIn();
        world.Server.Do($"crowd {ada.UserId} 9");
        world.Server.Do($"coins {ada.UserId}");
        await ada.Until(() => Unread(ada) == Greetings + 9);
        await ada.Click("Inbox");
        await ada.Until(() => ada.Shows("NEWS (9)"));
        // A banner over the button would catch the presses, which go to a fixed point.
        ada.Get<INotificationService>().ClearNotifications();
        await ada.Run(1);
        // Taken once and kept: when a row is gone the next one moves up, so the same spot hits the
        // next gift.
        var point = ada.Find<Button>(button => button.Text == "Accept")!.Middle;
        // The added 1 gives the last click a second to take effect, so there is one click more
        // than pauses: "0.4" makes two clicks, of which one is accepted, and 9 - 1 leaves NEWS
        // (8).
        foreach (string pause in $"{pauses} 1".Split(' '))
        {
            ada.Stage.Press(point);
            ada.Stage.Release(point);
            await ada.Run(double.Parse(pause));
        }
        Assert.Equal($"NEWS ({9 - accepted})", ada.Texts.First(text => text.StartsWith("NEWS")));
    }

    /// <summary>
    /// Accepting a gift also sends coins back, and both buttons must mark that in the user model
    /// without a restart.
    /// </summary>
    [Theory]
    [InlineData("Accept")]
    [InlineData("Accept and send to all")]
    public async Task Coins_sent_back_from_the_inbox_are_shown_in_the_friends_list(string button)
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        world.Server.Do($"friends {ada.UserId} {ben.UserId}");
        world.Server.Do($"coins {ada.UserId}");
        await ada.Until(() => Unread(ada) == Greetings + 1);
        await ada.Click("Inbox");
        await ada.Run(1);
        ada.Find<TabBar>()!.Selected = 1;
        await ada.Click(button);
        // Ben is Ada's sole friend here, so index 0 is his entry.
        await ada.Until(() => ada.Get<UserModel>().friends[0].HasSentCoins(), 10);
    }

    /// <summary>
    /// Goes through the kinds of mail that the server can send and checks what the button of each
    /// one does: open a page, ask to invite, or lead to a table. The plain text comes first and
    /// must show none of these buttons.
    /// </summary>
    [Fact]
    public async Task Each_button_in_a_message_of_the_game_works()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await OpenNew("text", picture: false);
        Assert.DoesNotContain(player.All<Button>(), button => button.Text is "GO" or "LIKE" or "INVITE" or "PLAY NOW" or "COLLECT");
        string about = $"{world.Server.HttpBase}about";
        await OpenNew("go", picture: true);
        await player.Click("GO");
        Assert.Equal(about, player.Stage.Browser.Page!.AbsoluteUri);
        await OpenNew("fanpage", picture: false);
        await player.Click("LIKE");
        Assert.Equal(about, player.Stage.Browser.Page!.AbsoluteUri);
        await OpenNew("invite", picture: true);
        await player.Click("INVITE");
        // The popup has to appear and be dismissed before the next mail is opened, or it would
        // stand in the way.
        await player.Until(() => player.Popup != "");
        player.Dismiss();
        await player.Until(() => player.Popup == "");
        await OpenNew("playnow", picture: false);
        await player.Click("PLAY NOW");
        await player.Until(() => player.Scene == QuellinScenes.GameScene);

        // Taken from the model, since the player sits at a table now and Unread looks for the
        // Inbox button in the footer.
        int before = player.Get<UserModel>().numberOfUnreadMessages;
        world.Server.Do($"mail {player.UserId} text");
        await player.Until(() => player.Get<UserModel>().numberOfUnreadMessages > before);
        player.Get<LeaveTableRequestSignal>().Dispatch();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
        // The mail came in at the table, so the footer of the lobby has to start with the new
        // count and not with the one from before the game.
        Assert.Equal(before + 1, Unread(player));

        async Task OpenNew(string kind, bool picture)
        {
            world.Server.Do($"mail {player.UserId} {kind} {(picture ? "picture" : "")}");
            // An open inbox is closed first, so that the next click opens it anew with the mail in
            // its list. On the first call there is no panel yet.
            player.Find<InboxPanel>()?.Close();
            await player.Click("Inbox");
            await player.Click("Read"); // what is new stands first
            await player.Run(1);
        }
    }

    /// <summary>
    /// The notice offers its coins in the lobby, before the inbox is opened. Its message stays in
    /// the inbox afterwards, but must not pay a second time.
    /// </summary>
    [Fact]
    public async Task A_notice_shows_its_button_and_its_coins_are_paid_once()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        long chips = Chips(player);
        world.Server.Do($"mail {player.UserId} gift notice");
        await player.Click("COLLECT");
        await player.Until(() => Chips(player) == chips + 500);
        // Collecting from the notice does not mark the message as read, so it still counts beside
        // the two greetings.
        Assert.Equal(Greetings + 1, Unread(player));
        await player.Click("Inbox");
        await player.Click("Read");
        await player.Run(1);
        Assert.False(player.Offers("COLLECT"));
    }

    /// <summary>
    /// Ada's answer is on the screen before the older messages have been fetched, and these have to
    /// be put above it when they come.
    /// </summary>
    [Fact]
    public async Task A_message_written_while_the_conversation_loads_is_shown_last()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        string[] inOrder = ["Hello!", "Are you there?", "Yes, I am"];
        foreach (string text in inOrder[..2]) Write(ben, ada, text);
        await ada.Until(() => Unread(ada) == Greetings + 1);
        await ada.Click("Inbox");
        // Has to be set before the conversation is opened, because opening it is what makes the
        // call.
        world.Server.Do("http messages_between slow 3000");
        await ReadLast(ada);
        await ada.Fill("Write a message", inOrder[2]);
        ada.Press("Send");
        await ada.Until(() => ada.Shows(inOrder[0]));
        // Compares the shown texts in their order, so a line that is missing, misplaced or shown
        // twice fails.
        Assert.Equal(inOrder, ada.Texts.Where(inOrder.Contains));

        for (int i = 1; i <= 5; i++) // more than there is room for
        {
            Write(ben, ada, $"Answer {i}");
            // Finding the newest answer each time shows that the list follows its end once it is
            // full.
            await ada.Until(() => ada.Shows($"Answer {i}"));
        }
    }

    /// <summary>
    /// Deleting must not cost the player the gift: the trash button first has the effect of
    /// COLLECT, then the message is gone from the count.
    /// </summary>
    [Fact]
    public async Task The_coins_of_a_deleted_message_are_collected()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        long chips = Chips(player);
        await player.Click("Inbox");
        await player.Until(() => player.Shows("Welcome to Quellin!"));
        await player.Run(1);
        // Find takes the first trash button, and the 1,000 chips expected next show that it
        // belongs to the welcome.
        player.TryPress(player.Find<Button>(button => button.Icon == Icon.Trash)!);
        await player.Until(() => player.Shows("You have collected the 1,000 prize.") && Chips(player) == chips + 1000);
        await player.Until(() => Unread(player) == Greetings - 1);
    }

    [Fact]
    public async Task A_friends_message_appears_though_the_conversation_couldnt_be_fetched_before()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        ada.AllowErrors();
        Write(ben, ada, "Hello!");
        await ada.Until(() => Unread(ada) == Greetings + 1);
        await ada.Click("Inbox");
        await ada.Until(() => ada.Shows("Hello!"));
        world.Server.Do("http messages_between fail 500");
        await OpenConversation(ada, "Hello!");
        // Lets the failing call end before Ben writes, so that his message meets a conversation
        // that is already known to have failed.
        await ada.Run(3);
        Write(ben, ada, "Are you there?");
        // Both lines are needed: the new one alone would mean that what the failed call left out
        // is still missing.
        await ada.Until(() => ada.Shows("Hello!") && ada.Shows("Are you there?"));
    }

    /// <summary>
    /// Ben's message overtakes Ada's slow "Hi!" and so ends up above it, while her own three keep
    /// the order in which she wrote them.
    /// </summary>
    [Fact]
    public async Task Own_messages_keep_their_order_when_the_friend_writes_at_the_same_time()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        Write(ben, ada, "Hello!");
        await ada.Until(() => Unread(ada) == Greetings + 1);
        await ada.Click("Inbox");
        await ReadLast(ada);
        await ada.Until(() => ada.Shows("Hello!"));
        world.Server.Do("http send_message slow 500");
        Write(ada, ben, "Hi!"); // the next ones wait for it
        string[] own = ["One", "Two"], inOrder = ["Hello!", "Are you there?", "Hi!", .. own];
        await Send(own[0]);
        Write(ben, ada, inOrder[1]);
        // Waits until Ben's message has reached Ada, so that it falls between her two sends.
        await ada.Until(() => ada.Get<UserModel>().numberOfUnreadMessages > Greetings);
        await Send(own[1]);
        await ada.Until(() =>
        {
            // Runs at every poll and throws at once, so even a short swap or doubling of her own
            // lines fails, while the complete order below may take its time.
            Assert.Equal(own, ada.Texts.Where(own.Contains));
            return ada.Texts.Where(inOrder.Contains).SequenceEqual(inOrder);
        });

        async Task Send(string text)
        {
            await ada.Fill("Write a message", text);
            ada.Press("Send");
        }
    }

    /// <summary>
    /// "Three" failed to be sent but was written before "Four" and "Five" came, so it has to stay
    /// above them. The conversation is the one in Ben's profile, not in the inbox.
    /// </summary>
    [Fact]
    public async Task Messages_that_were_not_sent_keep_their_places()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        ada.AllowErrors();
        ada.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        await ada.Until(() => ada.Shows("Add friend"));
        ada.Find<TabBar>()!.Selected = 1;
        string[] own = ["One", "Two", "Three"], others = ["Four", "Five"];
        foreach (string text in own)
        {
            // The failure is ordered anew for each text that shall fail, as "Two" in between is
            // meant to get through.
            if (text is "One" or "Three") world.Server.Do("http send_message fail 500");
            // A text that wasn't sent remains in the field, so it is emptied before the next one
            // is filled in.
            ada.Find<TextField>()!.Text = "";
            await ada.Fill("Write a message", text);
            ada.Press("Send");
            await ada.Run(1);
        }
        foreach (string text in others)
        {
            Write(ben, ada, text);
            await ada.Until(() => ada.Shows(text));
        }
        Assert.Equal(["Three", "Four", "Five"], ada.Texts.Where(text => own.Contains(text) || others.Contains(text))); // the end of the list
    }

    [Fact]
    public async Task A_blocked_player_sees_that_a_message_was_not_sent()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        // Both write once, so that each of them has a conversation with the other to open in the
        // inbox.
        Write(ben, ada, "Hello Ada");
        await ada.Until(() => Unread(ada) == Greetings + 1);
        Write(ada, ben, "Hello Ben");
        await ben.Until(() => Unread(ben) == Greetings + 1);
        await ada.Click("Inbox");
        await ReadLast(ada);
        await ada.Click("Block");
        Assert.False(ada.Find<TextField>()!.InUse);
        Assert.Equal("The user is blocked.", ada.Find<TextField>()!.Placeholder);

        // Errors are allowed just where the line mentions IsSuccess, as for the refused message.
        // AllowErrors without a filter would be wider than this test needs.
        ben.AllowErrors(line => line.Contains("IsSuccess"));
        await ben.Click("Inbox");
        await ReadLast(ben);
        await ben.Until(() => ben.Shows("Hello Ben"));
        await ben.Fill("Write a message", "Are you there?");
        ben.Press("Send");
        await ben.Until(() => ben.Shows("Not sent"));
        Assert.Equal("Are you there?", ben.Find<TextField>()!.Text); // he can try again
        ben.Find<TextField>()!.Text = "";

        await ada.Click("Unblock");
        // Gives the unblocking time to reach the server, since Ben's next message would be refused
        // before that.
        await ada.Run(2);
        await ben.Fill("Write a message", "Hello again");
        ben.Press("Send");
        await ada.Until(() => ada.Shows("Hello again"));
        Write(ada, ben, "Here I am");
        await ben.Until(() => ben.Shows("Here I am"));
        // The refused message and its "Not sent" keep their place between the others and are not
        // removed by later messages.
        string[] inOrder = ["Hello Ben", "Are you there?", "Not sent", "Hello again", "Here I am"];
        Assert.Equal(inOrder, ben.Texts.Where(inOrder.Contains));
    }

    /// <summary>
    /// With the conversation gone there is no place for "Not sent", so a banner has to tell the
    /// player.
    /// </summary>
    [Fact]
    public async Task A_banner_reports_an_unsent_message_after_its_conversation_was_closed()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        Write(ben, ada, "Hello Ada");
        await ada.Until(() => Unread(ada) == Greetings + 1);
        await ada.Click("Inbox");
        await ReadLast(ada);
        ada.AllowErrors();
        world.Server.Do("http send_message fail 500");
        await ada.Fill("Write a message", "Hello Ben");
        ada.Press("Send");
        // Follows the press without a wait, so that the conversation is closed before the failure
        // comes back.
        ada.Stage.Type(new KeyPress(Key.Escape));
        await ada.Until(() => ada.Shows("Your message could not be sent. Please try again later."));
    }

    /// <summary>
    /// The first restart opens a message by itself. At the second one the offer of videos is still
    /// unread, yet the player has to stay in the lobby.
    /// </summary>
    [Fact]
    public async Task An_unread_message_opens_by_itself_at_the_next_start_only()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.Restart();
        // Ends on either outcome, but the click below succeeds just when the message has opened.
        await player.Until(() => player.ReachesLobby() || player.Offers("COLLECT"));
        await player.Click("COLLECT");
        player.Stage.Type(new KeyPress(Key.Escape)); // straight to the lobby
        await player.Until(() => player.IsInLobby);
        player.Restart();
        await player.EnterLobby();
        // Leaves time for a message that would open late.
        await player.Run(5);
        Assert.True(player.IsInLobby);
    }

    [Fact]
    public async Task The_inbox_works_again_after_an_invalid_answer()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.AllowErrors();
        world.Server.Do("http message_box fail 500");
        await player.Click("Inbox");
        await player.Until(() => player.Shows("Inbox service is currently unavailable. Please try again later."));
        // The panel closes by itself after the error, without a key or a click.
        await player.Until(() => player.IsInLobby);
        // An answer with gaps: a null entry, a message with nothing but a friend_uid, and
        // notifications without data. The null is skipped and the other counts, hence UNREAD (1).
        world.Server.Do("""http message_box says {"message_box":{"messages":{"data":[null,{"friend_uid":3}]},"notifications":{}}}""");
        await player.Click("Inbox");
        await player.Until(() => player.Shows("UNREAD (1)"));
        await player.Click("Read");
        await player.Run(2);
        player.Stage.Type(new KeyPress(Key.Escape));
        // Leaving the message requests the lists again, and this time the server's real answer
        // replaces the made-up one.
        await player.Until(() => player.Shows("Welcome to Quellin!"));
    }

    /// <summary>
    /// The rows are closed faster than they slide away: four presses 0.05 seconds apart are done
    /// before the first slide of 0.3 seconds ends.
    /// </summary>
    [Fact]
    public async Task Quickly_deleted_inbox_rows_are_all_deleted()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do($"crowd {player.UserId} 4");
        world.Server.Do($"coins {player.UserId}");
        await player.Click("Inbox");
        await player.Until(() => player.Shows("NEWS (4)"));
        await player.Run(1);
        // The buttons are collected in a list before the first press, as pressing them changes the
        // tree that All walks through.
        foreach (var close in player.All<Button>().Where(button => button.Icon == Icon.Close).ToList())
        {
            Assert.True(player.TryPress(close));
            await player.Run(0.05); // a row slides for 0.3 seconds
        }
        await player.Until(() => player.Shows("NEWS (0)"));
        // Four deletions at one call a second fit into these six seconds. Closing the inbox
        // earlier would test something else.
        await player.Run(6); // one call a second
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Click("Inbox");
        await player.Until(() => player.Shows($"UNREAD ({Greetings})"));
        player.Find<TabBar>()!.Selected = 1;
        // The inbox was opened anew, so the zero comes from a fresh list and not from rows that
        // are merely hidden.
        await player.Until(() => player.Shows("OTHERS (0)"));
    }

    /// <summary>
    /// The lists are requested, then the message is deleted, and then the slow answer comes, which
    /// can still contain the message.
    /// </summary>
    [Fact]
    public async Task A_deleted_message_does_not_come_back_with_a_list_that_was_requested_before()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await player.Click("Inbox");
        await player.Click("Read");
        await player.Run(2);
        world.Server.Do("http message_box slow 3000");
        player.Stage.Type(new KeyPress(Key.Escape)); // to the lists, which are requested again
        await player.Run(1);
        // The list from before is shown while the new one is on its way, which is what makes
        // deleting possible at this moment.
        Assert.True(player.Shows("Welcome to Quellin!"));
        player.TryPress(player.Find<Button>(button => button.Icon == Icon.Trash)!);
        // Long enough for the slow answer to arrive. Checking sooner would prove nothing.
        await player.Run(5);
        Assert.False(player.Shows("Welcome to Quellin!"));
        Assert.True(player.Shows($"UNREAD ({Greetings - 1})"));
    }

    /// <summary>
    /// The 120 friends are split into dialogs for 49 + 49 + 22. Cancelling the second one must
    /// neither stop the third nor cost any coins, so all 120 gifts of 100 chips are paid.
    /// </summary>
    [Fact]
    public async Task Coins_are_sent_back_in_batches_even_if_a_Facebook_dialog_is_cancelled()
    {
        await using var world = await World.Open();
        var ann = world.Join(hasFacebook: true);
        await ann.EnterLobby();
        // The player starts without a login to Facebook, so the dialogs below first log in and
        // move the game to that account.
        ann.Get<StartLoginSignal>().Dispatch(LoginSettings.Facebook_Switch);
        await ann.Click("Let the game see my friends");
        await ann.Fill("Name", "Ann");
        await ann.Click("Log in");
        await ann.Click("Move");
        await ann.Until(() => ann.Get<UserModel>() is { IsUserLoggedIn: true, user.isFacebookUser: true });
        world.Server.Do($"crowd {ann.UserId} 120 facebook");
        world.Server.Do($"coins {ann.UserId}");
        long chips = Chips(ann);
        await ann.Click("Inbox");
        await ann.Click("Accept and send to all");
        foreach (var (friends, answer) in new[] { (49, "Send"), (49, "Cancel"), (22, "Send") })
        {
            await ann.Until(() => ann.Shows($"To {friends} friends"));
            await ann.Click(answer);
        }
        await ann.Run(4); // the last call goes out
        Assert.Equal(chips + 12_000, Chips(ann));
        // After a restart the friends are loaded again, so the count shows what the server has
        // stored. It is 120, including the 49 of the cancelled dialog.
        ann.Restart();
        await ann.EnterLobby();
        await ann.Until(() => ann.Get<UserModel>().friends.Count(friend => friend.HasSentCoins()) == 120);
    }

    [Fact]
    public async Task A_player_writes_from_a_profile()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        Write(ben, ada, "Are you in for a round tonight?");
        ada.Get<UserProfileRequestSignal>().Dispatch(ben.UserId);
        await ada.Until(() => ada.Shows("Add friend"));
        // The second tab of a profile holds the conversation with its owner.
        ada.Find<TabBar>()!.Selected = 1;
        await ada.Until(() => ada.Shows("Are you in for a round tonight?"));
        await ada.Fill("Write a message", "Of course! Give me five minutes, I am just finishing a solo game.");
        ada.Press("Send");
        await ada.Fill("Write a message", "See you at the ta");
        ada.Snapshot("lobby-profile-messages");
        await ben.Until(() => Unread(ben) == Greetings + 1);
    }

    /// <summary>
    /// The profile lies over the inbox, and a message sent from it has to appear in the
    /// conversation below without opening that again.
    /// </summary>
    [Fact]
    public async Task A_message_written_in_a_profile_appears_in_the_open_conversation()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        Write(ben, ada, "Hello Ada");
        await ada.Until(() => Unread(ada) == Greetings + 1);
        await ada.Click("Inbox");
        await OpenConversation(ada, "Hello Ada");
        // Pressing is part of the condition, so it is tried again until the picture can be
        // pressed.
        await ada.Until(() => ada.TryPress(ada.All<ProfilePicture>().Last().Parent!));
        await ada.Until(() => ada.Shows("Add friend"));
        var profile = ada.Find<ProfilePanel>()!;
        // Searched within the profile, because the inbox below has a tab bar of its own.
        profile.Find<TabBar>()!.Selected = 1;
        await ada.Fill("Write a message", "Hello Ben");
        ada.Press("Send");
        await ben.Until(() => Unread(ben) == Greetings + 1);
        profile.Close();
        await ada.Run(1);
        // Both lines once and in order: a message added by the sending as well as by an update
        // would show up twice.
        Assert.Equal(["Hello Ada", "Hello Ben"], ada.Texts.Where(text => text.StartsWith("Hello", StringComparison.Ordinal)));
    }

    [Fact]
    public async Task An_inbox_that_is_being_fetched_doesnt_say_that_it_is_empty()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do("http message_box slow 3000");
        await player.Click("Inbox");
        // Shorter than the delay of the answer, so the check below sees the inbox while it is
        // still waiting.
        await player.Run(2);
        Assert.DoesNotContain(player.Texts, text => text.StartsWith("No new", StringComparison.Ordinal) || text.Contains("(0)"));
        await player.Until(() => player.Shows($"UNREAD ({Greetings})"));
    }

    [Fact]
    public async Task A_long_name_leaves_room_for_what_is_accepted()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        string text = $"{new string('W', 30)} wants to be your friend.";
        string request = $$"""{"type":"FRIENDREQ","notification":"{{text}}"}""";
        // The blanks between the closing braces matter: two of them side by side would be read as
        // the end of an inserted value in a string that starts with two dollar signs.
        world.Server.Do($$"""http message_box says {"message_box":{"messages":{"data":[]},"notifications":{"data":[{{request}}] } } }""");
        await player.Click("Inbox");
        await player.Until(() => player.Shows(text));
        await player.Run(1);
        player.Snapshot("lobby-inbox-long-name");
        var label = player.Find<Label>(label => label.Plain == text)!;
        // Measured in the label's own style, so a smaller font for a long name is fine, but a text
        // wider than its label is not.
        Assert.True(Look.Text.Width(text, label.Style) <= label.Size.X);
    }

    /// <summary>
    /// Ben's game is running, so Ada can just watch it. PLAY NOW has to take her from there to a
    /// table where she has a seat herself.
    /// </summary>
    [Fact]
    public async Task A_watcher_can_join_another_table_from_the_inbox()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        world.Server.Do($"friends {ada.UserId} {ben.UserId}");
        await ben.EnterTable();
        await ben.Until(() => ben.Get<GameModel>().isGameInProgress);
        ada.Get<JoinFriendRequestSignal>().Dispatch($"{ben.UserId}");
        var game = ada.Get<GameModel>();
        await ada.Until(() => ada.Scene == QuellinScenes.GameScene && game.isGameInProgress && game.IsUserSpectator());
        world.Server.Do($"mail {ada.UserId} playnow");
        ada.Get<OpenInboxSignal>().Dispatch();
        // The inbox opens at the notifications, so the tab with the messages has to be selected
        // next.
        await ada.Until(() => ada.Shows("No new notifications."));
        ada.Find<InboxPanel>()!.Find<TabBar>()!.Selected = 0;
        await ada.Click("Read");
        await ada.Click("PLAY NOW");
        await ada.Until(() => !game.IsUserSpectator());
        // Ben's game was in progress, so a game that hasn't begun means that she sits at another
        // table.
        Assert.False(game.isGameInProgress);
        await ada.Until(() => ada.Shows("Waiting for players...") && ada.Find<InboxPanel>() == null);
    }

    /// <summary>
    /// Reads the number on the Inbox button of the footer. A text that is no number, such as an
    /// empty one, counts as 0. Needs a screen with that button and fails on any other.
    /// </summary>
    static int Unread(Client player) =>
        int.TryParse(player.Find<FooterButton>(button => button.Name == "Inbox")!.News, out int count) ? count : 0;

    /// <summary>
    /// Opens the message at the end of the lists. The button is searched again at each try, because
    /// rows may still load or move, and the wait ends with the first press that succeeds.
    /// </summary>
    static Task ReadLast(Client player) =>
        player.Until(() => player.All<Button>().LastOrDefault(button => button.Text == "Read") is { } last && player.TryPress(last));

    /// <summary>
    /// Finds the label with exactly this text and presses the Read button in the same row, so the
    /// place in the list doesn't matter.
    /// </summary>
    static Task OpenConversation(Client player, string firstLine) => player.Until(() =>
        player.All<Label>().FirstOrDefault(label => label.Plain == firstLine)?.Parent is { } row
        && player.TryPress(row.Children.OfType<Button>().First(button => button.Text == "Read")));

    /// <summary>
    /// Sends through the service, not the text field, and doesn't wait, so a test has to wait until
    /// the message shows up at the receiver.
    /// </summary>
    static void Write(Client from, Client to, string text) => from.Get<InboxService>().SendMessage(to.UserId, text);

    static long Chips(Client player) => player.Get<UserModel>().user.chips;
}
