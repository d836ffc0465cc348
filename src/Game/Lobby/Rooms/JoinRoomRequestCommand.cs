/*
 * Sends the join request for the chosen room and notes in the game model how the game began. The
 * practice room has its own request, which carries no id.
 */
using Quellin.Framework;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class JoinRoomRequestCommand(int roomId, INetworkService network, GameModel game) : Command
{
    public override void Execute()
    {
        network.Send(roomId == Room.Practice.roomID ? new JoinPracticeRoomRequest() : new JoinRoomRequest(roomId));
        game.startType = GameStartType.PLAY_NOW_ROOM;
        game.startTypeHTrack = GameStartTypeHTrack.RoomClick;
    }
}
