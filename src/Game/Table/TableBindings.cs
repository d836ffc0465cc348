/*
 * Connects the game table to the container and to the message signals. Bind first takes in the
 * cards and the seats, then registers the scene, the panels and the shared state, and last ties
 * signals to the commands that they run. The seats depend on singletons registered here, such as
 * GameModel and ActionQueueManager, so a change of lifetime reaches beyond this class.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

static class TableBindings
{
    public static void Bind(BindingTable bindings)
    {
        CardBindings.Bind(bindings);
        SeatBindings.Bind(bindings);
        // The method is handed over, not called, so binding creates no screen yet.
        bindings.Scene(QuellinScenes.GameScene, AddOns.MakeTable<GameScreen>);
        bindings.Mediate<GameScreen, GameScreenMediator>();
        bindings.AddTransient<TableParts>();
        bindings.AddTransient<BidPanel>();
        bindings.AddTransient<SoloBidPanel>();
        bindings.AddTransient<TrumpPanel>();
        bindings.AddTransient<RankRulePanel>();
        bindings.AddTransient<TrumpAndRankRulePanel>();
        bindings.AddTransient<GameResultController>();
        bindings.Mediate<LevelUpPopup, LevelUpPopupMediator>();
        bindings.AddTransient<FastGameEndController>();
        // The delegate is shared, but each call asks the container again; whether the caller gets
        // a new timer depends on how CountDownTimer itself is registered.
        bindings.AddSingleton<Func<CountDownTimer>>(services => services.GetRequiredService<CountDownTimer>);
        bindings.AddSingleton<TableNews>();
        bindings.AddSingleton<TableServices>();
        // One model for the whole table: the seats read the solo state and the rank rule from it,
        // and the social panel's factory reads whether it is a practice game. If it were
        // transient, each of them would look at a model of its own.
        bindings.AddSingleton<GameModel>();
        bindings.AddSingleton<TableGuard>();
        // Has to stay a singleton: the seats put their bubbles into this one queue. With a queue
        // for each seat, quick bids would no longer wait for one another.
        bindings.AddSingleton<ActionQueueManager>();
        bindings.On<JoinTableRequestSignal>().Run<SendCommand<JoinTableRequest>>();
        bindings.On<JoinTableResponseSignal>().Run<JoinTableResponseCommand>();
        bindings.On<UserJoinedTableResponseSignal>().Run<UserJoinedTableResponseCommand>();
        bindings.On<SitRequestSignal>().Run<SitRequestCommand>();
        // The signal that starts the command and the one in its type arguments are different types
        // with similar names, here with and without "Response". Keep them apart when adding a
        // message of this kind.
        bindings.On<GameStartCountdownResponseSignal>().Run<ForwardResponseCommand<GameStartCountdownResponse, GameStartCountdownSignal>>();
        bindings.On<LeaveTableRequestSignal>().Run<SendEmptyRequestCommand<LeaveTableRequest>>();
        bindings.On<LeaveTableResponseSignal>().Run<LeaveTableResponseCommand>();
        bindings.On<LeaveTableNotifyResponseSignal>().Run<LeaveTableNotifyResponseCommand>();
        bindings.On<UpdatedUserHandResponseSignal>().Run<UpdatedUserHandResponseCommand>();
        bindings.On<NextUserResponseSignal>().Run<ForwardResponseCommand<NextUserResponse, NextUserSignal>>();
        bindings.On<ThrowCardRequestSignal>().Run<SendCommand<ThrowCardRequest>>();
        bindings.On<ThrowCardResponseSignal>().Run<ForwardResponseCommand<ThrowCardResponse, ThrowCardSignal>>();
        bindings.On<TurnResultResponseSignal>().Run<TurnResultResponseCommand>();
        bindings.On<RoundResultResponseSignal>().Run<RoundResultResponseCommand>();
        bindings.On<GameResultResponseSignal>().Run<GameResultResponseCommand>();
        bindings.On<FastGameEndResponseSignal>().Run<ForwardResponseCommand<FastGameEndResponse, FastGameEndSignal>>();
        bindings.On<GameDataUpdateRequestSignal>().Run<SendEmptyRequestCommand<GameDataUpdateRequest>>();
        bindings.On<GameDataUpdateResponseSignal>().Run<GameDataUpdateResponseCommand>();
        bindings.On<InformUserPasiveResponseSignal>().Run<InformUserPasiveResponseCommand>();
        bindings.On<InformUserActiveResponseSignal>().Run<InformUserActiveResponseCommand>();
        bindings.On<UpdatedUserInfoResponseSignal>().Run<UpdatedUserInfoResponseCommand>();
        bindings.On<RefreshUserInfoResponseSignal>().Run<RefreshUserInfoResponseCommand>();
        bindings.On<NextBidderResponseSignal>().Run<ForwardResponseCommand<NextBidderResponse, NextBidderSignal>>();
        bindings.On<MakeBidRequestSignal>().Run<SendCommand<MakeBidRequest>>();
        bindings.On<MakeBidResponseSignal>().Run<MakeBidResponseCommand>();
        // The timers for choosing the trump, the rank rule or both run the same generic command
        // and differ only in its type arguments, so a change to AskBidWinnerCommand affects all
        // three.
        bindings.On<ChooseTrumpTimerResponseSignal>().Run<AskBidWinnerCommand<ChooseTrumpTimerResponse, ChooseTrumpTimerSignal>>();
        bindings.On<ChooseTrumpRequestSignal>().Run<SendCommand<ChooseTrumpRequest>>();
        bindings.On<ChooseTrumpResponseSignal>().Run<ChooseTrumpResponseCommand>();
        bindings.On<ChooseRankRuleTimerResponseSignal>()
            .Run<AskBidWinnerCommand<ChooseRankRuleTimerResponse, ChooseRankRuleTimerSignal>>();
        // The request for the trump alone uses SendCommand, but those with a rank rule have
        // commands of their own. A change to how choices are sent has to be checked in each of
        // them.
        bindings.On<ChooseRankRuleRequestSignal>().Run<ChooseRankRuleRequestCommand>();
        bindings.On<ChooseRankRuleResponseSignal>().Run<ChooseRankRuleResponseCommand>();
        bindings.On<ChooseTrumpAndRankRuleTimerResponseSignal>()
            .Run<AskBidWinnerCommand<ChooseTrumpAndRankRuleTimerResponse, ChooseTrumpAndRankRuleTimerSignal>>();
        bindings.On<ChooseTrumpAndRankRuleRequestSignal>().Run<ChooseTrumpAndRankRuleRequestCommand>();
        bindings.On<ChooseTrumpAndRankRuleResponseSignal>().Run<ChooseTrumpAndRankRuleResponseCommand>();
        bindings.On<ChooseKittyTimerResponseSignal>().Run<ChooseKittyTimerResponseCommand>();
        bindings.On<ChooseKittyRequestSignal>().Run<SendCommand<ChooseKittyRequest>>();
        bindings.On<ChooseKittyResponseSignal>().Run<ForwardResponseCommand<ChooseKittyResponse, ChooseKittySignal>>();
        bindings.On<CompleteKittyRequestSignal>().Run<SendCommand<CompleteKittyRequest>>();
        bindings.On<CompleteKittyResponseSignal>().Run<CompleteKittyResponseCommand>();
    }
}
