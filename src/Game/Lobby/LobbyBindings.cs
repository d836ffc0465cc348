using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the lobby.</summary>
static class LobbyBindings
{
    public static void Bind(BindingTable table)
    {
        table.AddSingleton<LobbyModel>();
        table.On<LobbyUpdateRequestSignal>();
        table.On<LobbyUpdateResponseSignal>();
        table.On<LobbyUpdateSignal>();
        table.On<PlayNowRequestSignal>();
        table.On<PlayNowResponseSignal>();
        table.On<JoinRoomRequestSignal>();
        table.On<JoinRoomResponseSignal>();
        table.On<JoinRoomSignal>();
        table.On<LeaveRoomRequestSignal>();
        table.On<LeaveRoomResponseSignal>();
        table.On<LeaveRoomSignal>();
        table.On<TableListRequestSignal>();
        table.On<TableListResponseSignal>();
        table.On<TableListSignal>();
        table.On<CreateTableRequestSignal>();
        table.On<CreateTableResponseSignal>();
        table.On<CreateTableSignal>();
        table.On<ForbiddedRoomsUpdateResponseSignal>();
        table.On<ForbiddedRoomsUpdateSignal>();
        table.On<JoinFriendRequestSignal>();
        table.On<CheatRequestSignal>();
    }
}
