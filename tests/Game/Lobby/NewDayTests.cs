/*
 * Checks what a new day brings to a player whose game keeps running. Before each test a guest
 * joins and turns the wheel of the first day, so that the tests start in the lobby with nothing
 * left to collect. Sleep then moves the clock on by a day, and coming back to the game, leaving a
 * table or just staying in the lobby has to bring the next wheel, unless the player is busy.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

/// <summary>The game is left open over night.</summary>
public sealed class NewDayTests : IAsyncLifetime
{
    World world = null!;
    Client player = null!;

    public async ValueTask InitializeAsync()
    {
        world = await World.Open();
        player = world.Join();
        await player.Click("Play as guest");
        await TurnWheel();
    }

    public ValueTask DisposeAsync() => world.DisposeAsync();

    [Theory]
    [InlineData(false), InlineData(true)]
    public async Task Each_day_brings_a_wheel_videos_and_coins_for_friends(bool isAtTable)
    {
        var ben = await world.SignedIn();
        world.Server.Do($"friends {player.UserId} {ben.UserId}");
        await player.Until(() => player.Get<UserModel>().friends.Count == 1);
        // The first day's wheel was turned in InitializeAsync, so the first night leads to day 2.
        for (int day = 2; day <= 4; day++)
        {
            // Coins and videos are dealt with before the night, so that the checks after the wheel
            // can see both reset.
            player.Get<InboxService>().SendCoinsRequest(ben.UserId, Protocol.LoginPlatform.GUEST);
            world.Server.Do($"videos {player.UserId} 15");
            await player.Until(() => player.Get<UserModel>().friends.Exists(friend => friend.HasSentCoins()));
            if (isAtTable) await player.EnterTable();
            await Sleep();
            // The new day is noticed on leaving the table or, in the lobby, on returning to the
            // game.
            if (isAtTable) player.Get<LeaveTableRequestSignal>().Dispatch();
            else player.Stage.Return();
            await player.Until(() => player.Offers("SPIN"));
            Assert.Equal(day, player.Get<UserModel>().popupData!.dailybonus!.day);
            await TurnWheel();
            Assert.False(player.Get<IAdsService>().IsCompleted);
            await player.Until(() => player.Get<UserModel>().friends.TrueForAll(friend => !friend.HasSentCoins()));
            // A second return on the same day must not offer another wheel.
            player.Stage.Return();
            await player.Run(3);
            Assert.False(player.Offers("SPIN"));
        }
    }

    [Fact]
    public async Task A_player_who_stays_in_the_lobby_over_midnight_gets_one_wheel()
    {
        await Sleep();
        await player.Until(() => player.Offers("Collect")); // the wheel starts by itself
        await player.Run(200);
        player.Press("Collect");
        await player.Run(200);
        // Nothing called Return here, so the lobby noticed midnight by itself. 200 seconds after
        // collecting, it must not have opened a second wheel.
        Assert.Null(player.Find<DailyBonusController>());
    }

    [Fact]
    public async Task What_the_player_writes_stays_until_he_has_finished()
    {
        player.Press("Settings");
        await player.Click("Feedback");
        await player.Run(1);
        var message = player.Find<TextField>(field => field.MultiLine)!;
        player.TryPress(message);
        player.Stage.Type("It begins");
        await Sleep();
        player.Stage.Return();
        await player.Run(5);
        // The field must have kept both its text and the focus, or these words would be lost.
        player.Stage.Type(" and ends.");
        Assert.Equal("It begins and ends.", message.Text);
        Assert.Null(player.Find<DailyBonusController>());

        // Three presses close all that is open, and only then may the wheel that was held back
        // appear.
        for (int panels = 3; panels > 0; panels--) player.Stage.Type(new KeyPress(Key.Escape));
        await player.Until(() => player.Offers("SPIN"));
    }

    [Fact]
    public async Task The_wheel_waits_for_a_player_who_goes_to_a_table_at_once()
    {
        await Sleep();
        player.Stage.Return();
        // The wheel must have appeared before the player leaves, or the test wouldn't show that it
        // comes back after the table.
        await player.Until(() => player.Find<DailyBonusController>() != null);
        await player.EnterTable();
        player.Get<LeaveTableRequestSignal>().Dispatch();
        await player.Until(() => player.Offers("SPIN"));
    }

    [Theory]
    [InlineData("http login fail 500"), InlineData("http login lost"), InlineData("http login garbage"), InlineData("login 1001 banned suspend 1")]
    public async Task A_failed_login_doesnt_disturb_the_player_and_is_repeated(string fault)
    {
        player.AllowErrors();
        await Sleep();
        // The fault is set after Sleep has let earlier calls finish, so that it meets the login
        // which the return starts.
        world.Server.Do(fault);
        player.Stage.Return();
        await player.Run(20);
        Assert.True(player.IsInLobby);
        world.Server.Do($"drop {player.UserId}");
        await player.Run(5);
        Assert.True(player.IsInLobby);
        // The fault is used up by now, so this return logs in properly and brings the wheel.
        player.Stage.Return();
        await player.Until(() => player.Offers("SPIN"));
    }

    async Task Sleep()
    {
        await player.Run(5); // no call is on its way
        world.Clock.Set(world.Clock.GetUtcNow().AddDays(1));
    }

    async Task TurnWheel()
    {
        await player.Click("SPIN");
        await player.Click("Collect");
        await player.EnterLobby();
    }
}
