using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Each type has its own view.</summary>
public enum NotificationType { Default, RoomUnlocked, Invite, FriendRequest }

/// <summary>An instant notification replaces the current one. The others wait in a queue.</summary>
public enum NotificationPriority { Default, Instant }

public sealed record NotificationActionModel(string title, Action action);

/// <summary>A short message to the player.</summary>
public sealed class NotificationModel(string? message)
{
    public const string UsualSound = "Notification";

    public string message { get; } = (message ?? "").Trim();
    public Icon icon { get; init; } = Icon.Bell;
    public NotificationType type { get; init; }
    public NotificationPriority priority { get; init; }

    /// <summary>Seconds on the screen; 0 shows it until it is hidden by code.</summary>
    public float visibleTimeout { get; init; } = 10;

    /// <summary>Seconds after which a waiting notification is dropped; 0 for never.</summary>
    public float expireTimeout { get; init; }

    public NotificationActionModel? actionModel { get; init; }

    /// <summary>The server's message, for views that show more of its data.</summary>
    public Response? rawData { get; init; }

    public string customSfx { get; init; } = UsualSound;

    /// <summary>Seconds since the program's start.</summary>
    internal float CreationTime { get; set; }

    /// <summary>The same message once more, without the server's data and the special sound.</summary>
    public NotificationModel Copy() => new(message)
    {
        icon = icon,
        type = type,
        priority = priority,
        visibleTimeout = visibleTimeout,
        expireTimeout = expireTimeout,
        actionModel = actionModel
    };

    internal bool IsStale(float now) => expireTimeout > 0 && now - CreationTime > expireTimeout;
}
