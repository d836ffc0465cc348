/*
 * Plays a signed-in client against its own World, which InitializeAsync opens for each test and
 * DisposeAsync closes. The tests change the server's state with text commands through Server.Do,
 * act as the player with Press, Click and keys, and wait with Until for what the screen or the
 * user model shows. Until suits something that must happen; where something must not happen, a
 * fixed Run comes before the assertion. Amounts build on one another within a test, so the order
 * of purchases matters.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>What is sold outside the shop: after a lost game, at a table, and in messages.</summary>
public sealed class OfferTests : IAsyncLifetime
{
    const int NoBids = 15;

    World world = null!;
    Client player = null!;

    /// <summary>
    /// Looked up at each access, so that a condition polled by Until compares the user the model
    /// holds at that moment.
    /// </summary>
    User User => player.Get<UserModel>().user;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        player = await world.SignedIn();
        await player.Run(1); // the store's prices come after the login
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    /// <summary>
    /// The offers depend on how many games were lost since the login: first the choice of videos
    /// and packages, then the special offer, then a single video, then nothing. Each LoseGame is
    /// therefore one step of the sequence, and an additional one would shift all that follow.
    /// </summary>
    [Fact]
    public async Task After_lost_games_the_player_is_offered_videos_and_cheaper_packages()
    {
        await player.LoseGame(world);
        await player.Until(() => player.Popup.Contains("NEED MORE COINS?"));
        player.Stage.Type(new KeyPress(Key.Escape));

        await player.LoseGame(world);
        await player.Until(() => player.Popup.Contains("Special offer"));
        await player.Run(1);
        player.Snapshot("shop-offer");
        // A more urgent popup interrupts the offer. When it is dismissed the offer must return,
        // and the stored view count must still be 1, so coming back isn't counted as a second
        // view.
        var urgent = new MessagePopup("News", "A new season has begun.", "Okay") { Priority = PopupPriority.IMMEDIATE };
        urgent.Show(player.Get<PopupManager>());
        await player.Run(1);
        urgent.Dismiss();
        await player.Until(() => player.Popup.Contains("Special offer"));
        await player.Run(1);
        Assert.Equal(1, player.Get<Preferences>().Get($"SpecialOfferViewCount_{player.UserId}", 0)); // still the same offer
        // No key is pressed here: the offer has to go away by itself within 30 seconds.
        await player.Until(() => player.Popup == "", seconds: 30);

        await player.LoseGame(world); // the offer comes once after a login
        await player.Until(() => player.Offers("WATCH"));
        await player.Run(1);
        player.Snapshot("shop-video-single");
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.LoseGame(world);
        // Nothing is expected, so there is no condition to wait for; three seconds give a popup
        // the time to appear if one were coming.
        await player.Run(3);
        Assert.Equal("", player.Popup);

        // A restart with a new login begins the sequence again, so the next loss brings the first
        // popup once more.
        player.Restart();
        await player.EnterLobby();
        await player.LoseGame(world);
        await player.Until(() => player.Popup.Contains("NEED MORE COINS?"));
        player.Stage.Type(new KeyPress(Key.Escape));
        world.Server.Do($"chips {player.UserId} 50000"); // only one package then
        await player.LoseGame(world);
        await player.Until(() => player.Offers("€4.99"));
        player.Snapshot("shop-offer-single");
        // Read after the lost game and just before the purchase, so that the difference is the
        // package alone. The offer brings 120,000 coins for €4.99, while the same price in the
        // shop brings 55,000.
        long chips = User.chips;
        await player.Click("€4.99");
        await player.Click("Buy");
        await player.Until(() => User.chips == chips + 120_000);
    }

    [Fact]
    public async Task Without_enough_coins_for_the_next_game_the_lobby_opens_the_shop()
    {
        world.Server.Do($"chips {player.UserId} 900");
        await player.Run(1);
        // The player doesn't leave on his own; LoseGame returns when he has been sent to the
        // lobby.
        await player.LoseGame(world, leaves: false);
        await player.Until(() => player.Popup.Contains("NEED MORE COINS?"));
        player.Stage.Type(new KeyPress(Key.Escape));
        // Nothing is pressed after Escape has closed the popup, so the lobby itself must have
        // opened the coins.
        await player.Until(() => player.Offers("€0.99"));
    }

    [Fact]
    public async Task Coins_and_cash_can_be_bought_at_a_table()
    {
        await player.EnterTable(NoBids);
        await player.Run(5);
        player.Press("Buy Chip");
        await player.Run(1);
        player.Snapshot("shop-at-the-table");
        // A drag from x = 700 to 300 turns the page from coins to cash. Both pages have a package
        // for €0.99, so without the drag the click below would buy coins and the cash would stay
        // at 100.
        player.Stage.Press(new(700, 100));
        player.Stage.Move(new(300, 100));
        await player.Run(0.1);
        player.Stage.Release(new(300, 100));
        await player.Run(2);
        player.Snapshot("shop-at-the-table-cash");
        await player.Click("€0.99");
        await player.Click("Buy");
        // 100 at the start and 50 from the package.
        await player.Until(() => User.Cash == 150);

        Assert.True(player.TryPress(player.Find<Button>(button => button.Hint == "Settings")!));
        // With 150 in cash the colour is too expensive, so this click leads to the cash packages
        // instead of buying it. €9.99 adds 600, which makes 750, and only the second click on Plum
        // pays: 750 - 400 = 350.
        await player.Click("Plum"); // 400
        await player.Click("€9.99");
        await player.Click("Buy");
        await player.Until(() => User.Cash == 750);
        await player.Click("Plum");
        await player.Until(() => User.Cash == 350);
    }

    [Fact]
    public async Task Inbox_messages_lead_to_the_shop_or_sell_their_own_offer()
    {
        await Read("buycoins");
        await player.Click("SHOP");
        await player.Click("Coins"); // on the shop's entrance
        await player.Until(() => player.Offers("€0.99"));
        // One Escape for the coins panel and one for the entrance behind it.
        player.Stage.Type(new KeyPress(Key.Escape));
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.EnterLobby();

        await Read("buynow");
        player.Snapshot("shop-message");
        await player.Click("BUY NOW");
        await player.Click("Buy");
        // 25,000 + 60,000 coins and 100 + 20 cash. The message before this one only led to the
        // shop, so nothing had been bought yet.
        await player.Until(() => (User.chips, User.Cash) == (85_000, 120));
        await player.EnterLobby();

        await Read("buyfeatures");
        // The server refuses the first click only. The message must then offer its button again,
        // and the second click pays: 120 - 50 = 70.
        world.Server.Do("refuse 77 2");
        await player.Click("50");
        await player.Until(() => player.Shows(CashPurchases.Failed));
        await player.Click("50");
        await player.Until(() => User.Cash == 70 && player.Get<IEmojiService>().IsSetUnlocked(2));
        await player.EnterLobby();

        await Read("subscribe");
        world.Server.Do("refuse 105 2");
        await player.Click("FREE");
        await player.Until(() => player.Shows(CashPurchases.Failed));
        await player.Click("FREE");
        await player.Until(() => player.Get<RemainingCardsService>().IsUnlocked());
    }

    [Fact]
    public async Task A_purchase_in_a_message_can_be_repeated_when_there_was_no_answer()
    {
        player.AllowErrors();
        await Read("buynow");
        // These calls get no answer and keep the client's requests occupied, so that the purchase
        // has to wait behind them.
        foreach (string call in (string[])["top_players", "daily_winners", "gifts", "get_event_data", "message_box_count"])
        {
            world.Server.Do($"http {call} none");
            player.Get<QuellinHttpClient>().Send<ActionResponse>(player.Get<HttpRequestManager>().Post(call));
        }
        await player.Click("BUY NOW");
        await player.Click("Buy"); // waits until the other calls have timed out
        await player.Run(61);
        // After 61 seconds the button can be used again. It isn't pressed, though: the 20 cash
        // that arrive belong to the first click.
        Assert.True(player.Find<Button>(button => button.Text == "BUY NOW")!.Usable);
        await player.Until(() => User.Cash == 120);
        await player.EnterLobby();

        await Read("buyfeatures");
        // The answer is held back for longer than the 35 seconds allowed below, so the client has
        // to give up by itself and then offer the item again.
        world.Server.Do("delay 40000");
        await player.Click("50");
        await player.Until(() => player.Shows(CashPurchases.Failed), seconds: 35);
        world.Server.Do("delay 0");
        await player.Until(() => player.Offers("50"));
    }

    [Fact]
    public async Task A_message_offers_nothing_for_free_that_a_lost_answer_has_already_given()
    {
        player.AllowErrors();
        await Read("subscribe");
        world.Server.Do("delay 5000");
        player.Press("FREE");
        // One second is enough for the request to reach the server, but its answer is still
        // delayed when the connection is reset. The server has thus given the free item while the
        // client knows nothing of it; after the reconnection the message must show the price of 30
        // instead of FREE.
        await player.Run(1);
        world.Server.Do($"reset {player.UserId}");
        world.Server.Do("delay 0");
        await player.Until(() => player.Offers("30"));
        Assert.Equal(100, User.Cash);
    }

    [Fact]
    public async Task A_banner_opens_the_shop_for_coins_and_cash_even_from_a_profile()
    {
        player.Get<UserProfileRequestSignal>().Dispatch(player.UserId);
        // The banner is to come over a profile that has finished arriving, not over one still
        // moving.
        await player.Until(() => player.Find<ProfilePanel>() is { IsOpen: true, Arriving: false });
        world.Server.Do($"mail {player.UserId} buycoins notice");
        await player.Click("BUY COINS");
        await player.Run(1);
        // Selects the cash tab, since €0.99 would buy coins on the other one.
        player.Find<TabBar>()!.Selected = 1;
        await player.Run(1);
        player.Snapshot("shop-both");
        await player.Click("€0.99");
        await player.Click("Buy");
        // The shop has to close as well after the purchase, hence the second half of the
        // condition.
        await player.Until(() => User.Cash == 150 && !player.Offers("€0.99"));
    }

    [Fact]
    public async Task A_banner_opens_the_shop_in_front_of_a_popup_and_only_once()
    {
        // With nothing else open, Escape brings up a popup in the lobby, and the banner's shop
        // must be usable in front of it.
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Until(() => player.Popup != "");
        await FollowBanner();
        Assert.True(player.Offers("€0.99"));

        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Click("Shop");
        await FollowBanner();
        Assert.True(player.Offers("€0.99"));
        // The shop was already open when the banner was followed, so a second instance would mean
        // that it had been opened on top of the first.
        Assert.Single(player.All<ShopWalletBehaviour>());

        async Task FollowBanner()
        {
            world.Server.Do($"mail {player.UserId} buycoins notice");
            await player.Click("BUY COINS");
            await player.Run(1);
        }
    }

    /// <summary>
    /// Expects the lobby, where the inbox can be reached; the tests therefore return there before
    /// they read the next message.
    /// </summary>
    async Task Read(string kind)
    {
        world.Server.Do($"mail {player.UserId} {kind}");
        await player.Click("Inbox");
        await player.Click("Read"); // the newest stands first
        await player.Run(1);
    }
}
