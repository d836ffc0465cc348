/*
 * Handles entering a treasure hunt, entering one of its steps and confirming that the player is
 * ready. Request commands only check and send; response commands write the server's answer to the
 * models and then change the scene or dispatch a signal. The flag reconnectedWhilePlaying decides
 * whether a join is a fresh entry or a return after a lost connection.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class JoinTreasureHuntRequestCommand(TreasureHuntModel hunt, UserModel userModel, INetworkService network,
    INotificationService notifications) : Command
{
    public override void Execute()
    {
        // The limit itself is enough: with a limit of 10, level 10 joins, while level 9 gets the
        // notification and nothing is sent.
        if (userModel.user.level >= hunt.LevelLimit) network.Send(new JoinTreasureHuntRequest());
        else notifications.AddNotification($"Sorry, you need to be at least Level {hunt.LevelLimit}");
    }
}

/// <summary>
/// Opens the map, unless the player returns to a running game. If he returns to the map itself, it opens again, because the lost connection
/// may have interrupted anything on it.
/// </summary>
public sealed class JoinTreasureHuntResponseCommand(JoinTreasureHuntResponse response, TreasureHuntModel hunt, UserModel userModel,
    LobbyModel lobby, KeltraDirector director, LeaveRoomRequestSignal leave, SpecialOfferController offers, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        offers.ResetProducts(); // they belonged to the previous table
        // Fills the model and returns false if there is no map to show. The player then leaves the
        // room, unless he has just reconnected to a running game.
        if (!hunt.FromResponse(response, userModel.user.uid ?? ""))
        {
            logger.W("The treasure hunt has no map that could be shown.");
            if (!userModel.reconnectedWhilePlaying) leave.Dispatch();
            return;
        }
        var type = response.Rule!.GameType;
        // A game type combines the game and the solo mode, and is split here. TambleSolo gives
        // IsSolo true and the type Tamble; QuellinSolo gives true and Quellin.
        hunt.IsSolo = type is GameType.TambleSolo or GameType.QuellinSolo;
        // The lobby's entry gets the same type, so that both models agree. Any type other than the
        // two Tamble ones counts as Quellin.
        hunt.GameType = lobby.TreasureHunt.gameType = type is GameType.Tamble or GameType.TambleSolo ? GameType.Tamble : GameType.Quellin;
        bool isReturning = userModel.reconnectedWhilePlaying;
        // The player is going back to a table, so the map must not open over it. The flag stays
        // set on this path.
        if (isReturning && response.UserState!.UserStateAction == TreasureHuntUserState.Table) return;
        // Cleared only after it was copied to isReturning, which the scene change still needs in
        // order to open the map again.
        userModel.reconnectedWhilePlaying = false;
        director.ChangeScene(QuellinScenes.TreasureHuntScene, again: isReturning);
    }
}

public sealed class JoinStepRequestCommand(int step, INetworkService network) : Command
{
    public override void Execute() => network.Send(new JoinStepRequest(step));
}

public sealed class JoinStepResponseCommand(JoinStepResponse response, TreasureHuntModel hunt, UserModel userModel,
    JoinStepSignal joined) : Command
{
    public override void Execute()
    {
        // With no steps the clamp below would get a maximum of 0 under its minimum of 1 and throw.
        if (!response.isSuccess() || hunt.TotalSteps == 0) return;
        // The server sends the new total, not a difference.
        userModel.user.chips = response.NewChipAmount;
        // Keeps the step on the map: with 10 steps, 0 becomes 1 and 12 becomes 10.
        hunt.User.CurrentStep = Math.Clamp(response.Step, 1, hunt.TotalSteps);
        hunt.NextChestTime = response.NextChestTime;
        joined.Dispatch(response);
    }
}

/// <summary>The server asks whether the player is still there, and this confirms it.</summary>
public sealed class ReadyToPlayResponseCommand(ReadyToPlayResponse response, INetworkService network, ReadyToPlaySignal ready) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        // Listeners hear of it first, then the confirmation goes out at once, without waiting for
        // the player to do anything.
        ready.Dispatch(response);
        network.Send(new ReadyToPlayRequest());
    }
}
