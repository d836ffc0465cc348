/*
 * Writes the results into the seated players, resets the game, then updates the user's own data
 * and notifies the listeners. A failed response does none of this, not even the reset.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Updates everybody's chips and level at the end of a game.</summary>
public sealed class GameResultResponseCommand(GameResultResponse response, GameModel game, UserModel userModel,
    UserLeveledUpSignal leveledUp, GameResultSignal updated) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        foreach (var result in response.results ?? []) ShowAtSeat(result);
        bool isPlayer = game.IsUserPlayer();
        // Read before GameReset, like the seats above, since both depend on the game that is about
        // to be reset. Stays null for a spectator.
        var own = isPlayer ? response.ResultOf(game.MyPosition) : null;
        game.GameReset();
        if (own != null) TakeIn(own);
        updated.Dispatch(isPlayer, response);
    }

    void ShowAtSeat(GameResult result)
    {
        if (game.GetUserFromPosition(result.position) is { } player) (player.chips, player.level) = (result.chipsUpdated, result.level);
    }

    void TakeIn(GameResult own)
    {
        var user = userModel.user;
        // Compared before user.level is overwritten below. A practice game can get this far, but
        // stores nothing.
        if (own.level > user.level) leveledUp.Dispatch(own.level);
        if (game.IsPractice) return;
        user.level = own.level;
        if (!game.IsTreasureHunt) user.chips = own.chipsUpdated; // there the next message tells how much of it is a prize
        userModel.experiencePercentage = own.experiencePercentage;
        userModel.GameResultHistoryInSameTable.AddResult(own);
    }
}
