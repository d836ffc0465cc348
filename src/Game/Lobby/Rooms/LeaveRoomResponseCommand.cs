/*
 * Takes the player out of the room in the models after the server has confirmed it, then tells the
 * listeners. A failed response changes nothing.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class LeaveRoomResponseCommand(LeaveRoomResponse response, UserModel userModel, GameModel game,
    RefreshUserInfoSignal refreshed, LeaveRoomSignal left) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        // Copied before the reset, so that listeners of the signal learn which room was left.
        response.RoomId = game.RoomId;
        game.ResetRoom();
        userModel.reconnectedWhilePlaying = false;
        var user = userModel.user;
        long before = user.chips;
        user.chips = response.chips;
        if (before != user.chips) refreshed.Dispatch(before, user.Cash);
        left.Dispatch(response);
    }
}
