using Microsoft.Extensions.DependencyInjection;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the first screens, the settings and the messages.</summary>
static class ScreenBindings
{
    public static void Bind(BindingTable table)
    {
        table.Scene(QuellinScenes.IntroScene, game => new IntroScreen(game.GetRequiredService<GameServer>().HasFacebook));
        table.Mediate<IntroScreen, IntroScreenMediator>();
        table.Mediate<PopupExit, PopupExitMediator>();
        table.AddSingleton<Announcements>();
        table.AddSingleton<DeveloperTools>();
        table.AddSingleton<RatePopupLogic>();
        table.AddSingleton<Wishes>();
        table.AddSingleton<ReportService>();
        table.AddSingleton<LoginExplainer>();
        table.AddSingleton<PrivacyPages>();
        table.On<PrivacyPageSignal>().Run<PrivacyPageCommand>();
        table.AddSingleton<SettingsModel>();
        table.AddSingleton<SwitchedSettings>();
        table.Mediate<SettingsView, SettingsViewMediator>();
        table.Mediate<SettingsPanel, SettingsPanelMediator>();
        table.On<UserSettingsRequestSignal>().Run<UserSettingsRequestCommand>();
        table.On<UserSettingsResponseSignal>().Run<UserSettingsResponseCommand>();
        table.On<UserSettingsSignal>();
    }
}
