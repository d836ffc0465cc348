using Quellin.Controls;

namespace Quellin.Game.Tests;

public class LeadersTests
{
    [Fact]
    public async Task The_lists_open_from_their_button_and_mark_the_player()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do($"chips {player.UserId} 900000000");
        await player.Click("Leaders");
        await player.Until(() => player.Shows("Top 25") && player.Shows("900,000,000"));
        Assert.True(player.Shows("Guest1001"));
        await player.Run(1);
        player.Snapshot("lobby-leaders");

        player.Find<TabBar>()!.Selected = 1;
        await player.Run(1);
        Assert.True(player.Shows("Nobody has won today yet."));
        player.Press("Leaders");
        await player.Run(1);
        Assert.False(player.Shows("Nobody has won today yet."));
        player.Press("Leaders"); // the tab stays
        await player.Run(1);
        Assert.True(player.Shows("Nobody has won today yet."));
    }

    [Fact]
    public async Task Rows_that_make_no_sense_cost_themselves_only()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        string rows = $$"""
            [null, {}, {"uid":"x","first_name":"<b>Ann</b>","rank":-1}, {"uid":"1001","first_name":"{{new string('W', 500)}}","level":7,"rank":2,"platform":99}]
            """;
        world.Server.Do($$"""http top_players says {"top_players":{{rows.Trim()}},"daily_winners":[]}""");
        player.Press("Leaders");
        await player.Until(() => player.Shows("WWWWWWWWW..."));
        Assert.True(player.Shows("<b>Ann</b>"));
        foreach (var row in player.All<RowList>().Single().Content.Children.ToList()) player.TryPress(row);
        await player.Run(1);
    }

    [Fact]
    public async Task Lists_that_do_not_come_open_nothing_and_the_next_press_asks_again()
    {
        await using var world = await World.Open();
        var player = await world.SignedIn();
        world.Server.Do("http top_players none");
        player.Press("Leaders");
        await player.Run(7);
        Assert.False(player.Shows("Top 25"));
        Assert.True(player.Offers("Leaders")); // the turning coin is gone
        await player.Run(30); // until then the call blocks those behind it
        player.Press("Leaders");
        await player.Until(() => player.Shows("Top 25"), seconds: 30);
    }
}
