namespace Quellin.Protocol;

[MessagePackObject]
public sealed class ConnectionFromAnotherClientResponse() : Response(connectionFromAnotherClient);

/// <summary>
/// The server will stop for an update. Afterwards the clients should reconnect at random times between these two, in seconds.
/// </summary>
[MessagePackObject]
public sealed class ServerReleaseNotificationResponse() : Response(serverReleaseNotificationCommand)
{
    [Key(2)] public int remainingMinutes { get; set; }
    [Key(3)] public int minReconnectTime { get; set; }
    [Key(4)] public int maxReconnectTime { get; set; }
}

/// <summary>A ban has begun or ended.</summary>
[MessagePackObject]
public sealed class BanNotificationResponse() : Response(banNotificationCommand)
{
    /// <summary>The name of a <see cref="BanType"/>.</summary>
    [Key(2)] public required string Ban { get; set => (field, banType) = (value, Named(value)); }

    [Key(3)] public int IsBanned { get; set; }
    [Key(4)] public int banHours { get; set; }

    [IgnoreMember] public BanType banType { get; private set; }
    [IgnoreMember] public bool isBanned => IsBanned == 1;

    /// <summary>Enum.Parse alone would also accept numbers.</summary>
    static BanType Named(string name) =>
        Enum.TryParse<BanType>(name, out var ban) && ban.ToString() == name
            ? ban
            : throw new ArgumentException($"No ban is called \"{name}\".");
}

[MessagePackObject]
public sealed class CheckMessageBoxResponse() : Response(checkMessageBoxCommand)
{
    [Key(2)] public int unreadCount { get; set; }
}

/// <summary>An inbox message that should be shown at once.</summary>
[MessagePackObject]
public sealed class InGameNotificationResponse() : Response(inGameNotificationCommand)
{
    [Key(2)] public int messageId { get; set; }
    [Key(3)] public int ShouldIncrementUnreadCount { get; set; }

    [IgnoreMember] public bool shouldIncrementUnreadCount => ShouldIncrementUnreadCount == 1;
}

/// <summary>A request was refused because of somebody's ban.</summary>
[MessagePackObject]
public sealed class UserBanErrorResponse() : Response(userBanErrorCommand)
{
    [Key(2)] public string? name { get; set; }
}
