/*
 * Lets the player miss his turns on the real server until he loses his seat, then gets it back by
 * the button or by a new connection.
 */
namespace Quellin.Game.Tests;

public class AbsenceTests
{
    [Fact]
    public async Task After_three_missed_turns_a_button_returns_the_seat()
    {
        await using var table = await PlayedTable.Join(room: 1);
        // Nobody calls Answer here, so the player's turns run out by themselves.
        await table.Game.Until(() => table.Game.Shows("Sit Again"));
        await table.Game.Run(1);
        Assert.False(table.Game.Get<UserModel>().IsActive);
        table.Game.Get<PopupManager>().HandleBackButtonPressed(); // doesn't close the popup
        await table.Game.Run(1);
        table.Game.Press("Sit Again");
        await table.Game.Until(() => table.Game.Get<UserModel>().IsActive && !table.Game.Shows("Sit Again"));
    }

    [Fact]
    public async Task Reconnecting_returns_the_seat_automatically()
    {
        await using var table = await PlayedTable.Join(room: 1);
        await table.Game.Until(() => table.Game.Shows("Sit Again"));
        table.Game.Server.Do("drop 1001");
        // Nothing is pressed in this test; the reconnection alone has to make the user active and
        // remove the popup.
        await table.Game.Until(() => table.Game.Get<UserModel>().IsActive && !table.Game.Shows("Sit Again"));
    }
}
