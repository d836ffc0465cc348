using Quellin.Engine;

namespace Quellin.Game;

/// <summary>
/// Where the server would send its messages while the game is closed. A computer has no such service, so this copy of the game gets a
/// name of its own, once.
/// </summary>
public sealed class NotificationFacade(Preferences preferences)
{
    const string Key = "PushToken";

    public string RequestPushToken()
    {
        if (!preferences.Has(Key)) preferences.Set(Key, Guid.NewGuid().ToString());
        return preferences.Get(Key, "");
    }
}
