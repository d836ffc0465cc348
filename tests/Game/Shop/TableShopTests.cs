/*
 * Checks at a running table that the felt's colour and the display of remaining cards follow what
 * the player owns, what expires and what the server remembers. Purchases are made by signal or at
 * the table, the server's "lend" command shortens their time, and PlayTricks moves the game on.
 * Shown reads the cards from the screen and StillOut from the server, so comparing the two tests
 * the client's own counting.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>What the player has bought, at a table.</summary>
public sealed class TableShopTests : IAsyncLifetime
{
    const int NoBids = 15;

    World world = null!;
    Client player = null!;

    string Felt => player.Find<TableBackground>()!.Color.Name;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open(options => options with { Speed = 1 }); // else the game is over before he is back from a lost connection
        player = await world.SignedIn();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Fact]
    public async Task The_table_has_the_chosen_color_until_it_expires()
    {
        player.Get<BuyTableColorRequestSignal>().Dispatch(7);
        // The purchase has to be settled before the table opens, since the felt is checked there.
        await player.Run(1);
        await player.EnterTable(NoBids);
        await player.Run(5);
        Assert.Equal("Midnight", Felt);

        await PressTool("Settings");
        // A free colour and then back to the one already bought: neither change may ask for cash.
        player.Press("Olive"); // free
        await player.Until(() => Felt == "Olive");
        player.Press("Midnight");
        await player.Until(() => Felt == "Midnight");
        player.Snapshot("table-settings");
        List<BuyCoinsPanel.Type> offers = [];
        player.Get<OpenBuyCoinsPanelSignal>().Add((_, type, _) => offers.Add(type));
        // Midnight cost 40 of the 100 cash, so 60 are left and Plum is out of reach. The felt
        // stays as it is and the cash panel is requested just once.
        player.Press("Plum"); // 400
        await player.Run(1);
        Assert.Equal(("Midnight", BuyCoinsPanel.Type.Cash), (Felt, Assert.Single(offers)));

        world.Server.Do($"lend {player.UserId} 7 20");
        // Five seconds longer than the 20 that the colour has left.
        await player.Run(25);
        Assert.Equal("Midnight", Felt); // until he leaves
        player.Get<LeaveTableRequestSignal>().Dispatch();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
        await player.EnterLobby();
        // Only a newly entered table falls back to Emerald.
        await player.EnterTable(NoBids);
        Assert.Equal("Emerald", Felt);
    }

    [Fact]
    public async Task The_chosen_table_color_is_restored_from_the_server()
    {
        player.Get<BuyTableColorRequestSignal>().Dispatch(7);
        await player.Run(1);
        player.Get<SettingsModel>().PreferredTableColor = 0; // as after a loss of this computer's settings
        player.Restart();
        await player.EnterLobby();
        await player.EnterTable(NoBids);
        Assert.Equal("Midnight", Felt);
    }

    [Fact]
    public async Task The_first_table_offers_the_remaining_cards_for_free()
    {
        await player.EnterTable(NoBids);
        await player.Until(() => player.Offers("FREE"));
        await player.Run(1);
        player.Snapshot("table-header-cards-free");
        // Played before the purchase, because the display must also know the cards that fell
        // before it was unlocked.
        await PlayTricks(3);
        player.Press("FREE");
        await player.Run(1);
        Assert.Equal(StillOut(), Shown());
        // Two empty arrays would pass the comparison above, so the count is checked as well.
        Assert.InRange(Shown().Length, 30, 48);
        player.Snapshot("table-header-cards-left");

        // The count must also survive a lost connection: tricks go on afterwards, and both sides
        // are compared again.
        world.Server.Do($"drop {player.UserId}");
        await player.Run(10);
        await PlayTricks(5);
        Assert.Equal(StillOut(), Shown());

        world.Server.Do($"lend {player.UserId} 19 10");
        await player.Run(1);
        Assert.False(player.Offers("30"));
        // The ten seconds run out in this wait. The free offer has been used, so the price of 30
        // appears instead of FREE.
        await player.Until(() => player.Offers("30"), seconds: 11);
        player.Snapshot("table-header-cards-locked");
    }

    async Task PressTool(string hint)
    {
        // Found by its hint instead of a text. TryPress returns false for a button that can't be
        // pressed, hence the assertion.
        Assert.True(player.TryPress(player.Find<Button>(button => button.Hint == hint)!));
        await player.Run(1);
    }

    // Up to his own turn in a later trick.
    async Task PlayTricks(int count)
    {
        var hand = new TablePlayer(player, new(1));
        await player.Until(() =>
        {
            var game = world.Server.TableOf(player.UserId)!.ShowTo(player.UserId).Game;
            // False while there is no game, since a comparison with null is false. Once it is true
            // he doesn't act any more, so his turn stays open and no card falls while the display
            // is compared.
            bool isDone = game?.turnNumber > count && ScreenState.Playable(player).Any();
            if (!isDone) hand.Act();
            return isDone;
        });
        await player.Run(3);
    }

    /// <summary>
    /// Cards are numbered from 1 to 52 and come out ascending. The comparison with StillOut depends
    /// on the order too.
    /// </summary>
    int[] Shown() => [.. Enumerable.Range(1, 52).Where(player.Find<RemainingCardsController>()!.IsOut)];

    int[] StillOut() => world.Server.TableOf(player.UserId)!.ShowTo(player.UserId).Game!.RemainingCards!;
}
