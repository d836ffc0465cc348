using Quellin.Controls;

namespace Quellin.Game.Tests;

public class LeavingTests
{
    [Fact]
    public async Task Leaving_a_running_game_must_be_confirmed()
    {
        await using var table = await PlayedTable.Join(room: 1);
        await Leave(table.Game);
        await table.Game.Until(() => table.Game.Scene == QuellinScenes.LobbyScene);

        table.Game.Get<JoinRoomRequestSignal>().Dispatch(1);
        await table.Game.Until(() => table.Game.Scene == QuellinScenes.GameScene && table.Model.isGameInProgress);
        await Leave(table.Game);
        await table.Game.Run(1);
        table.Game.Press("Keep playing");
        await table.Game.Run(3);
        Assert.Equal(QuellinScenes.GameScene, table.Game.Scene);
        await Leave(table.Game);
        await table.Game.Run(1);
        table.Game.Press("Leave");
        await table.Game.Until(() => table.Game.Scene == QuellinScenes.LobbyScene);
    }

    [Fact]
    public async Task Closing_the_window_in_a_game_must_be_confirmed()
    {
        await using var table = await PlayedTable.Join(room: 1);
        await table.Game.Until(() => table.Model.isGameInProgress);
        new MessagePopup("News", "Something else is open.", "Okay").Show(table.Game.Get<PopupManager>());
        table.Game.Stage.Close();
        await table.Game.Run(1);
        Assert.False(table.Game.Stage.Ended);
        table.Game.Press("Leave");
        await table.Game.Until(() => table.Game.Stage.Ended);
        Assert.Null(table.Game.Server.TableOf(1001));
    }

    [Fact]
    public async Task Closing_the_window_ends_the_game_even_if_the_connection_is_lost()
    {
        await using var table = await PlayedTable.Join(room: 1);
        var game = table.Game;
        game.AllowErrors();
        await game.Until(() => table.Model.isGameInProgress);
        game.Stage.Close();
        await game.Run(1);
        game.Get<INetworkService>().serverSendEnable = false; // the request doesn't leave
        game.Press("Leave");
        await game.Run(0.2);
        game.Server.Do("drop 1001");
        await game.Until(() => game.Stage.Ended, seconds: 2);
    }

    static async Task Leave(Client game)
    {
        Button? button = null;
        await game.Until(() => (button = game.Find<Button>(button => button.Name == "Leave")) != null && game.Stage.At(button.Middle) == button);
        game.Stage.Press(button!.Middle);
        game.Stage.Release(button.Middle);
    }
}
