using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the table.</summary>
static class TableBindings
{
    public static void Bind(BindingTable table)
    {
        CardBindings.Bind(table);
        SeatBindings.Bind(table);
        table.AddSingleton<GameModel>();
        table.AddSingleton<ActionQueueManager>();
        table.On<JoinTableRequestSignal>();
        table.On<JoinTableResponseSignal>();
        table.On<JoinTableSignal>();
        table.On<UserJoinedTableResponseSignal>();
        table.On<UserJoinedTableSignal>();
        table.On<SitRequestSignal>();
        table.On<GameStartCountdownResponseSignal>();
        table.On<GameStartCountdownSignal>();
        table.On<LeaveTableRequestSignal>();
        table.On<LeaveTableResponseSignal>();
        table.On<LeaveTableSignal>();
        table.On<LeaveTableNotifyResponseSignal>();
        table.On<LeaveTableNotifySignal>();
        table.On<UpdatedUserHandResponseSignal>();
        table.On<UpdatedUserHandSignal>();
        table.On<NextUserResponseSignal>();
        table.On<NextUserSignal>();
        table.On<ThrowCardRequestSignal>();
        table.On<ThrowCardResponseSignal>();
        table.On<ThrowCardSignal>();
        table.On<TurnResultResponseSignal>();
        table.On<TurnResultSignal>();
        table.On<RoundResultResponseSignal>();
        table.On<RoundResultSignal>();
        table.On<GameResultResponseSignal>();
        table.On<GameResultSignal>();
        table.On<FastGameEndResponseSignal>();
        table.On<FastGameEndSignal>();
        table.On<GameDataUpdateRequestSignal>();
        table.On<GameDataUpdateResponseSignal>();
        table.On<GameDataUpdateSignal>();
        table.On<InformUserPasiveResponseSignal>();
        table.On<InformUserActiveResponseSignal>();
        table.On<UserBecameInactiveSignal>();
        table.On<UpdatedUserInfoResponseSignal>();
        table.On<UpdatedUserInfoSignal>();
        table.On<RefreshUserInfoResponseSignal>().Run<RefreshUserInfoResponseCommand>();
        table.On<RefreshUserInfoSignal>();
        table.On<UserLeveledUpSignal>();
        table.On<UserProfileRequestSignal>();
        table.On<UserProfileResponseSignal>();
        table.On<UserProfileSignal>();
        table.On<NextBidderResponseSignal>();
        table.On<NextBidderSignal>();
        table.On<MakeBidRequestSignal>();
        table.On<MakeBidResponseSignal>();
        table.On<ServerReturnedBidSignal>();
        table.On<PlayerBidSignal>();
        table.On<ChooseTrumpTimerResponseSignal>();
        table.On<ChooseTrumpTimerSignal>();
        table.On<ChooseTrumpRequestSignal>();
        table.On<ChooseTrumpResponseSignal>();
        table.On<ChooseTrumpSignal>();
        table.On<ChooseRankRuleTimerResponseSignal>();
        table.On<ChooseRankRuleTimerSignal>();
        table.On<ChooseRankRuleRequestSignal>();
        table.On<ChooseRankRuleResponseSignal>();
        table.On<ChooseRankRuleSignal>();
        table.On<ChooseTrumpAndRankRuleTimerResponseSignal>();
        table.On<ChooseTrumpAndRankRuleTimerSignal>();
        table.On<ChooseTrumpAndRankRuleRequestSignal>();
        table.On<ChooseTrumpAndRankRuleResponseSignal>();
        table.On<ChooseTrumpAndRankRuleSignal>();
        table.On<ChooseKittyTimerResponseSignal>();
        table.On<ChooseKittyTimerSignal>();
        table.On<ChooseKittyRequestSignal>();
        table.On<ChooseKittyResponseSignal>();
        table.On<ChooseKittySignal>();
        table.On<CompleteKittyRequestSignal>();
        table.On<CompleteKittyResponseSignal>();
        table.On<CompleteKittySignal>();
    }
}
