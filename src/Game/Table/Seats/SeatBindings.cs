using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of what lies round the cards. Each table takes its own ones.</summary>
static class SeatBindings
{
    public static void Bind(BindingTable table)
    {
        table.AddTransient<GameTableInfoController>();
        table.AddTransient<DealerToken>();
        table.AddTransient<ProfileController>();
        table.AddTransient<PlayerView>();
        table.AddTransient<PlayerViewManager>();
        table.AddTransient<TableCardsPanelController>();
        table.AddTransient<TableInfoController>();
        table.AddTransient<HeaderController>();
        table.Mediate<HeaderController, HeaderMediator>();
        table.AddTransient<RoundResultController>();
        table.AddTransient<InactivePopup>();
        table.AddTransient<ChallengePanel>();
        table.Extend<InviteListRequestSignal>().Run<AskCommand<InviteListRequest>>();
        table.Extend<InviteListResponseSignal>().Run<TellCommand<InviteListResponse, InviteListSignal>>();
        table.Extend<InviteUserRequestSignal>().Run<InviteUserRequestCommand>();
        table.AddTransient<PlayersScroller>();
        table.AddTransient<SocialPanel>();
    }
}
