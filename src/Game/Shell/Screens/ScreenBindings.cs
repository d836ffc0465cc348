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
        table.AddSingleton<SettingsModel>();
        table.On<UserSettingsRequestSignal>().Run<UserSettingsRequestCommand>();
        table.On<UserSettingsResponseSignal>().Run<UserSettingsResponseCommand>();
        table.On<UserSettingsSignal>();
    }
}
