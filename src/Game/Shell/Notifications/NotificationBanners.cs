using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Adds the views of the notifications to the window, above every scene.</summary>
public sealed class NotificationBanners
{
    public NotificationBanners(Layers layers, INotificationService notifications, SwipeDetectedSignal swipe)
    {
        layers.Banners.Add(new DefaultNotificationView(notifications));
        layers.Banners.Add(new RoomUnlockedNotificationView(notifications));
        swipe.Add(direction =>
        {
            if (direction == SwipeDirection.Up) notifications.HideNotification();
        });
    }
}
