using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class JoinRoomResponseCommand(JoinRoomResponse response, GameModel game, JoinRoomSignal joined) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        game.RoomId = response.roomID;
        joined.Dispatch(response);
    }
}
