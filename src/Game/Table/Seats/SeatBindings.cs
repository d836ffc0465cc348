/*
 * Registers what the seats and the panels round the table are made of, and ties the signals for
 * invitations and for the player's activity to their commands. TableBindings calls Bind while it
 * sets up the table; the container makes the objects later, when they are asked for.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

static class SeatBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddTransient<GameTableInfoController>();
        bindings.AddTransient<DealerToken>();
        bindings.AddTransient<ProfileController>();
        // Transient, because PlayerViewManager takes four views: each parameter gets an instance
        // of its own, where a singleton would put the same view at all four seats.
        bindings.AddTransient<PlayerView>();
        bindings.AddTransient<PlayerViewManager>();
        bindings.AddTransient<TableCardsPanelController>();
        bindings.AddTransient<TableInfoController>();
        bindings.AddTransient<HeaderController>();
        bindings.Mediate<HeaderController, HeaderMediator>();
        bindings.AddTransient<RoundResultController>();
        bindings.AddTransient<InactivePopup>();
        bindings.Mediate<InactivePopup, InactivePopupMediator>();
        bindings.On<InformUserActiveRequestSignal>().Run<SendEmptyRequestCommand<InformUserActiveRequest>>();
        bindings.AddTransient<ChallengePanel>();
        bindings.On<InviteListRequestSignal>().Run<SendEmptyRequestCommand<InviteListRequest>>();
        bindings.On<InviteListResponseSignal>().Run<ForwardResponseCommand<InviteListResponse, InviteListSignal>>();
        bindings.On<InviteUserRequestSignal>().Run<InviteUserRequestCommand>();
        bindings.AddTransient<PlayersScroller>();
        bindings.AddTransient<PlayersPanel>();
        bindings.AddTransient(MakeSocialPanel);
        bindings.AddToTable<TablePeople>();
    }

    /// <summary>
    /// The choice is made when the panel is created, so GameModel must know by then whether this is
    /// a practice game. Chat, emojis and the players panel are requested only outside practice.
    /// </summary>
    static SocialPanel MakeSocialPanel(IServiceProvider services) => services.GetRequiredService<GameModel>().IsPractice
        ? new(services.GetRequiredService<PlayersScroller>())
        : new(services.GetRequiredService<ChatView>(), services.GetRequiredService<EmojiPanel>(),
            services.GetRequiredService<PlayersPanel>(), services.GetRequiredService<SwitchedSettings>(),
            services.GetRequiredService<CloseSocialPanelSignal>());
}
