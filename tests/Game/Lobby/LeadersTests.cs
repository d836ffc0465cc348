/*
 * Tests the lobby's leaderboards: opening and closing them, their two tabs, how long they are
 * kept, and what happens when loading fails or comes late. The Leaders button is a toggle, so a
 * second press closes the lists and a third opens them again. Server commands change chips, days
 * and the answer to the top_players call, while the client's time runs on. Some tests read the
 * lists on the screen, and one asks the leaderboard service directly.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public class LeadersTests
{
    [Fact]
    public async Task The_leaderboards_open_from_their_button_and_highlight_the_player()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        // Such a fortune puts the guest among the top players and gives a number that is easy to
        // find.
        world.Server.Do($"chips {player.UserId} 900000000");
        await player.Click("Leaders");
        await player.Until(() => player.Shows("Top 25") && player.Shows("900,000,000"));
        Assert.True(player.Shows("Guest1001"));
        await player.Run(1);
        player.Snapshot("lobby-leaders");

        // Scrolls down first, so that the position at the top after closing and opening proves a
        // reset.
        player.Find<RowList>()!.JumpTo(20);
        await player.Run(1);
        player.Press("Leaders");
        await player.Run(1);
        player.Press("Leaders");
        await player.Run(1);
        Assert.Equal(1, player.Find<RowList>()!.Share.Y); // at the top again

        // Unlike the scroll position, the chosen tab must survive closing: the first press hides
        // the lists, the second shows the same tab.
        player.Find<TabBar>()!.Selected = 1;
        await player.Run(1);
        Assert.True(player.Shows("No winners yet today."));
        player.Press("Leaders");
        await player.Run(1);
        Assert.False(player.Shows("No winners yet today."));
        player.Press("Leaders"); // the tab stays
        await player.Run(1);
        Assert.True(player.Shows("No winners yet today."));
    }

    [Fact]
    public async Task A_winner_is_listed_among_the_daily_winners_until_the_next_day()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await player.EnterTable();
        await player.Until(() => player.Get<GameModel>().isGameInProgress);
        player.Get<CheatRequestSignal>().Dispatch(3); // he wins
        await player.Until(() => player.Find<GameResultPopup>() != null);
        player.Restart();
        await player.EnterLobby();
        // The first round expects the winner. Then the day changes and the kept lists expire, so
        // the second round must find the first row without him.
        foreach (bool hasWon in (bool[])[true, false])
        {
            await player.Click("Leaders");
            await player.Until(() => player.Shows("Daily winners"));
            player.Find<LeaderboardController>()!.Type = ELeaderboardType.DailyWinners;
            await player.Run(1);
            // RowAt gives null when there is no such row; the comparison with true turns that into
            // false, as the second round allows.
            Assert.Equal(hasWon, player.Find<LeaderboardController>()!.Find<RowList>()!.RowAt(0)?.DrawnTexts().Contains("1,000") == true);
            player.Press("Leaders");
            world.Server.Do("days 1");
            await player.Run(300); // so long the lists are kept
            // The error proves that the old lists are gone, since kept ones would be shown without
            // a call to the server.
            world.Server.Do("http top_players fail 500");
            player.Press("Leaders");
            await player.Until(() => player.Shows(QuellinConstants.ErrorText));
        }
    }

    [Fact]
    public async Task Computer_players_have_the_same_chips_on_the_leaderboard_as_at_the_table()
    {
        await using var world = await World.Open(options => options with { Speed = 1 });
        var player = await world.SignedIn();
        await player.EnterTable();
        await player.Until(() => player.Get<GameModel>().isGameInProgress);
        // Computer players have negative ids. Their chips are noted by uid, to be looked up in the
        // rows from the server.
        var computers = player.Get<GameModel>().players!.OfType<User>().Where(user => user.longUID < 0).ToDictionary(user => user.uid!, user => user.chips);
        List<LeaderboardPlayer> top = [];
        player.Get<LeaderboardService>().FetchDailyLeaderboard((richest, _) => top = richest);
        await player.Until(() => top.Count > 0);
        // Three rows must match in both uid and chips, one for each computer player at the table.
        Assert.Equal(3, top.Count(row => computers.TryGetValue(row.uid!, out long chips) && chips == row.chips));
    }

    [Fact]
    public async Task Invalid_leaderboard_rows_are_left_out()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        // Mixes null, an empty object, a foreign id with markup in its name and a rank of -1, and
        // a name of 500 letters with a platform of 99.
        string rows = $$"""
            [null, {}, {"uid":"x","first_name":"<b>Ann</b>","rank":-1}, {"uid":"1001","first_name":"{{new string('W', 500)}}","level":7,"rank":2,"platform":99}]
            """;
        world.Server.Do($$"""http top_players says {"top_players":{{rows.Trim()}},"daily_winners":[]}""");
        player.Press("Leaders");
        // The long name must be cut to fit its column, and the markup below must appear as plain
        // text instead of being applied.
        await player.Until(() => player.Shows("WWWWWWWWW..."));
        Assert.True(player.Shows("<b>Ann</b>"));
        // Pressing the rows must do no harm even with such data. ToList guards against children
        // that change meanwhile.
        foreach (var row in player.All<RowList>().Single().Content.Children.ToList()) player.TryPress(row);
        await player.Run(1);
    }

    [Fact]
    public async Task A_leaderboard_that_failed_to_load_can_be_requested_again()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do("http top_players none");
        player.Press("Leaders");
        // The error has to appear within seven seconds, although the call itself goes on for
        // longer.
        await player.Run(7);
        Assert.False(player.Shows("Top 25"));
        Assert.True(player.Offers("Leaders")); // the turning coin is gone
        Assert.True(player.Shows(QuellinConstants.ErrorText));
        await player.Run(30); // until then the call blocks those behind it
        player.Press("Leaders");
        await player.Until(() => player.Shows("Top 25"), seconds: 30);
    }

    [Fact]
    public async Task Late_leaderboards_do_not_replace_what_the_player_has_opened_meanwhile()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do("http top_players slow 2000");
        player.Press("Leaders");
        player.Press("Settings");
        // Four seconds outlast the delayed answer; the settings must still be open when it has
        // come.
        await player.Run(4);
        Assert.True(player.Shows("Log out"));
    }

    [Fact]
    public async Task The_lists_can_be_opened_after_the_connection_was_lost_while_they_were_fetched()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        player.AllowErrors();
        // The answer is delayed so far that the connection is cut while the call is still under
        // way.
        world.Server.Do("http top_players slow 60000");
        player.Press("Leaders");
        await player.Run(1);
        world.Server.Do("cut 2");
        await player.Run(10);
        world.Server.Do("http top_players slow 0");
        // This condition also acts: it presses Leaders until the lists are there or the button can
        // no longer be pressed. The latter means that loading has begun, and the next line waits
        // for its end.
        await player.Until(() => player.Shows("Top 25") || !player.TryPress("Leaders"), seconds: 40);
        await player.Until(() => player.Shows("Top 25"), seconds: 10);
    }
}
