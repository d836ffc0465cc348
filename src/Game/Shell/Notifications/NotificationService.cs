using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Short messages that slide in at the top of the window, one at a time.</summary>
public interface INotificationService
{
    /// <summary>Shows the message once, also if it is added several times, because one fault can have many effects.</summary>
    void AddNotification(string message);

    void AddNotification(NotificationModel notification);

    /// <summary>Tells the player that something hasn't worked, without a reason.</summary>
    void Apologise();

    void HideNotification();

    /// <summary>Hides all notifications and drops the waiting ones.</summary>
    void ClearNotifications();

    void RegisterNotificationView(NotificationView view);
    void UnregisterNotificationView(NotificationType type);

    /// <summary>Called by a view when it has disappeared.</summary>
    void ShowNextNotification();
}

public sealed class NotificationService(IAudioManager audio, UserModel userModel, GameModel game, IEngineTime time, IKeltraLogger logger) : INotificationService
{
    readonly Dictionary<NotificationType, NotificationView> views = [];
    readonly Queue<NotificationModel> models = [];
    NotificationView? current;
    string? shown; // the message of the current view

    public void RegisterNotificationView(NotificationView view) => views.Add(view.Type, view);

    public void UnregisterNotificationView(NotificationType type) => views.Remove(type);

    public void AddNotification(string message)
    {
        if (models.Any(model => model.message == message)) return;
        var notification = new NotificationModel(message);
        bool isShown = current is { IsVisible: true, Touchable: true } && shown == message; // one that was closed isn't touchable
        if (isShown) current!.Show(notification, current.Row); // its time begins anew
        else AddNotification(notification);
    }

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

    public void Apologise() => AddNotification(QuellinConstants.ErrorText);

    public void HideNotification() => current?.Hide();

    public void ClearNotifications()
    {
        models.Clear();
        foreach (var view in views.Values) view.Hide();
    }

    public void ShowNextNotification()
    {
        while (!views.Values.Any(view => view.IsVisible) && models.TryDequeue(out var next))
        {
            try { Show(next); }
            catch (Exception fault) { logger.W($"Invalid notification: {fault.Message}", fault); }
        }
    }

    void Show(NotificationModel model)
    {
        if (model.IsStale(time.RealtimeSinceStartup)) throw new InvalidOperationException("Notification is expired.");
        if (IsUnwanted(model)) return;
        current = views[model.type];
        shown = model.message;
        current.Show(model, FreeRow(current));
        audio.PlaySfx(model.customSfx);
    }

    bool HasJustSignedIn => time.RealtimeSinceStartup < userModel.loginTime + QuellinConstants.InviteNotificationDelay;

    bool IsAtTable(long table) => game.players != null && game.tableId == table;

    // An instant notification may be shown while one of another type is still visible, and is placed below that.
    int FreeRow(NotificationView view)
    {
        var taken = views.Values.Where(other => other != view && other.IsVisible).Select(other => other.Row).ToHashSet();
        return Enumerable.Range(0, views.Count).First(row => !taken.Contains(row));
    }

    // Invitations don't disturb a player who has just signed in. An invitation or a friend request may have become useless while it was waiting.
    bool IsUnwanted(NotificationModel model) => model.rawData switch
    {
        InviteUserResponse invitation => HasJustSignedIn || IsAtTable(invitation.tableID),
        AddFriendResponse request => !userModel.CanBefriend(request.RequesterUid),
        _ => false
    };
}
