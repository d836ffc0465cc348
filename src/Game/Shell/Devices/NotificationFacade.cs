using Quellin.Engine;

namespace Quellin.Game;

/// <summary>The token for push notifications. A computer has no such service, so this installation creates a random token once.</summary>
public sealed class NotificationFacade(Preferences preferences)
{
    const string Key = "PushToken";

    public string RequestPushToken()
    {
        if (!preferences.Has(Key)) preferences.Set(Key, Guid.NewGuid().ToString());
        return preferences.Get(Key, "");
    }
}
