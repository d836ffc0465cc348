using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the lobby.</summary>
static class LobbyBindings
{
    public static void Bind(BindingTable table)
    {
        table.Scene(QuellinScenes.LobbyScene, game => new FancyLobbyView(game.GetRequiredService<ProfilePictureHelper>()));
        table.Mediate<FancyLobbyView, FancyLobbyMediator>();
        table.AddSingleton<LobbyModel>();
        table.AddSingleton<INotificationService, NotificationService>();
        table.AddSingleton<LobbySignals>();
        table.AddSingleton<Arrival>();
        table.On<LobbyUpdateRequestSignal>().Run<AskCommand<LobbyUpdateRequest>>();
        table.On<LobbyUpdateResponseSignal>().Run<LobbyUpdateResponseCommand>();
        table.On<LobbyUpdateSignal>();
        table.On<PlayNowRequestSignal>().Run<PlayNowRequestCommand>();
        table.On<PlayNowResponseSignal>();
        table.On<JoinRoomRequestSignal>().Run<JoinRoomRequestCommand>();
        table.On<JoinRoomResponseSignal>().Run<JoinRoomResponseCommand>();
        table.On<JoinRoomSignal>();
        table.On<LeaveRoomRequestSignal>().Run<AskCommand<LeaveRoomRequest>>();
        table.On<LeaveRoomResponseSignal>().Run<LeaveRoomResponseCommand>();
        table.On<LeaveRoomSignal>();
        table.On<RoomGroupChangeSignal>();
        table.On<TableListRequestSignal>().Run<AskCommand<TableListRequest>>();
        table.On<TableListResponseSignal>().Run<TellCommand<TableListResponse, TableListSignal>>();
        table.On<TableListSignal>();
        table.On<CreateTableRequestSignal>().Run<SendCommand<CreateTableRequest>>();
        table.On<CreateTableResponseSignal>().Run<CreateTableResponseCommand>();
        table.On<CreateTableSignal>();
        table.On<ForbiddedRoomsUpdateResponseSignal>().Run<ForbiddenRoomsUpdateResponseCommand>();
        table.On<ForbiddedRoomsUpdateSignal>();
        table.On<JoinFriendRequestSignal>().Run<JoinFriendRequestCommand>();
        table.On<CheatRequestSignal>().Run<CheatRequestCommand>();
    }
}
