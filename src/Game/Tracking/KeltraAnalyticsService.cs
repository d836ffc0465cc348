namespace Quellin.Game;

/// <summary>Requests the token for push notifications.</summary>
public interface IKeltraAnalyticsService
{
    void StartRequestPushToken(Action<string> successCallback);
}

/// <summary>The token is created on this computer, so the callback runs before the method returns.</summary>
public sealed class KeltraAnalyticsService(NotificationFacade notifications) : IKeltraAnalyticsService
{
    public void StartRequestPushToken(Action<string> successCallback) => successCallback(notifications.RequestPushToken());
}
