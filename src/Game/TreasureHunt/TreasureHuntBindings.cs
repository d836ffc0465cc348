/*
 * Connects the event to the rest of the game. Bind registers the shared model, the scene and the
 * helpers around it, then ties the signals for requests and responses to the commands that handle
 * them. A request thus runs from signal to command, and its answer comes back through a response
 * signal of its own.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

static class TreasureHuntBindings
{
    public static void Bind(BindingTable bindings)
    {
        // A single instance, because the curtains, the results and the other parts must see the
        // same step, lives and pending result.
        bindings.AddSingleton<TreasureHuntModel>();
        bindings.AddSingleton<HuntSignals>();
        // CreateInstance builds a new view at each call and takes its constructor arguments from
        // the services.
        bindings.Scene(QuellinScenes.TreasureHuntScene, services => ActivatorUtilities.CreateInstance<TreasureHuntView>(services));
        bindings.Mediate<TreasureHuntView, TreasureHuntMediator>();
        // All its work is done in the constructor, and it has no members to call, so it must be
        // created without anyone asking for it.
        bindings.AddStarted<TreasureHuntCurtains>();
        bindings.AddSingleton<TreasureHuntResults>();
        bindings.AddStarted<TreasureHuntEntrance>();
        bindings.AddToLobby<LobbyTreasureHunt>();
        bindings.Mediate<TreasureHuntRoomController, TreasureHuntCardMediator>();
        bindings.AddArrivalStep<TreasureHuntIntro>(ArrivalOrder.TreasureHuntIntro);
        bindings.AddArrivalStep<TreasureHuntOver>(ArrivalOrder.TreasureHuntOver);
        bindings.AddInboxAction<TreasureHuntBehaviour>(InboxActionType.TreasureHunt);
        bindings.On<JoinTreasureHuntRequestSignal>().Run<JoinTreasureHuntRequestCommand>();
        bindings.On<JoinTreasureHuntResponseSignal>().Run<JoinTreasureHuntResponseCommand>();
        bindings.On<JoinStepRequestSignal>().Run<JoinStepRequestCommand>();
        bindings.On<JoinStepResponseSignal>().Run<JoinStepResponseCommand>();
        // Passes the answer on as OpponentsFoundSignal, which the curtains listen to.
        bindings.On<OpponentsFoundResponseSignal>().Run<ForwardResponseCommand<OpponentsFoundResponse, OpponentsFoundSignal>>();
        // This signal carries no data, so the general command for empty requests is enough.
        bindings.On<LeaveSearchOpponentRequestSignal>().Run<SendEmptyRequestCommand<LeaveSearchOpponentRequest>>();
        bindings.On<ReadyToPlayRequestSignal>().Run<SendEmptyRequestCommand<ReadyToPlayRequest>>();
        bindings.On<ReadyToPlayResponseSignal>().Run<ReadyToPlayResponseCommand>();
        bindings.On<BuyLivesRequestSignal>().Run<BuyLivesRequestCommand>();
        bindings.On<BuyLivesResponseSignal>().Run<BuyLivesResponseCommand>();
        bindings.On<TreasureHuntGameEndStateResponseSignal>().Run<TreasureHuntGameEndStateResponseCommand>();
        bindings.On<TreasureHuntEventUpdateResponseSignal>().Run<TreasureHuntEventUpdateResponseCommand>();
        bindings.On<NotifyUserLostTreasureHuntProgressResponseSignal>().Run<NotifyUserLostTreasureHuntProgressResponseCommand>();
        bindings.On<TreasureHuntChestEndRequestSignal>().Run<SendEmptyRequestCommand<TreasureHuntChestEndRequest>>();
        bindings.On<TreasureHuntChestEndResponseSignal>().Run<TreasureHuntChestEndResponseCommand>();
    }
}
