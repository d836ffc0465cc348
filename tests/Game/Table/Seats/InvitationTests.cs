/*
 * Checks the panel that invites people to a table: how it spaces out the invitations, removes the
 * invited and switches between its two lists. The constructor opens it in a VIP room with one
 * friend and four other players, and records each request with its time on the stage. Tests tap
 * the buttons that Buttons finds at that moment and then compare the recorded ids. The last test
 * asks the real server for the list instead.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public sealed class InvitationTests : IDisposable
{
    readonly OfflineGame game = new();
    readonly List<(long Uid, double Time)> sent = [];
    readonly ChallengePanel panel;

    public InvitationTests()
    {
        game.Get<LobbyModel>().SetRooms([new() { roomID = 1, roomType = RoomType.Vip }], level: 1);
        game.Model.RoomId = 1;
        game.Get<InviteUserRequestSignal>().Add(uid => sent.Add((uid, game.Stage.Time)));
        panel = game.Show<ChallengePanel>();
        panel.Show();
        // The first list is for the friends' tab, the second for the tab with all players, which
        // is open at first.
        panel.LoadList([Person(9)], [Person(1), Person(2), Person(3), Person(4)]);
        game.Run(1);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Invitations_are_sent_one_a_second()
    {
        // The list is copied first because a tap can change the rows while Buttons is still
        // reading them.
        foreach (var button in Buttons().Take(3).ToList()) game.Tap(button);
        game.Tap(Buttons().First()); // a second press must have no effect
        // The first invitation leaves at once; the other two wait for their turn.
        Assert.Equal([1], sent.Select(each => each.Uid));
        game.Run(0.5);
        // Guest 1 has gone after half a second. Guests 2 and 3 are still waiting to be invited,
        // and guest 4 wasn't tapped.
        Assert.Equal(3, Buttons().Count());
        game.Run(3);
        Assert.Equal([1, 2, 3], sent.Select(each => each.Uid));
        // Pairs each invitation with the next one, here 1 with 2 and 2 with 3, and compares their
        // times.
        Assert.All(sent.Zip(sent.Skip(1)), pair => Assert.True(pair.Second.Time - pair.First.Time > 1));
        Assert.Single(Buttons());
    }

    /// <summary>
    /// The pauses cover the time in which the first row leaves and the next one moves to the same
    /// place.
    /// </summary>
    [Theory]
    [InlineData(0.2), InlineData(0.4), InlineData(0.6)]
    public void A_double_click_does_not_invite_the_next_player_who_moves_up(double pause)
    {
        var place = Buttons().First().Middle;
        game.Tap(place);
        game.Run(pause);
        game.Tap(place);
        game.Run(3);
        Assert.Equal([1], sent.Select(each => each.Uid));
        // After three seconds the same place belongs to guest 2, and a tap counts again.
        game.Tap(place);
        Assert.Equal([1, 2], sent.Select(each => each.Uid));
    }

    [Fact]
    public void An_invitation_sent_after_a_change_of_tab_fades_nobody_there()
    {
        panel.LoadList([Person(8), Person(9)], [Person(1), Person(2)]);
        foreach (var button in Buttons().ToList()) game.Tap(button);
        panel.Find<TabBar>()!.Selected = 1;
        // The second invitation leaves a little over a second after the first, when the friends'
        // tab is already open. Its fading must not hit the friend who is now in that row.
        game.Run(1.3);
        Assert.Equal([1, 2], sent.Select(each => each.Uid));
        Assert.All(game.All<ChallengeCell>(), cell => Assert.Equal(1, cell.Alpha));
    }

    [Fact]
    public void Friends_can_be_invited_from_their_own_tab()
    {
        panel.Find<TabBar>()!.Selected = 1;
        game.Run(0.5);
        game.Tap(Assert.Single(Buttons()));
        Assert.Equal(9, Assert.Single(sent).Uid);
        game.Run(0.5);
        Assert.Contains(game.All<Label>(), label => label.Plain == "Everybody here has been invited.");
    }

    [Fact]
    public void Without_friends_only_the_list_of_all_players_is_shown()
    {
        // Leaves the friends' tab selected, so that the panel has to go back to the other list in
        // a room without that tab.
        panel.Find<TabBar>()!.Selected = 1;
        panel.Close();
        game.Run(1);
        game.Get<LobbyModel>().SetRooms([new() { roomID = 2, roomType = RoomType.Classic }], level: 1);
        game.Model.RoomId = 2; // he has accepted an invitation to another table
        panel.Show();
        game.Run(1);
        Assert.Equal(4, Buttons().Count());
    }

    [Fact]
    public async Task The_server_tells_whom_a_player_can_invite()
    {
        await using var table = await PlayedTable.Join();
        await table.Invite();
        await table.Game.Until(() => table.Game.All<ChallengeCell>().Count() == 6); // computer players
        await table.Game.Run(1);
        table.Game.Snapshot("table-invite");
    }

    /// <summary>
    /// The query runs anew at each use, so it follows rows that disappear or move. Sleeping rows
    /// and cells are skipped because they can't be tapped.
    /// </summary>
    IEnumerable<Button> Buttons() => from row in panel.Find<RowList>()!.Content.Children
                                     where row.Awake
                                     from cell in row.Children
                                     where cell.Awake
                                     select cell.Find<Button>();

    static User Person(int id) => new() { uid = $"{id}", first_name = $"Guest {id}", platform = LoginPlatform.GUEST };
}
