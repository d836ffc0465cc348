namespace Quellin.Game.Tests;

static class Games
{
    const int NoBids = 15;

    /// <summary>Plays a game, loses it, and goes back to the lobby.</summary>
    /// <param name="leaves">False: he stays at the table until he has to go.</param>
    public static async Task LoseGame(this Client player, World world, bool leaves = true)
    {
        await player.EnterTable(NoBids);
        await player.Until(() => world.Server.TableOf(player.UserId)?.ShowTo(player.UserId).Game != null);
        world.Server.Do($"finish {player.UserId} lost");
        var hand = new TablePlayer(player, new(1));
        await player.Until(() =>
        {
            hand.Act();
            return player.Get<UserModel>().GameResultHistoryInSameTable.IsLoserInTotal;
        });
        if (leaves) player.Get<LeaveTableRequestSignal>().Dispatch();
        await player.Until(() => player.Scene == QuellinScenes.LobbyScene);
    }
}
