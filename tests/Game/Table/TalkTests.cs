/*
 * Plays out table talk from both ends: one client types, picks a phrase or sends an emoji, and the
 * test checks what that client and the others show. Most tests open a World, which holds a server
 * and signed-in clients, seat two players through Seat, then call OpenPanel before they touch the
 * chat. Two tests tell a ToldTable the responses directly instead. World.Server.Do injects what a
 * player cannot cause, such as a ban, a cut connection or a message from another seat. Progress is
 * awaited with Until, while Run lets a fixed time pass before checks that something is absent.
 */
using Quellin.Controls;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game.Tests;

public class TalkTests
{
    [Fact]
    public async Task Chat_messages_are_shown_at_the_seat_and_in_the_history()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        await OpenPanel(anna);
        // The tag and the placeholder must come out as typed: the expected line below repeats them
        // unchanged, so a message is neither read as markup nor used as a format string.
        await anna.Fill("Say something", "<size=90>Hello {0}");
        anna.Stage.Type(new KeyPress(Key.Enter));
        await OpenPanel(ben);
        await ben.Click("Nice Hand");
        // Anna signs in first in Seat and is therefore Guest1001, and Ben is Guest1002.
        string[] lines = ["Guest1001: <size=90>Hello {0}", "Guest1002: Nice Hand"];
        foreach (var player in (Client[])[anna, ben]) await player.Until(() => lines.All(player.Shows));
        anna.Snapshot("table-chat");

        anna.Stage.Type(new KeyPress(Key.Escape)); // leaves the field
        anna.Stage.Type(new KeyPress(Key.Escape));
        // The history must be gone before Ben goes on, so that his three messages arrive while the
        // panel is closed. Reopening it has to show exactly those three, none lost and none
        // doubled.
        await anna.Until(() => !anna.Shows(lines[0]));
        for (int i = 0; i < 3; i++) await ben.Click("Haha");
        await OpenPanel(anna);
        Assert.Equal(3, anna.Texts.Count(text => text == "Guest1002: Haha"));
    }

    [Fact]
    public async Task Emoji_can_be_sent_when_their_set_is_unlocked()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        // Puts a bubble at seat 1 without a player acting. The third element is the seat and the
        // fourth the text, as in the loop over four seats further down.
        world.Server.Do($"send {anna.UserId} [28,0,1,\"Haha\"]");
        await OpenPanel(anna);
        anna.Find<TabBar>()!.Selected = 1;
        await anna.Click("Smiles");
        await anna.Click("FREE");
        await anna.Run(1);
        anna.Snapshot("table-emoji");
        await anna.Click("Cats");
        await anna.Run(1);
        // The set is still locked, so its emoji cannot be pressed. Pressing "40" unlocks it, and
        // the same emoji can then be sent.
        Assert.False(anna.TryPress("Loving"));
        await anna.Click("40");
        await anna.Click("Loving");
        // Sending an emoji closes the panel, unlike a quick phrase, after which the history stays
        // open.
        await anna.Until(() => anna.Find<SocialPanel>() == null);
        await ben.Until(() => ben.Find<ChatBubble>(bubble => bubble.Children.Count > 0) != null);
        await anna.Run(0.5);
        anna.Snapshot("table-bubbles");

        // Lends set 2 for 20 seconds. The client learns of it through the request that follows,
        // hence the wait until the remaining time lies above 0 and at most at 20.
        world.Server.Do($"lend {anna.UserId} 2 20");
        anna.Get<INetworkService>().Send(new GetCashItemsInfoRequest());
        await anna.Until(() => anna.Get<IEmojiService>().GetEmojiSet(2)!.RemainingSeconds is > 0 and <= 20);
        await OpenPanel(anna);
        Assert.True(anna.Offers("Loving"));
        // The emoji has to lock itself again while the panel is open; 21 seconds cover the loan of
        // 20 and a little more.
        await anna.Until(() => !anna.Offers("Loving"), seconds: 21);
    }

    [Fact]
    public async Task An_open_emoji_tab_shows_a_set_that_has_just_arrived()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, _) = await Seat(world);
        await OpenPanel(anna);
        anna.Find<TabBar>()!.Selected = 1;
        await anna.Click("Cats");
        // Makes sure that the tab has drawn the locked state first. The loan then arrives with no
        // further click, so "Loving" can appear only if the open tab refreshes itself.
        await anna.Until(() => anna.Offers("40"));
        world.Server.Do($"lend {anna.UserId} 2 3600");
        anna.Get<INetworkService>().Send(new GetCashItemsInfoRequest());
        await anna.Until(() => anna.Offers("Loving"), 5);
    }

    [Theory]
    [InlineData(1024, 768), InlineData(1280, 720), InlineData(1680, 720)]
    public async Task Long_speech_bubbles_cover_neither_each_other_nor_a_bid(int width, int height)
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, _) = await Seat(world);
        anna.Resize(width, height);
        // Three seat bubbles must be there before the messages are sent, otherwise there would be
        // little for the speech bubbles to cover.
        await anna.Until(() => anna.All<SeatBubble>().Count() >= 3);
        for (int seat = 0; seat < 4; seat++)
            world.Server.Do($"send {anna.UserId} [28,0,{seat},\"That was my very last trump, I promise you all, my friends!\"]");
        // A scale of 1 marks a bubble that has finished growing. Measuring earlier would give
        // areas that are too small and hide an overlap.
        await anna.Until(() => anna.All<ChatBubble>().Count(bubble => bubble.Scale.X == 1) == 4);
        SKRect[] bubbles = [.. anna.All<ChatBubble>().Where(bubble => bubble.Scale.X == 1).Select(AreaOf), .. anna.All<SeatBubble>().Select(AreaOf)];
        // Compares a bubble with those after it, so a pair is tested once: 4 speech and 3 seat
        // bubbles give 7 areas and 21 pairs. Edges that merely touch do not count as an overlap.
        for (int i = 0; i < bubbles.Length; i++) Assert.DoesNotContain(bubbles[(i + 1)..], bubbles[i].IntersectsWith);
    }

    [Fact]
    public void A_long_message_of_a_watcher_covers_no_player()
    {
        using var table = new ToldTable();
        table.Tell(new UserJoinedTableResponse { User = ToldTable.Person(9), position = QuellinConstants.SpectatorPosition });
        // Ten times 12 characters make a message of 120 characters, long enough to give a wide or
        // tall bubble.
        table.Tell(new ChatResponse { position = 9, message = string.Concat(Enumerable.Repeat("My friends, ", 10)) });
        table.Run(1);
        var bubble = AreaOf(table.All<ChatBubble>().Single(bubble => bubble.Scale.X > 0));
        Assert.DoesNotContain(table.All<SeatPicture>().Select(AreaOf), bubble.IntersectsWith);
    }

    [Fact]
    public async Task A_muted_chat_shows_no_messages()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        await OpenPanel(anna);
        await Switch();
        await anna.Until(() => anna.Texts.Any(text => text.StartsWith("Your chat is muted.")));
        await OpenPanel(ben);
        await ben.Click("Hello");
        // Ben seeing his own message shows that it went through the server, so the silence at
        // Anna's table is checked after the message was delivered.
        await ben.Until(() => ben.Shows("Guest1002: Hello"));
        Assert.False(IsSpeaking(anna));
        await Switch();
        // Muting hides messages but does not drop them: the one sent meanwhile turns up in the
        // history once the chat is on again.
        await anna.Until(() => anna.Shows("Guest1002: Hello"));

        // Repeats until a press succeeds and stops there, so that one call toggles the chat once.
        Task Switch() => anna.Until(() => anna.TryPress(anna.Find<Button>(button => button.Name == "Chat on or off")!));
    }

    [Fact]
    public async Task A_banned_player_cannot_write()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (_, ben) = await Seat(world);
        await OpenPanel(ben);
        world.Server.Do($"ban {ben.UserId} voice 2");
        await ben.Until(() => ben.Find<TextField>()!.Text == "Chat Ban: 2 hours");
        Assert.False(ben.Offers("Hello"));
        // A ban of 0 hours lifts the earlier one, and the phrases must come back without reopening
        // the panel.
        world.Server.Do($"ban {ben.UserId} voice 0");
        await ben.Until(() => ben.Offers("Hello"));
    }

    [Fact]
    public async Task A_message_that_was_not_sent_returns_to_the_field()
    {
        const string second = "Well played! Without your ace of spades we would have lost the last three tricks, and the game.";
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        await OpenPanel(anna);
        for (int i = 0; i < 6; i++) await anna.Click("Haha"); // one too many in ten seconds
        await anna.Until(() => anna.Shows(QuellinConstants.NotSentText));
        // A rejected quick phrase is not put into the field; a typed message is, as the next step
        // shows.
        Assert.Equal("", Field());
        await Write("I had only one trump left.");
        await anna.Until(() => Field() == "I had only one trump left.", 2);
        // Lets the ten seconds of the message limit pass, so that later failures come from the
        // connection alone.
        await anna.Run(10);

        foreach (var player in (Client[])[anna, ben]) player.AllowErrors(); // the lost connection logs errors
        // With sending disabled, both messages wait in the client. When the connection is cut they
        // must return together, in the order written and joined by a space.
        anna.Get<INetworkService>().serverSendEnable = false;
        anna.Stage.Type(new KeyPress(Key.Enter));
        await Write(second);
        world.Server.Do("cut 3");
        await anna.Until(() => Field() == $"I had only one trump left. {second}");
        anna.Stage.Type(new KeyPress(Key.Enter)); // there is no connection yet
        await anna.Run(5);
        Assert.Equal($"I had only one trump left. {second}", Field());
        Assert.True(anna.Shows(QuellinConstants.NotSentText));
        // The unsent text has to survive closing and reopening the panel.
        anna.Find<SocialPanel>()!.Close();
        await anna.Run(1);
        await OpenPanel(anna);
        Assert.Equal($"I had only one trump left. {second}", Field());

        // The two texts and the space make 26 + 1 + 95 = 122 characters. The message is split
        // between words: 116 characters up to "and the" go out, and "game." stays in the field.
        anna.TryPress(anna.Find<Button>(button => button.Name == "Send")!); // together they are too long for one message
        await ben.Until(() => ben.Get<GameModel>().chatItemList.Exists(item => item.FormattedString().EndsWith("three tricks, and the")));
        Assert.Equal("game.", Field());

        // Trailing spaces are cut off, because the comparisons concern the words and not where the
        // cursor would continue.
        string Field() => anna.Find<TextField>()!.Text.TrimEnd();

        async Task Write(string text)
        {
            await anna.Fill("Say something", text);
            anna.Stage.Type(new KeyPress(Key.Enter));
            await anna.Run(0.1);
        }
    }

    [Fact]
    public async Task A_message_that_returned_to_the_field_is_not_sent_later()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        foreach (var player in (Client[])[anna, ben]) player.AllowErrors(); // the lost connection logs errors
        await anna.Until(() => anna.Get<GameModel>().isGameInProgress);
        await OpenPanel(anna);
        var network = anna.Get<INetworkService>();
        world.Server.Do("delay 500");
        world.Server.Do("cut 0");
        // The message must be written in the short phase when the connection is back but sending
        // is not yet enabled. It is then queued, and the second cut hands it back to the field.
        await anna.Until(() => network is { IsConnected: true, serverSendEnable: false });
        await anna.Fill("Say something", "Well played!");
        anna.Stage.Type(new KeyPress(Key.Enter));
        world.Server.Do("cut 0");
        await anna.Until(() => anna.Find<TextField>()!.Text.Trim() == "Well played!");
        await anna.Until(() => network is { IsConnected: true, serverSendEnable: true });
        // Waits beyond the moment when sending is enabled again. A copy left in the queue would go
        // out now and appear in Anna's own chat list.
        await anna.Run(5);
        Assert.Empty(anna.Get<GameModel>().chatItemList);
    }

    [Fact]
    public async Task Speech_bubbles_can_be_switched_off()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = await Seat(world);
        await OpenPanel(ben);
        await ben.Click("Hello");
        await anna.Until(() => IsSpeaking(anna));
        await OpenPanel(anna);
        anna.Find<TabBar>()!.Selected = 2;
        await anna.Click("Players' speech bubbles");
        // Switching the option off also removes a bubble that is already on show, not just later
        // ones.
        await anna.Until(() => !IsSpeaking(anna));
        await ben.Click("Haha");
        await ben.Until(() => ben.Shows("Guest1002: Haha"));
        Assert.False(IsSpeaking(anna));
    }

    [Fact]
    public async Task Watchers_can_chat_and_messages_of_blocked_players_are_hidden()
    {
        await using var world = await World.Open(options => options with { Speed = 0.2 });
        var (anna, ben) = await Seat(world);
        var carla = await world.SignedIn();
        // Carla follows Anna to her table by way of a friend request, so the two must be friends
        // first.
        world.Server.Do($"friends {anna.UserId} {carla.UserId}");
        carla.Get<JoinFriendRequestSignal>().Dispatch($"{anna.UserId}");
        await carla.Until(() => carla.Scene == QuellinScenes.GameScene && carla.Get<GameModel>().IsUserSpectator());
        await OpenPanel(carla);
        await carla.Click("Good Job");
        // The list pattern demands exactly one message and that it carries the watchers' position
        // rather than a seat.
        await anna.Until(() => anna.Get<GameModel>().chatItemList is [{ position: QuellinConstants.SpectatorPosition }]);
        carla.Get<SendGiftRequestSignal>().Dispatch(5, (short)anna.Get<GameModel>().MyPosition);
        await anna.Run(1.5);
        // The gift has arrived when its image is loaded and it no longer moves.
        await anna.Until(() => anna.Find<GiftObject>(gift => gift is { Image: not null, Moving: false }) != null);

        ben.Get<INetworkService>().Send(new BlockUserRequest(anna.UserId, action: 1));
        await OpenPanel(anna);
        await anna.Click("Hello");
        await carla.Until(() => carla.Shows("Guest1001: Hello"));
        // The one message left is Carla's "Good Job"; Anna's "Hello" reached Carla but is kept out
        // of Ben's list.
        Assert.Single(ben.Get<GameModel>().chatItemList);
    }

    [Fact]
    public void The_chat_history_is_cleared_at_the_next_table()
    {
        using var table = new ToldTable();
        // The panel is opened first so that the history has labels, which makes the check after
        // the change of table meaningful.
        table.All<GameScreen>().Single().Panels.Children.OfType<SocialPanel>().Single().Open();
        table.Tell(new ChatResponse { position = 1, message = "Hello" });
        Assert.Contains(table.All<Label>(), label => label.Text == "Guest1: Hello");
        table.Tell(new JoinTableResponse { tableID = 2, roomID = 1, Players = [null, ToldTable.Person(1001)] });
        Assert.DoesNotContain(table.All<Label>(), label => label.Text == "Guest1: Hello");
        Assert.Equal("", $"{table.Model.chatLogs}"); // a report about somebody here contains it
    }

    [Fact]
    public async Task There_is_no_chat_in_the_treasure_hunt()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, ben) = (await world.SignedIn(), await world.SignedIn());
        foreach (var player in (Client[])[anna, ben]) await player.EnterMap();
        foreach (var player in (Client[])[anna, ben]) await player.Click("5,000");
        await anna.Until(() => anna.Get<GameModel>().isGameInProgress && ben.Get<GameModel>().isGameInProgress);
        await OpenPanel(anna);
        Assert.True(anna.Shows("You cannot chat in\nTreasure Hunt table"));
        Assert.False(anna.Offers("Hello"));
        anna.Snapshot("table-chat-hunt");
        anna.Stage.Type(new KeyPress(Key.Escape));
        // Gifts still work where chat is refused, so the ban on talking must not block them.
        anna.Get<SendGiftRequestSignal>().Dispatch(5, (short)ben.Get<GameModel>().MyPosition);
        await ben.Run(2);
        await ben.Until(() => ben.Find<GiftObject>(gift => gift is { Image: not null, Moving: false }) != null);
    }

    [Fact]
    public async Task A_quick_message_can_be_changed_and_an_empty_one_is_not_sent()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (anna, _) = await Seat(world);
        await OpenPanel(anna);
        await Change(anna, "Nice Nil", "Well done");
        await Change(anna, "Haha", "");
        await anna.Run(1);
        // Editing a phrase with a long press must not send it as well.
        Assert.Empty(anna.Get<GameModel>().chatItemList);
        // The changed phrases have to outlast a restart of the client.
        anna.Restart();
        await anna.EnterLobby();
        await anna.EnterTable();
        await OpenPanel(anna);
        // The phrase that was emptied is still a button that can be pressed. The single entry in
        // the chat list at the end shows that it sent nothing.
        Assert.True(anna.TryPress(anna.All<Button>().First(button => button is { Text: "", Kind: Kind.Ghost })));
        await anna.Click("Well done");
        await anna.Until(() => anna.Shows("Guest1001: Well done"));
        Assert.Single(anna.Get<GameModel>().chatItemList);
    }

    /// <summary>
    /// Maps two opposite corners into view coordinates, so that nodes with different parents and
    /// scales can be compared. Two corners describe the area only while the node is not rotated.
    /// </summary>
    static SKRect AreaOf(Node node)
    {
        var (start, end) = (node.IntoView(default), node.IntoView(new(node.Size.X, node.Size.Y)));
        return new(start.X, start.Y, end.X, end.Y);
    }

    /// <summary>
    /// A bubble node may exist at scale 0 without being visible, so finding one is not enough.
    /// </summary>
    static bool IsSpeaking(Client player) => player.All<ChatBubble>().Any(bubble => bubble.Scale.X > 0);

    static async Task Change(Client player, string phrase, string words)
    {
        var button = player.Find<Button>(button => button.Text == phrase)!;
        // Holding the button for 0.7 seconds opens the phrase for editing, where a short press
        // would send it. The old words are selected and deleted first, so empty words leave an
        // empty phrase.
        player.Stage.Press(button.Middle);
        await player.Run(0.7);
        player.Stage.Release(button.Middle);
        player.Stage.Type(new KeyPress(Key.A) { Control = true });
        player.Stage.Type(new KeyPress(Key.Backspace));
        player.Stage.Type(words);
        player.Stage.Type(new KeyPress(Key.Enter));
        await player.Run(0.2);
    }

    /// <summary>
    /// Retries until the chat button exists and accepts a press, then gives the panel a second to
    /// settle, since callers look for its contents at once.
    /// </summary>
    static async Task OpenPanel(Client player)
    {
        await player.Until(() => player.Find<Button>(button => button.Icon == Icon.Chat) is { } button && player.TryPress(button));
        player.Stage.Move(default); // away from all hints
        await player.Run(1);
    }

    /// <summary>
    /// Signs in one after the other, because the tests rely on the names that follow from this
    /// order.
    /// </summary>
    static async Task<(Client, Client)> Seat(World world)
    {
        var anna = await world.SignedIn();
        var ben = await world.SignedIn();
        await world.SeatTogether(anna, ben);
        await anna.Run(2);
        return (anna, ben);
    }
}
