/*
 * Copies two kinds of server updates into the lobby model: the player counts and the forbidden
 * rooms. Each command raises its signal last, so that listeners read the new values, and a failed
 * response neither changes the model nor raises anything.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class LobbyUpdateResponseCommand(LobbyUpdateResponse response, LobbyModel lobby, LobbyUpdateSignal updated) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        lobby.TotalUserCount = response.TotalUserCount;
        lobby.TreasureHuntPlayerCount = response.TreasureHuntUserCount;
        // A missing list counts as an empty one.
        lobby.UpdateRoomCCU(response.Rooms ?? []);
        updated.Dispatch();
    }
}

public sealed class ForbiddenRoomsUpdateResponseCommand(ForbiddenRoomsUpdateResponse response, LobbyModel lobby, ForbiddedRoomsUpdateSignal updated) : Command
{
    public override void Execute()
    {
        if (!response.isSuccess()) return;
        lobby.ForbiddenRooms = response.ForbiddenRooms;
        updated.Dispatch();
    }
}
