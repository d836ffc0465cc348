/*
 * Checks the list of people at a table as it is seen by a watcher who then becomes a player.
 */
namespace Quellin.Game.Tests;

public class PeopleTests
{
    [Fact]
    public void Watchers_are_marked_in_the_list_of_players()
    {
        using var table = new ToldTable(watches: true);
        var panel = table.All<GameScreen>().Single().Panels.Children.OfType<SocialPanel>().Single();
        panel.Open();
        panel.Find<Controls.TabBar>()!.Selected = 2;
        table.Run(1);
        Assert.All(table.Model.spectators!, watcher => Assert.True(watcher.IsSpectator));
        // Players come first in seat order, then the watchers.
        Assert.Equal(["Guest4", "Guest1", "Guest2", "Guest3", "Guest1001"], Names());

        // The message replaces the whole list, so the guests it doesn't name must disappear, and
        // the user moves from the watchers to the players.
        table.Tell(new JoinTableResponse { roomID = 1, Players = [ToldTable.Person(4), ToldTable.Person(1001)], Spectators = [] });
        table.Run(1);
        Assert.Equal(["Guest4", "Guest1001"], Names());

        IEnumerable<string> Names() => table.All<PlayerScrollerCell>().Select(cell => cell.Name);
    }
}
