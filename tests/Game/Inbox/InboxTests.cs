using Quellin.Controls;

namespace Quellin.Game.Tests;

public class InboxTests
{
    [Fact]
    public async Task The_welcome_is_collected_once()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        long chips = Chips(player);
        Assert.Equal("1", Badge(player));
        await player.Click("Inbox");
        await player.Until(() => player.Shows("UNREAD (1)"));
        await player.Click("Read");
        await player.Click("COLLECT");
        await player.Until(() => player.Shows("You have collected the 1,000 prize.") && Chips(player) == chips + 1000);
        await player.Run(2);
        player.Snapshot("lobby-inbox-picture");

        player.Stage.Type(new KeyPress(Key.Escape)); // to the lists
        await player.Until(() => player.Shows("READ (1)"));
        await player.Click("Read");
        await player.Run(2);
        Assert.False(player.Shows("COLLECT"));
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Until(() => player.Shows("READ (1)"));
        player.Stage.Type(new KeyPress(Key.Escape)); // to the lobby
        await player.Until(() => player.Offers("Inbox") && Badge(player) == "");
    }

    [Fact]
    public async Task Two_friends_write_to_each_other()
    {
        await using var world = await World.Open();
        Client ada = await world.SignedIn(), ben = await world.SignedIn();
        world.Server.Do($"friends {ada.UserId} {ben.UserId}");
        Write(ben, ada, "Hello!");
        Write(ben, ada, "Seven no trump! How did you do that?");
        await ada.Until(() => Badge(ada) == "2");
        world.Server.Do("days 1");
        Write(ben, ada, "Are you in for a round tonight? Robin and Otto are here already, we only need a fourth.");
        await ada.Run(5);
        await ada.Click("Inbox");
        await ada.Until(() => ada.Shows("UNREAD (2)"));
        await ada.Run(1);
        ada.Snapshot("lobby-inbox-messages");
        await ReadLast(ada);
        await ada.Fill("Write a message", "Of course! Give me five minutes 😀, I am just finishing a solo game.");
        ada.Press("Send");
        await ada.Until(() => Badge(ben) == "2");
        await ada.Fill("Write a message", "See you at the ta");
        Assert.True(ada.Shows("Of course! Give me five minutes , I am just finishing a solo game."));
        ada.Snapshot("lobby-inbox-conversation");

        await ben.Click("Inbox");
        await ben.Until(() => ben.Shows("UNREAD (2)"));
        await ReadLast(ben);
        await ben.Until(() => ben.Shows("Of course! Give me five minutes , I am just finishing a solo game."));
    }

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
        await ada.Until(() => Badge(ada) == "132");
        long chips = Chips(ada);
        await ada.Click("Inbox");
        await ada.Until(() => ada.Shows("NEWS (131)"));
        await ada.Run(1);
        ada.Snapshot("lobby-inbox-notifications");

        await ada.Click("Accept"); // the friend request stands first
        await ada.Until(() => ada.Shows("NEWS (130)"));
        ada.Press("Accept");
        await ada.Until(() => Chips(ada) == chips + 100);
        await ada.Click("Accept and send to all");
        await ada.Until(() => Chips(ada) == chips + 12_500 && ada.Shows("OTHERS (5)"));
        Assert.False(ada.Offers("Accept and send to all"));
        Assert.Equal("2", Badge(ada)); // the welcome, and a gift for the new friendship
    }

    static string Badge(Client player) => player.Find<FooterButton>(button => button.Name == "Inbox")!.News;

    static Task ReadLast(Client player) => player.Until(() => player.TryPress(player.All<Button>().Last(button => button.Text == "Read")));

    static void Write(Client from, Client to, string text) => from.Get<InboxService>().SendMessage(to.UserId, text);

    static long Chips(Client player) => player.Get<UserModel>().user.chips;
}
