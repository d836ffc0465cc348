/*
 * Registers the game's start screen, popups and settings with the binding table: how a scene is
 * built, which mediator serves which view and which command runs on a signal. Bind is the entry
 * point and hands over to BindDeveloperScreens for builds that aren't for production. The settings
 * views are transient while SettingsModel is a singleton, so every new view works on the same
 * settings.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

static class ScreenBindings
{
    public static void Bind(BindingTable bindings)
    {
        // HasFacebook is read when the scene is built, not while the bindings are made.
        bindings.Scene(QuellinScenes.IntroScene, services => new IntroScreen(services.GetRequiredService<GameServer>().HasFacebook));
        bindings.Mediate<IntroScreen, IntroScreenMediator>();
        bindings.Mediate<PopupExit, PopupExitMediator>();
        bindings.AddStarted<Announcements>();
        // Production builds have neither the tools nor the socket test scene, so code that runs
        // there can't count on them.
        if (BuildInfo.BuildType != BuildType.PRODUCTION) BindDeveloperScreens(bindings);
        bindings.AddSingleton<RatePopupLogic>();
        bindings.AddSingleton<IntroExits>();
        bindings.AddSingleton<LoginExplainer>();
        bindings.AddSingleton<PrivacyPages>();
        bindings.On<PrivacyPageSignal>().Run<PrivacyPageCommand>();
        bindings.AddSingleton<SettingsModel>();
        bindings.AddSingleton<SwitchedSettings>();
        bindings.AddTransient<SettingsView>();
        bindings.AddTransient<SettingsPanel>();
        bindings.AddTransient<FeedbackView>();
        bindings.AddSingleton<FeedbackService>();
        bindings.Mediate<FeedbackView, FeedbackMediator>();
        bindings.AddToLobby<LobbySettings>();
        bindings.AddToTable<TableSettings>();
        bindings.Mediate<SettingsView, SettingsViewMediator>();
        bindings.Mediate<SettingsPanel, SettingsPanelMediator>();
        bindings.On<UserSettingsRequestSignal>().Run<UserSettingsRequestCommand>();
        bindings.On<UserSettingsResponseSignal>().Run<UserSettingsResponseCommand>();
    }

    static void BindDeveloperScreens(BindingTable bindings)
    {
        bindings.AddStarted<DeveloperTools>();
        bindings.Scene(QuellinScenes.SocketTestScene, _ => new TestView());
        bindings.Mediate<TestView, TestMediator>();
    }
}
