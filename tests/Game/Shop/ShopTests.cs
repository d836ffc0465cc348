/*
 * Walks through the shop's panels and buys items for cash, with a signed-in client and a World of
 * its own for each test. The helpers at the end do the walking: Open goes from the lobby into a
 * panel, Buy presses the button on an item's card, Back leaves one level. Server.Do makes the
 * server refuse, delay or drop things in between. The tests then compare the cash, the cards and
 * their timers with what the server has really sold; the player starts with 100 cash.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public sealed class ShopTests : IAsyncLifetime
{
    World world = null!;
    Client player = null!;

    User User => player.Get<UserModel>().user;
    /// <summary>
    /// Found even while the shop is closed, which is why the tests can ask it for IsOpen
    /// afterwards.
    /// </summary>
    ShopController Shop => player.Find<ShopController>()!;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        player = await world.SignedIn();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Fact]
    public async Task Each_shop_panel_opens_and_back_closes_one_at_a_time()
    {
        player.Press("Shop");
        await player.Run(1);
        player.Snapshot("shop-entrance");
        foreach (string panel in (string[])["Coins", "Cash", "Emoji", "Table colors", "Remaining cards"])
        {
            player.Press(panel);
            await player.Run(0.5);
            // Inside a panel its name is still on the screen, but the entrance's button of that
            // name can no longer be pressed.
            Assert.True(player.Shows(panel));
            Assert.False(player.Offers(panel));
            player.Stage.Type(new KeyPress(Key.Escape));
            await player.Run(0.5);
        }
        player.Press("Coins");
        await player.Run(1);
        // Two quick clicks may leave one level only: the entrance with its Coins button must still
        // be there.
        DoubleClickBack();
        await player.Run(1);
        Assert.True(player.Offers("Coins"));
        await Back();
        await player.Run(1);
        Assert.False(Shop.IsOpen);
        // This way leads straight to the cash panel, without the entrance, so a single Back closes
        // the whole shop.
        player.Press("Buy Cash");
        await player.Run(1);
        Assert.True(player.Shows("Cash"));
        await Back();
        await player.Run(1);
        Assert.False(Shop.IsOpen);
    }

    [Fact]
    public async Task A_purchased_emoji_set_is_still_owned_after_a_restart()
    {
        await Open("Emoji");
        Assert.Equal([4, 3, 2, 1], Cards());
        player.Snapshot("shop-emoji-new");
        // Two clicks at the same moment are paid once: 100 - 40 = 60.
        await Buy(2, times: 2);
        Assert.Equal(60, User.Cash);
        // Set 1 is free, so the cash stays at 60; set 3 costs more than that and is refused. Sets
        // 1 and 2 are therefore owned, which makes the two timers counted after the restart.
        await Buy(1);
        await Buy(3);
        await player.Until(() => player.Shows("Not enough cash"));
        await player.Run(1);
        player.Snapshot("shop-emoji");
        await player.Until(() => player.Get<IEmojiService>().IsSetUnlocked(1));
        player.Restart();
        await player.EnterLobby();
        await Open("Emoji");
        Assert.Equal([4, 3, 2, 1], Cards());
        Assert.Equal(2, player.All<CashItemTimer>().Count());
        Assert.Equal(60, User.Cash);
    }

    [Fact]
    public async Task Remaining_cards_show_their_plans_and_after_a_purchase_the_time_left()
    {
        await Open("Remaining cards");
        player.Snapshot("shop-remaining-cards");
        player.Press("FREE");
        await player.Until(() => player.Find<CashItemTimer>() != null);
        // The paid plans disappear too, not just the free one that was taken.
        Assert.False(player.Offers("60"));
        Assert.Equal(100, User.Cash);
    }

    [Fact]
    public async Task An_expired_item_can_be_bought_again_at_once()
    {
        await Open("Table colors");
        await Buy(7);
        player.Snapshot("shop-table-colors");
        // Shortens the time left to 20 seconds. Waiting for 00:00:09 shows that the open panel has
        // taken over the new time, and the button must then come back without the panel being
        // opened again.
        world.Server.Do($"lend {player.UserId} 7 20");
        await player.Until(() => player.Shows("00:00:09"));
        await player.Until(() => Button(7) != null);
    }

    [Theory]
    [InlineData("refuse 101 2", "Emoji", 2, CashPurchases.Failed)]
    [InlineData("refuse 103 22", "Table colors", 7, "You need more cash")]
    [InlineData("refuse 105 22", "Remaining cards", 20, "You need more cash")]
    public async Task A_refused_purchase_restores_the_item_in_the_shop(string fault, string panel, int item, string answer)
    {
        await Open(panel);
        world.Server.Do(fault);
        // The plans for remaining cards are pressed by their price, the other items by the id on
        // their card.
        if (panel == "Remaining cards") player.Press("60");
        else await Buy(item);
        await player.Until(() => player.Shows(answer));
        // The message about missing cash has to be closed before the item can be reached again;
        // the one for a failure doesn't block the panel.
        if (answer != CashPurchases.Failed) await Back();
        await player.Run(1);
        Assert.True(player.Offers(panel == "Remaining cards" ? "60" : "40"));
        Assert.Equal(100, User.Cash);
    }

    [Fact]
    public async Task After_a_lost_connection_the_shop_shows_what_the_server_has_sold()
    {
        player.AllowLostConnection();
        await Open("Emoji");
        // The purchase reaches the server, but the connection is reset before the delayed answer
        // comes. The client first reports a failure and must then correct itself from the server's
        // state: set 2 is unlocked, 40 cash are gone and one timer runs.
        world.Server.Do("delay 5000");
        await Buy(2);
        await player.Run(1);
        world.Server.Do($"reset {player.UserId}");
        world.Server.Do("delay 0");
        await player.Until(() => player.Shows(CashPurchases.Failed));
        await player.Until(() => player.Get<IEmojiService>().IsSetUnlocked(2));
        await player.Run(1);
        Assert.Equal((60, 1), (User.Cash, player.All<CashItemTimer>().Count()));
    }

    [Fact]
    public async Task A_purchase_that_failed_while_the_game_signed_in_is_not_carried_out_later()
    {
        player.AllowErrors();
        await Open("Emoji");
        var network = player.Get<INetworkService>();
        // Slows the sign-in down, so that there is a moment in which the client is connected but
        // may not send yet.
        world.Server.Do("delay 500");
        world.Server.Do("cut 0");
        await player.Until(() => network is { IsConnected: true, serverSendEnable: false });
        // Pressed directly, because Buy would let a second pass and the connection is to be cut
        // again within this short moment.
        player.TryPress(Button(2)!);
        world.Server.Do("cut 0");
        await player.Until(() => player.Shows(CashPurchases.Failed));
        await player.Until(() => network is { IsConnected: true, serverSendEnable: true });
        // Time for a purchase that was kept back to be sent after all; the cash must still be 100.
        await player.Run(5);
        Assert.Equal(100, User.Cash);
    }

    [Fact]
    public async Task Without_enough_coins_a_purchase_leads_to_the_coins_panel()
    {
        // Too little for either way into a game: "Play now" answers with a message, and the choice
        // of stakes offers to buy coins.
        world.Server.Do($"chips {player.UserId} 100");
        await player.Run(1);
        player.Press("Play now");
        await player.Until(() => player.Shows("You need more coins"));
        await Back();
        await player.Run(1);
        player.Press("Classic");
        await player.Run(1);
        player.Snapshot("lobby-stakes-too-high");
        player.Press("Buy coins");
        await player.Run(1);
        Assert.True(Shop.IsOpen);
    }

    /// <summary>Each fault of the catalogue costs itself only.</summary>
    [Theory]
    [InlineData("[100,2]", 4, 7)]
    [InlineData("[100,0]", 0, 0)]
    [InlineData("[100,0,[null,null,null],[null,null,null,null,0]]", 0, 0)]
    [InlineData("[100,0,[[null,[2,-5,0,7,2,0,[21]],[3,5,0,7,3,0,null],[3,9,0,7,3,0,[31]],[77,5,0,7,1,0,[1]]],[[6,1,0,1,1,[\"0xZZ\",0],false]],[]],[[null,[3,-9],[55,5]],[1],[[6,-1],[99,5]],null,0]]", 1, 1)]
    public async Task Invalid_items_of_a_catalogue_are_left_out(string message, int sets, int colors)
    {
        player.AllowErrors();
        // Hands the client a catalogue as if the server had sent it. [100,2] leaves the four emoji
        // sets in place, [100,0] without lists leaves nothing to sell, and of the long list with
        // its nulls, negative numbers and duplicate ids one set and one colour remain.
        world.Server.Do($"send {player.UserId} {message}");
        await player.Run(1);
        await Open("Emoji");
        Assert.Equal(sets, player.All<ShopItemController>().Count());
        await Back();
        await player.Run(1);
        player.Press("Table colors");
        await player.Run(1);
        Assert.Equal(colors, player.All<ShopItemController>().Count());
        await Back();
        await Back();
        await player.Run(1);
        Assert.False(Shop.IsOpen);
    }

    void DoubleClickBack()
    {
        // Looked up once and pressed twice with no time in between, so both clicks hit the same
        // button before the shop can react.
        var back = player.Find<Button>(button => button.Name == "Back")!;
        player.TryPress(back);
        player.TryPress(back);
    }

    /// <summary>
    /// The press is part of the condition: it is tried until the button exists and accepts it, for
    /// instance after a panel has finished moving, and the first success ends the wait. So it
    /// leaves exactly one level.
    /// </summary>
    Task Back() => player.Until(() => player.Find<Button>(button => button.Name == "Back") is { } back && player.TryPress(back));

    /// <summary>
    /// Needs the lobby with the shop closed, since it begins with the lobby's Shop button.
    /// </summary>
    async Task Open(string panel)
    {
        player.Press("Shop");
        await player.Run(1);
        player.Press(panel);
        await player.Run(1);
    }

    int[] Cards() => [.. player.All<ShopItemController>().Select(card => card.Item.Id)];

    /// <summary>
    /// Null means that the card is there but its button isn't awake, as while the item is owned. A
    /// missing card is an error in the test and throws.
    /// </summary>
    Button? Button(int item) => player.Find<ShopItemController>(card => card.Item.Id == item)!.Find<Button>() is { Awake: true } button ? button : null;

    async Task Buy(int item, int times = 1)
    {
        // Kept for all clicks, because a new search after the first one could return null.
        var button = Button(item)!;
        for (int i = 0; i < times; i++) player.TryPress(button);
        await player.Run(1);
    }
}
