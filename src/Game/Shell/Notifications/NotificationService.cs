using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Short messages that slide in at the top of the window, one at a time.</summary>
public interface INotificationService
{
    void AddNotification(string message);
    void AddNotification(NotificationModel notification);
    void HideNotification();

    /// <summary>Also drops those that wait.</summary>
    void ClearNotifications();

    void RegisterNotificationView(NotificationView view);

    /// <summary>For a view that has gone.</summary>
    void ShowNextNotification();
}

public sealed class NotificationService(IAudioManager audio, UserModel userModel, IEngineTime time, IKeltraLogger logger) : INotificationService
{
    readonly Dictionary<NotificationType, NotificationView> views = [];
    readonly Queue<NotificationModel> models = [];
    NotificationView? current;

    public void RegisterNotificationView(NotificationView view) => views.Add(view.Type, view);

    public void AddNotification(string message) => AddNotification(new NotificationModel(message));

    public void AddNotification(NotificationModel notification)
    {
        notification.CreationTime = time.RealtimeSinceStartup;
        if (notification.priority == NotificationPriority.Instant) Show(notification);
        else
        {
            models.Enqueue(notification);
            ShowNextNotification();
        }
    }

    public void HideNotification() => current?.Hide();

    public void ClearNotifications()
    {
        models.Clear();
        HideNotification();
    }

    public void ShowNextNotification()
    {
        while (current is not { IsVisible: true } && models.TryDequeue(out var next)) Show(next);
    }

    void Show(NotificationModel model)
    {
        if (IsUnwanted(model)) return;
        if (model.IsStale(time.RealtimeSinceStartup))
        {
            logger.W("Invalid notification: Notification is expired.");
            return;
        }
        if (!views.TryGetValue(model.type, out var view))
        {
            logger.W($"Invalid notification: nothing shows {model.type}.");
            return;
        }
        current = view;
        view.Show(model, FreeRow(view));
        audio.PlaySfx(model.customSfx);
    }

    // What is instant stands below a banner of another type that is still there.
    int FreeRow(NotificationView view)
    {
        var taken = views.Values.Where(other => other != view && other.IsVisible).Select(other => other.Row).ToHashSet();
        return Enumerable.Range(0, views.Count).First(row => !taken.Contains(row));
    }

    // Whoever has just come wants to look around first.
    bool IsUnwanted(NotificationModel model) => model.type == NotificationType.Invite
        && time.RealtimeSinceStartup < userModel.loginTime + QuellinConstants.InviteNotificationDelay;
}
