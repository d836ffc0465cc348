/*
 * Buys packages for money and follows each purchase from the click on a price through the store's
 * own window to the credited coins. Open leads to that window and Buy also confirms it. Faults set
 * with Server.Do hit single steps on the way: the check beforehand, the payment, its verification,
 * or the report that it was used up. The player starts with 25,000 coins and 100 cash, and the
 * package for €0.99 adds 10,000 coins, so 35,000 means credited once and 25,000 not credited.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>Packages that are sold for money, and the store that pretends to take it.</summary>
public sealed class StoreTests : IAsyncLifetime
{
    World world = null!;
    Client player = null!;

    User User => player.Get<UserModel>().user;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        player = await world.SignedIn();
        await player.Run(1); // the store's prices come after the login
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Fact]
    public async Task Coins_and_cash_can_be_bought_and_a_cancelled_purchase_shows_a_message()
    {
        player.Press("Shop");
        await player.Run(1);
        player.Snapshot("shop-entrance");
        player.Press("Coins");
        await player.Run(1);
        player.Snapshot("shop-coins");
        player.Press("€4.99");
        player.TryPress("€4.99"); // a double click
        await player.Run(1);
        player.Snapshot("shop-store");
        player.Press("Buy");
        // A lazy query: each call of Any below searches the reports recorded by then, so one that
        // arrives later is still found.
        var purchases = player.Get<TrackRecorder>().Reports.Where(report => report.Operation == "LogPurchase");
        await player.Until(() => User.chips == 80_000 && purchases.Any()); // they arrive separately
        var report = purchases.First();
        // The report carries the coins and cash from before the purchase, 25000:100, the 55,000
        // coins bought, and the price of €4.99 as a whole number.
        Assert.Equal((new("lobby", null, "shop", "coins_2", "25000:100"), 55_000, "EUR:5"), (report.Taxonomy!, report.Value, report.Text));
        await player.Click("Buy Cash");
        await player.Click("€0.99");
        await player.Click("Buy");
        await player.Until(() => User.Cash == 150);

        await player.Click("€0.99");
        await player.Run(1);
        player.Stage.Type(new KeyPress(Key.Escape));
        await player.Until(() => player.Shows(ErrorStrings.PurchaseFailed));
        // The message must not vanish at once, and the cancelled purchase must leave both amounts
        // alone.
        await player.Run(3);
        Assert.True(player.Shows(ErrorStrings.PurchaseFailed));
        Assert.Equal((80_000, 150), (User.chips, User.Cash));
    }

    [Fact]
    public async Task The_store_stays_open_until_the_player_decides()
    {
        await Open("€0.99");
        // If the store closed by itself in these 100 seconds, there would be no Cancel to press.
        await player.Run(100);
        player.Press("Cancel");
        await player.Until(() => player.Shows(ErrorStrings.PurchaseFailed));
    }

    [Fact]
    public async Task Cancelling_a_purchase_does_not_hide_the_loading_overlay_of_a_reconnection()
    {
        player.AllowErrors();
        await Open("€0.99");
        world.Server.Do("delay 4000");
        world.Server.Do("cut 0");
        // The reconnection takes at least the delay of four seconds. Cancel comes after two and
        // the check after three, so the overlay seen there belongs to the reconnection and must
        // stay until that is over.
        await player.Run(2);
        player.Press("Cancel");
        await player.Run(1);
        Assert.NotNull(player.Find<TurningCoin>());
        await player.Until(() => player.Find<TurningCoin>() == null);
    }

    [Fact]
    public async Task The_time_for_a_purchase_begins_when_the_player_has_confirmed_it()
    {
        bool isTimedOut = false;
        player.Get<PurchaseTimedOutSignal>().Add(() => isTimedOut = true);
        world.Server.Do("http store_buy slow 5000");
        await Open("€0.99");
        Assert.False(player.Shows("Guest")); // the store knows his whole name
        // 57 seconds in the store and 5 more for the slow answer make 62 in all. The time limit
        // may only count from the click on Buy, so the signal must not come.
        await player.Run(57);
        player.Press("Buy");
        await player.Until(() => User.chips == 35_000);
        Assert.False(isTimedOut);
    }

    [Theory]
    [InlineData("none", 0)]
    [InlineData("coins", 1)]
    [InlineData("cash", 1)]
    [InlineData("both", 1)]
    public async Task Reduced_coins_and_cash_have_a_sale_tag_in_the_lobby(string sale, int tags)
    {
        // Set before the restart, so that the new login already meets the sale. Reduced coins and
        // cash together still give a single tag.
        world.Server.Do($"sale {sale}");
        player.Restart();
        await player.EnterLobby();
        await player.Run(4);
        Assert.Equal(tags, player.Texts.Count(text => text == "SALE"));
        player.Snapshot($"lobby-sale-{sale}");
    }

    /// <summary>
    /// Two places where a paid purchase can get stuck: before the coins are credited, or after that
    /// but before the store has been told. Both must end at 35,000.
    /// </summary>
    [Theory]
    [InlineData("http verify_android_payment none", true)] // killed before he has his coins
    [InlineData("http store_consume fail 500", false)] // he has them, but the store doesn't know
    public async Task A_paid_purchase_is_credited_once_despite_any_failure(string fault, bool isMissing)
    {
        player.AllowErrors();
        world.Server.Do(fault);
        await Buy("€0.99");
        await player.Run(2);
        Assert.Equal(isMissing ? 25_000 : 35_000, User.chips);
        player.Restart();
        await player.EnterLobby();
        await player.Until(() => User.chips == 35_000);
        await player.Until(() => player.Shows("Previously purchased coins added to your account.\nHave fun with your new coins."));
        // A second restart must find nothing left to credit; three seconds give a repeated credit
        // the time to show.
        player.Restart();
        await player.EnterLobby();
        await player.Run(3);
        Assert.Equal(35_000, User.chips);
    }

    /// <summary>
    /// The amounts tell the cases apart: 35,000 where the money was taken and the credit can be
    /// made up for, 25,000 where the purchase was refused or never paid. With "store_buy lost" the
    /// player sees a failure although he has paid, and still gets his coins.
    /// </summary>
    [Theory]
    [InlineData("verdict 1001 5", "Couldn't verify your purchase request.\nDon't worry, it will be tried again automatically.", 35_000)]
    [InlineData("verdict 1001 1", "Couldn't verify your purchase request.\nPlease try again later.", 25_000)]
    [InlineData("http verify_android_payment says {\"verify_android_payment\":{}}", "Couldn't verify your purchase request.\nDon't worry, it will be tried again automatically.", 35_000)]
    [InlineData("http screen fail 403", "You are banned from purchasing items.\nIf you have any questions, please send a feedback.", 25_000)]
    [InlineData("http screen fail 404", ErrorStrings.PurchaseFailed, 25_000)]
    [InlineData("http store_buy fail 500", ErrorStrings.PurchaseFailed, 25_000)]
    [InlineData("http store_buy lost", ErrorStrings.PurchaseFailed, 35_000)]
    [InlineData("ban 1001 purchase 1", "You are banned from purchasing any items for 1 hour.", 25_000)]
    public async Task Each_purchase_error_shows_its_message_and_a_paid_purchase_is_credited_later(string fault, string words, long chips)
    {
        player.AllowErrors();
        world.Server.Do(fault);
        // Lets a command such as the ban reach the client before the purchase begins.
        await player.Run(1);
        await Buy("€0.99");
        // Some messages come as a banner and others as a popup, so both places are searched.
        await player.Until(() => player.Shows(words) || player.Popup.Contains(words));
        await player.Run(1);
        Assert.DoesNotContain(player.LastLines, line => line.Contains("Audio configuration")); // each banner has a sound
        // Time for the automatic retry; in the refused cases the amount must still be the same
        // after it.
        await player.Run(64);
        Assert.Equal(chips, User.chips);
    }

    [Fact]
    public async Task The_store_does_not_open_over_a_game_that_has_begun_meanwhile()
    {
        player.AllowErrors();
        // The check before the store opens takes 12 seconds, and meanwhile the player sits down at
        // a table.
        world.Server.Do("http screen slow 12000");
        await Open("€0.99");
        await player.EnterTable();
        // Waits for either outcome, so that a store that wrongly opens is reported by the
        // assertion instead of a timeout.
        await player.Until(() => player.Shows(ErrorStrings.PurchaseFailed) || player.Offers("Buy"), seconds: 20);
        Assert.False(player.Offers("Buy"));
    }

    [Fact]
    public async Task A_query_of_prices_that_fails_does_not_end_another_one()
    {
        player.AllowErrors();
        int answers = 0;
        player.Get<QueryInventoryResultSignal>().Add(() => answers++);
        world.Server.Do("http store_prices fail 500");
        // This query goes out first and meets the fault. The second, started by the signal, must
        // still bring its result.
        player.Get<IBillingLibraryHelper>().StartQueryInventory(["offer"], (_, _) => { });
        player.Get<QueryInventoryRequestSignal>().Dispatch();
        await player.Until(() => answers == 1);
    }

    async Task Buy(string price)
    {
        await Open(price);
        // TryPress, because after a refused check or a ban there is no store window and no Buy
        // button.
        player.TryPress("Buy");
    }

    async Task Open(string price)
    {
        await player.Click("Buy Chip");
        await player.Click(price);
        await player.Run(1);
    }
}
