/*
 * Feeds one notification service with three banners: an ordinary one at once, then two with
 * instant priority after 1.5 and 3 seconds. Two views listen to the same service, one for ordinary
 * banners and one for unlocked rooms, and they are added before the first banner is sent.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Game;
using Quellin.Look;

namespace Quellin.Gallery;

/// <summary>Banners: an urgent one replaces the first, and is closed by its button.</summary>
sealed class NewsPage : Page
{
    public NewsPage() : base("Banners") => Add(new Drawing((canvas, area) => Scenery.Calm(canvas, area)), Place.Ground);

    /// <summary>
    /// The moments lie around the banners at 0, 1.5 and 3 seconds; the first, at 0.1, is early
    /// enough to catch a banner coming in.
    /// </summary>
    public override float[] Moments => [0.1f, 1, 2, 3.4f, 5];

    protected override void OnStart()
    {
        var silence = new Silence();
        var news = new NotificationService(silence, userModel: null!, game: null!, new EngineTime(Stage!), silence); // only invitations need the models
        Add(new DefaultNotificationView(news));
        Add(new RoomUnlockedNotificationView(news));
        news.AddNotification("Thank you for your feedback.\nOur customer support will check your feedback soon.");
        After(1.5f, () => news.AddNotification(new NotificationModel("Happy birthday, Quellin!\nWe have a present for you.")
        {
            priority = NotificationPriority.Instant,
            icon = Icon.Gift,
            actionModel = new("COLLECT", () => { }),
        }));
        // The type is what sets this banner apart for the view of unlocked rooms; the other two
        // leave it at its default.
        After(3, () => news.AddNotification(new NotificationModel("VIP tables are open for you now.")
        {
            type = NotificationType.RoomUnlocked,
            priority = NotificationPriority.Instant,
        }));
    }
}
