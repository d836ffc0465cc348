/*
 * Leaves a table through the button or by closing the window, as a client that plays against its
 * own server. The tests join room 1 and wait with Until for a scene, a running game or the end of
 * the stage, since the answers take time. Account 1001 is the player's, so the server can be asked
 * afterwards for its table and chips.
 */
using Quellin.Controls;

namespace Quellin.Game.Tests;

public class LeavingTests
{
    [Fact]
    public async Task Leaving_a_running_game_must_be_confirmed()
    {
        await using var table = await PlayedTable.Join(room: 1);
        // No game is running yet, so this must lead to the lobby without a question. The same
        // button asks once isGameInProgress is true.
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
        // A popup that is already open must not hold back the question: "Leave" has to be there to
        // press a second later.
        new MessagePopup("News", "Something else is open.", "Okay").Show(table.Game.Get<PopupManager>());
        table.Game.Stage.Close();
        await table.Game.Run(1);
        Assert.False(table.Game.Stage.Ended);
        table.Game.Press("Leave");
        await table.Game.Until(() => table.Game.Stage.Ended);
        Assert.Null(table.Game.Server.TableOf(1001));
    }

    [Fact]
    public async Task Closing_the_window_twice_costs_the_bet_but_a_double_click_only_asks()
    {
        await using var table = await PlayedTable.Join(room: 1);
        var game = table.Game;
        await game.Until(() => table.Model.isGameInProgress);
        await game.Run(2);
        int chips = (int)game.Server.AccountOf(1001).Chips;
        // The second close follows after 0.4 seconds and counts as a double click, so the window
        // stays. After another second a close is meant seriously and ends the game without a press
        // on "Leave".
        game.Stage.Close();
        await game.Run(0.4);
        game.Stage.Close();
        await game.Run(1);
        Assert.False(game.Stage.Ended);
        game.Stage.Close();
        game.Stage.Close();
        await game.Until(() => game.Stage.Ended, seconds: 1);
        // The player has left the server's table, and the account is 100 chips poorer than during
        // the game.
        Assert.Equal((null, chips - 100), (game.Server.TableOf(1001), game.Server.AccountOf(1001).Chips));
    }

    /// <summary>
    /// The seconds are the longest wait allowed after "Leave": 2 if the connection is cut, 4 if it
    /// stands but the request never reaches the server.
    /// </summary>
    [Theory]
    [InlineData(true, 2), InlineData(false, 4)]
    public async Task Closing_the_window_ends_the_game_even_if_the_server_does_not_answer(bool isLineCut, double seconds)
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
        if (isLineCut) game.Server.Do("drop 1001");
        await game.Until(() => game.Stage.Ended, seconds);
    }

    static async Task Leave(Client game)
    {
        Button? button = null;
        // Waits until the button is also the topmost control at its middle. Otherwise the press
        // would land on whatever still covers it, such as a popup that is fading out.
        await game.Until(() => (button = game.Find<Button>(button => button.Name == "Leave")) != null && game.Stage.At(button.Middle) == button);
        game.Stage.Press(button!.Middle);
        game.Stage.Release(button.Middle);
    }
}
