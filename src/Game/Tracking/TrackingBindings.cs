/*
 * Registers the tracking services, the add-ons that watch the lobby and the table, and the
 * commands that run on login signals. The game's other code depends on the interfaces, so another
 * implementation is chosen here alone.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

static class TrackingBindings
{
    public static void Bind(BindingTable bindings)
    {
        bindings.AddSingleton<IAttributionLayer, LocalAttribution>();
        bindings.AddSingleton<IAnalyticsLayer, LocalAnalytics>();
        bindings.AddSingleton<ICrashReporter, LocalCrashReporter>();
        // Must be a single instance, because it holds the running services that its users read
        // from Track and Analytics.
        bindings.AddSingleton<TrackingPackages>();
        bindings.AddSingleton<IHTrackManager, HTrackManager>();
        bindings.AddSingleton<IAttributionService, AttributionService>();
        bindings.AddSingleton<IKeltraAnalyticsService, KeltraAnalyticsService>();
        bindings.AddToLobby<LobbyTracking>();
        bindings.AddToTable<TableTracking>();
        bindings.AddStarted<CrashReportHelper>();
        bindings.AddStarted<GameTracking>();
        // This class and HTrackPingBehaviour work by subscribing in their constructors. They do
        // nothing until they are created, and no other class here asks for them.
        bindings.AddStarted<MilestoneTracking>();
        bindings.AddStarted<HTrackPingBehaviour>();
        bindings.On<HttpLoginSuccessSignal>().Run<ReportLoginCommand>();
        bindings.On<StartPostLoginProcedureSignal>().Run<SendSuccessEventCommand>();
    }
}
