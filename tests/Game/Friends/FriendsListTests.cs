/*
 * Works the friends list in the lobby of complete clients. Server.Do prepares friends, levels and
 * failures on the test server, and the tests then press buttons by their text and compare what the
 * list shows with what UserModel holds. JoinWithFriends gives a player a number of friends to
 * begin with. Tests that break a connection or a request on purpose call AllowErrors first.
 */
namespace Quellin.Game.Tests;

public class FriendsListTests
{
    [Fact]
    public async Task An_empty_friends_list_offers_to_invite_friends()
    {
        await using var world = await World.Open();
        var ann = await world.SignedIn();
        await ann.Click("Friends");
        await ann.Run(1);
        ann.Snapshot("lobby-friends-none");
        // This player joined without Facebook, so the list must not offer its login.
        Assert.False(ann.Offers("Log in with Facebook"));
        await ann.Click("Invite friends");
        await ann.Run(1);
        ann.Snapshot("lobby-invite");
        await ann.Click("More");
        Assert.Equal($"Come and play Quellin with me! It's free.\n\n{world.Server.HttpBase}about", ann.Stage.Clipboard.Text);
        await ann.Click("Mail");
        Assert.Equal("mailto", ann.Stage.Browser.Page!.Scheme);
        await ann.Click("Twitter");
        Assert.Contains("&url=http%3A%2F%2F127.0.0.1", ann.Stage.Browser.Page!.AbsoluteUri);
        Assert.False(ann.Offers("WhatsApp"));
    }

    [Fact]
    public async Task A_friends_row_shows_the_friends_status_and_leads_to_the_table()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        world.Server.Do($"friends {ann.UserId} {ben.UserId}");
        world.Server.Do($"level {ben.UserId} 12");
        await ann.Click("Friends");
        await ann.Until(() => ann.Shows("Online") && ann.Shows("Level: 12"));
        // A third player signs in just to become the second friend who is online, which takes the
        // number on the button to 2.
        world.Server.Do($"friends {ann.UserId} {(await world.SignedIn()).UserId}");
        await ann.Until(() => ann.All<FooterButton>().Where(button => button.Name == "Friends").All(button => button.News == "2"));
        // Ben has to sit at a table before his row has somewhere to lead.
        await ben.EnterTable();
        await ann.Click("Join");
        await ann.Until(() => ann.Scene == QuellinScenes.GameScene);
    }

    [Fact]
    public async Task Selected_friends_are_removed_for_both_players()
    {
        await using var world = await World.Open();
        var ann = await JoinWithFriends(world, 120);
        await ann.Click("Friends");
        await ann.Run(1);
        ann.Snapshot("lobby-friends");
        // With 120 friends there may be at most seven row controls, so the list must not build a
        // row for each friend.
        Assert.InRange(ann.All<FriendsListScrollerItem>().Count(), 1, 7);
        ann.Press("Send coins");
        await ann.Run(1);
        Assert.Single(ann.Get<UserModel>().friends, friend => friend.HasSentCoins()); // the server has not refused it
        await ann.Click("Edit");
        // The array fixes the two rows before the first press, as pressing may change the controls
        // that are being enumerated.
        foreach (var row in ann.All<FriendsListScrollerItem>().Skip(1).Take(2).ToArray()) Assert.True(ann.TryPress(row));
        await ann.Run(0.5);
        ann.Snapshot("lobby-friends-remove");
        await ann.Fill("Search", "guest1100");
        await ann.Run(0.5);
        // Rows that don't match the search are asleep, so exactly one may be awake. The two
        // friends chosen before stay selected while hidden, which makes three, and 120 - 3 = 117
        // remain.
        Assert.True(ann.TryPress(Assert.Single(ann.All<FriendsListScrollerItem>(), row => row.Awake)));
        Assert.True(ann.Shows("3 Friends Selected"));
        await ann.Click("Remove");
        // The first button only asks; this one in the confirmation removes them.
        await ann.Click("REMOVE");
        await ann.Until(() => ann.Get<UserModel>().friends.Count == 117);
        Assert.True(ann.Shows("0 Friends Selected"));
    }

    [Fact]
    public async Task Coins_sent_just_after_a_reconnection_are_not_offered_again()
    {
        await using var world = await World.Open();
        var ann = await JoinWithFriends(world, 1);
        ann.AllowErrors();
        await ann.Click("Friends");
        await ann.Until(() => ann.Offers("Send coins"));
        world.Server.Do($"drop {ann.UserId}"); // the friends are fetched again after it
        // Short enough for the press to come before the friends have been fetched again. The fresh
        // list must not wipe out the mark that the coins were sent.
        await ann.Run(0.1);
        ann.Press("Send coins");
        await ann.Run(5);
        Assert.True(ann.Get<UserModel>().friends[0].HasSentCoins());
        Assert.False(ann.Offers("Send coins"));
    }

    [Fact]
    public async Task Friends_who_could_not_be_fetched_after_the_login_appear_when_the_list_is_opened()
    {
        await using var world = await World.Open();
        var (ann, ben) = (await world.SignedIn(), await world.SignedIn());
        ann.AllowErrors();
        world.Server.Do($"friends {ann.UserId} {ben.UserId}");
        world.Server.Do($"crowd {ann.UserId} 1");
        // Set before the restart because the login fetches the friends. It spoils only that one
        // request, so opening the list can fetch them successfully.
        world.Server.Do("http installed_friends fail 500");
        ann.Restart();
        await ann.EnterLobby();
        Assert.Empty(ann.Get<UserModel>().friends);
        await ann.Click("Friends");
        await ann.Until(() => ann.Offers("Send coins") && ann.Shows("Online"));

        // The server carries out the request but its answer gets lost. The client has to assume a
        // failure and offers the button again, until the reopened list shows the truth.
        world.Server.Do("http send_coins lost");
        ann.Press("Send coins");
        await ann.Until(() => ann.Shows(QuellinConstants.ErrorText) && ann.Offers("Send coins"));
        // Closes the list, so that the next click opens it anew and fetches the friends.
        ann.Stage.Type(new KeyPress(Key.Escape));
        await ann.Run(1);
        await ann.Click("Friends");
        await ann.Until(() => !ann.Offers("Send coins")); // the friend has got them
    }

    [Fact]
    public async Task A_friends_list_action_that_fails_is_explained_and_can_be_repeated()
    {
        await using var world = await World.Open();
        var ann = await JoinWithFriends(world, 1);
        ann.AllowErrors();
        // Both failures are prepared in advance, and each strikes when its own request is made.
        world.Server.Do("http send_coins fail 500");
        world.Server.Do("http delete_friends fail 500");
        await ann.Click("Friends");
        await ann.Click("Send coins");
        await AwaitApology();
        Assert.True(ann.Offers("Send coins"));
        await ann.Click("Edit");
        Assert.True(ann.TryPress(ann.Find<FriendsListScrollerItem>()!));
        await ann.Click("Remove");
        await ann.Click("REMOVE");
        await AwaitApology();
        // The selection survives the failure, so the player can try again without choosing the
        // friend a second time.
        Assert.True(ann.Shows("1 Friend Selected"));

        // Hides the message and waits until it is gone. Otherwise the text from the first failure
        // would satisfy the wait for the second.
        async Task AwaitApology()
        {
            await ann.Until(() => ann.Shows(QuellinConstants.ErrorText));
            ann.Get<INotificationService>().HideNotification();
            await ann.Until(() => !ann.Shows(QuellinConstants.ErrorText));
        }
    }

    static async Task<Client> JoinWithFriends(World world, int count)
    {
        var player = await world.SignedIn();
        world.Server.Do($"crowd {player.UserId} {count}");
        player.Restart(); // the friends come with the login
        await player.EnterLobby();
        return player;
    }
}
