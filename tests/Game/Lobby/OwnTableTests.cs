/*
 * Covers tables that players create themselves: the range of bets they may choose, the panel with
 * its settings and the table that results. BetRange is tested alone, the rest with clients in a
 * World. Open enters a room and opens the panel, Type enters a bet as a player would and returns
 * what the field makes of it, and Press creates the table. The tests then compare the panel with
 * the table the server holds.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public class OwnTableTests
{
    /// <summary>
    /// The highest bet is the balance rounded down, 9,999 to 9,900 and 99,999 to 99,000, but at
    /// most the room's 100,000. The lowest is 2,500 for balances below 10,000, then 5,000, and
    /// 10,000 in the cases above 100,000, unless the room's own bet is higher.
    /// </summary>
    [Theory]
    [InlineData(500, 9_999, 2_500, 9_900)]
    [InlineData(500, 10_000, 5_000, 10_000)]
    [InlineData(500, 99_999, 5_000, 99_000)]
    [InlineData(500, 123_456, 10_000, 100_000)]
    [InlineData(50_000, 123_456, 50_000, 100_000)]
    [InlineData(2_550, 9_000, 2_550, 9_000)]  // no round amount, but the lowest
    [InlineData(500, 2_500, 2_500, 2_500)]
    [InlineData(500, 2_499, 2_500, 2_500)]    // too poor
    [InlineData(500, 3_000_000_000, 10_000, 100_000)]
    public void The_bet_of_an_own_table_is_rounded_and_limited_by_room_and_balance(int roomBet, long chips, long lowest, long highest)
    {
        var range = BetRange.Of(new() { betAmount = roomBet, maxBetAmount = 100_000 }, chips);
        Assert.Equal((lowest, highest), (range.At(0), range.At(1)));
        // Near must pull any amount into the range, even the largest long, without overflow.
        Assert.Equal((lowest, highest), (range.Near(0), range.Near(long.MaxValue)));
    }

    [Fact]
    public async Task A_private_table_has_the_chosen_settings_and_is_not_listed()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        var other = await world.SignedIn();
        await Open(player, room: 6);
        // Nothing, letters, thirty nines (more than a long can hold) and digits of another script
        // all give 25,000. In the last case the line break drops out and 12345 is rounded down. It
        // must stay last, because the table is checked for 12,000.
        foreach (var (typed, shown) in new[] { ("", "25,000"), ("abc", "25,000"), (new string('9', 30), "25,000"), ("٣٤٥٦", "25,000"), ("1\n2345", "12,000") })
            Assert.Equal(shown, Type(player, typed));
        var steppers = player.All<Stepper>().ToArray();
        // The first stepper is pushed up and the others down. The resulting values are read back
        // below: the first must be the table's maxGameLimit, the second its minGameLimit.
        foreach (var stepper in steppers) stepper.Value = stepper == steppers[0] ? 100 : -100;
        foreach (var tabs in player.All<TabBar>()) tabs.Selected = tabs == player.All<TabBar>().ElementAt(1) ? 1 : 0;
        await player.Run(1);
        player.Snapshot("lobby-create-table");
        Press(player);
        await player.Until(() => player.Scene == QuellinScenes.GameScene);
        var (table, _) = world.Server.TableOf(player.UserId)!.ShowTo(player.UserId);
        Assert.Equal((12_000, 1, 1, 1), (table.betAmount, table.IsPrivate, table.IsMute, table.IsFastPlay));
        Assert.Equal((steppers[1].Value, steppers[0].Value), (table.minGameLimit, table.maxGameLimit));

        // Another player in the same room must not find the table by its bet.
        other.Get<JoinRoomRequestSignal>().Dispatch(6);
        await other.Run(3);
        Assert.False(other.Shows("12,000"));
    }

    [Fact]
    public async Task The_create_table_panel_keeps_its_settings_and_leads_to_the_shop_without_enough_coins()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        await Open(player, room: 6);
        player.Find<TabBar>()!.Selected = 0;
        // Each bet differs from the one before, so a panel that kept an older one would fail when
        // it is opened again.
        foreach (string bet in (string[])["12,000", "7,300", "17,000"])
        {
            Assert.Equal(bet, Type(player, bet));
            player.Stage.Type(new KeyPress(Key.Escape));
            await player.Run(1);
            player.Press("Create table");
            await player.Run(1);
            Assert.Equal(bet, player.Find<TextField>()!.Text);
        }
        Assert.Equal(0, player.Find<TabBar>()!.Selected);

        object? opened = null;
        player.Get<OpenShopSignal>().Add((panel, _, _) => opened = panel);
        // 1,200 chips don't reach the lowest bet of 2,500. The slider and the field are locked at
        // that amount, and the button leads to the shop instead of a table.
        world.Server.Do($"chips {player.UserId} 1200");
        await player.Until(() => !player.Find<Slider>()!.InUse);
        Assert.False(player.Find<TextField>()!.InUse);
        Assert.Equal("2,500", player.Find<TextField>()!.Text);
        Press(player);
        Assert.Equal(ShopController.Panel.Coin, opened);
    }

    /// <summary>
    /// With 9,000 chips the lowest bet is 2,500, and 150,000 raise it to 10,000. A bet finished
    /// with Enter rises at once, but one still being typed stays as it is until the field loses the
    /// focus.
    /// </summary>
    [Theory]
    [InlineData("3300\n", "10,000")]
    [InlineData("", "10,000")] // he has only clicked the field
    [InlineData("33", "33")]
    [InlineData("5700", "5700")] // the old bet, but perhaps he goes on
    public async Task The_bet_rises_with_the_lowest_one_unless_the_player_is_typing(string typed, string shown)
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do($"chips {player.UserId} 9000");
        await Open(player, room: 6);
        var field = player.Find<TextField>()!;
        Assert.Equal("5,700", field.Text);
        player.Stage.Focus = field;
        // The letters are typed singly, and a final line break becomes a real press of Enter,
        // which ends the input.
        foreach (char letter in typed.TrimEnd('\n')) player.Stage.Type($"{letter}");
        if (typed.EndsWith('\n')) player.Stage.Type(new KeyPress(Key.Enter));
        world.Server.Do($"chips {player.UserId} 150000");
        await player.Until(() => player.Get<UserModel>().user.chips == 150_000);
        Assert.Equal(shown, field.Text);
        if (typed == "") player.Stage.Type("20000"); // replaces the selected amount
        player.Stage.Focus = null;
        // Leaving the field applies the limits: 33 and 5700 both become 10,000, while 20000 lies
        // within the range and is only formatted.
        Assert.Equal(typed == "" ? "20,000" : "10,000", field.Text);
    }

    [Fact]
    public async Task Tamble_tables_can_be_created_for_teams_or_solo()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await Open(player, room: 15);
        Assert.True(player.Shows("Game Type:") && !player.Shows("Min Final Points:"));
        // In this room the last stepper is the game type, and 1 stands for solo.
        player.All<Stepper>().Last().Value = 1;
        Press(player);
        await player.Until(() => player.Scene == QuellinScenes.GameScene);
        Assert.True(world.Server.TableOf(player.UserId)!.ShowTo(player.UserId).Table.IsSolo);
    }

    static async Task Open(Client player, int room)
    {
        player.Get<JoinRoomRequestSignal>().Dispatch(room);
        await player.Click("Create table");
        await player.Run(1);
    }

    // The green button: another one with these words lies behind the panel.
    static void Press(Client player) => Assert.True(player.TryPress(player.All<Button>().Last(button => button.Text == "Create table")));

    static string Type(Client player, string text)
    {
        var field = player.Find<TextField>()!;
        player.TryPress(field);
        // Emptied first, so that the text doesn't join the amount already there.
        field.Text = "";
        player.Stage.Type(text);
        // The amount is checked and formatted when the field loses the focus, so the text is read
        // only afterwards.
        player.Stage.Focus = null;
        return field.Text;
    }
}
