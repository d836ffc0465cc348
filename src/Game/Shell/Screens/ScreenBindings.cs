using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>The rows of the first screens, the settings and the messages.</summary>
static class ScreenBindings
{
    public static void Bind(BindingTable table)
    {
        table.Scene(QuellinScenes.IntroScene, () => new Intro());
        table.On<UserSettingsRequestSignal>();
        table.On<UserSettingsResponseSignal>();
        table.On<UserSettingsSignal>();
    }
}
