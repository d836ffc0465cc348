/*
 * Registers what the lobby needs: its scene, view and mediator, shared state, the steps and
 * prompts on arrival, and the commands that run when a signal is dispatched. Request signals
 * mostly lead to commands that send a message, and response signals to commands that handle the
 * answer. A signal without a binding here or elsewhere would run no command.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

static class LobbyBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.Scene(QuellinScenes.LobbyScene, AddOns.MakeLobby);
        bindings.Mediate<FancyLobbyView, FancyLobbyMediator>();
        // It has to outlive the view, because it remembers the carousel's position, the chosen
        // stake and the bet slider between visits.
        bindings.AddSingleton<LobbyModel>();
        bindings.AddSingleton<LobbySignals>();
        bindings.AddSingleton<Arrival>();
        // Steps and prompts are each registered with an explicit order value, so a new one needs
        // its place in ArrivalOrder or PromptOrder.
        bindings.AddArrivalStep<NewDayStep>(ArrivalOrder.NewDay);
        bindings.AddArrivalStep<StartMusic>(ArrivalOrder.Music);
        bindings.AddArrivalStep<LobbyPrompts>(ArrivalOrder.Prompts);
        bindings.AddPrompt<FacebookPrompt>(PromptOrder.Facebook);
        bindings.AddPrompt<RatingPrompt>(PromptOrder.Rating);
        // Requests that carry no data share this generic command; only the message type differs.
        bindings.On<LobbyUpdateRequestSignal>().Run<SendEmptyRequestCommand<LobbyUpdateRequest>>();
        bindings.On<LobbyUpdateResponseSignal>().Run<LobbyUpdateResponseCommand>();
        bindings.On<PlayNowRequestSignal>().Run<PlayNowRequestCommand>();
        bindings.On<JoinRoomRequestSignal>().Run<JoinRoomRequestCommand>();
        bindings.On<JoinRoomResponseSignal>().Run<JoinRoomResponseCommand>();
        bindings.On<LeaveRoomRequestSignal>().Run<SendEmptyRequestCommand<LeaveRoomRequest>>();
        bindings.On<LeaveRoomResponseSignal>().Run<LeaveRoomResponseCommand>();
        bindings.On<TableListRequestSignal>().Run<SendEmptyRequestCommand<TableListRequest>>();
        // The response is only passed on as a TableListSignal, so it needs no command class of its
        // own.
        bindings.On<TableListResponseSignal>().Run<ForwardResponseCommand<TableListResponse, TableListSignal>>();
        // Transient, so each resolved panel is a new one and shares no state with an earlier one.
        bindings.AddTransient<CreateTablePanel>();
        bindings.AddToLobby<OwnTables>();
        bindings.Mediate<CreateTablePanel, CreateTablePanelMediator>();
        bindings.On<CreateTableRequestSignal>().Run<SendCommand<CreateTableRequest>>();
        bindings.On<CreateTableResponseSignal>().Run<CreateTableResponseCommand>();
        bindings.On<ForbiddedRoomsUpdateResponseSignal>().Run<ForbiddenRoomsUpdateResponseCommand>();
        bindings.On<JoinFriendRequestSignal>().Run<JoinFriendRequestCommand>();
    }
}
