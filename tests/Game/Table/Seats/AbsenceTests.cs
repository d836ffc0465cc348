namespace Quellin.Game.Tests;

public class AbsenceTests
{
    [Fact]
    public async Task Who_misses_three_turns_takes_his_seat_back_with_one_button()
    {
        await using var table = await PlayedTable.Join(room: 1);
        await table.Game.Until(() => table.Game.Shows("Sit Again"));
        await table.Game.Run(1);
        Assert.False(table.Game.Get<UserModel>().IsActive);
        table.Game.Get<PopupManager>().HandleBackButtonPressed(); // doesn't close the popup
        await table.Game.Run(1);
        table.Game.Press("Sit Again");
        await table.Game.Until(() => table.Game.Get<UserModel>().IsActive && !table.Game.Shows("Sit Again"));
    }

    [Fact]
    public async Task Who_reconnects_has_his_seat_back_without_a_button()
    {
        await using var table = await PlayedTable.Join(room: 1);
        await table.Game.Until(() => table.Game.Shows("Sit Again"));
        table.Game.Server.Do("drop 1001");
        await table.Game.Until(() => table.Game.Get<UserModel>().IsActive && !table.Game.Shows("Sit Again"));
    }
}
