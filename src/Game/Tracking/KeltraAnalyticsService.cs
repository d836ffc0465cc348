namespace Quellin.Game;

/// <summary>Gets the name by which the server's messages reach this copy of the game.</summary>
public interface IKeltraAnalyticsService
{
    void StartRequestPushToken(Action<string> successCallback);
}

/// <summary>A computer knows its name already, so the callback runs before this returns, and there is no request to end.</summary>
public sealed class KeltraAnalyticsService(NotificationFacade notifications) : IKeltraAnalyticsService
{
    public void StartRequestPushToken(Action<string> successCallback) => successCallback(notifications.RequestPushToken());
}
