namespace Quellin.Protocol;

[MessagePackObject]
public sealed class ConnectionFromAnotherClientResponse() : Response(connectionFromAnotherClient);

/// <summary>The server will stop for an update. Reconnecting afterwards is spread between the two times, in seconds.</summary>
[MessagePackObject]
public sealed class ServerReleaseNotificationResponse() : Response(serverReleaseNotificationCommand)
{
    [Key(2)] public int remainingMinutes { get; set; }
    [Key(3)] public int minReconnectTime { get; set; }
    [Key(4)] public int maxReconnectTime { get; set; }
}

/// <summary>A ban begins or is lifted.</summary>
[MessagePackObject]
public sealed class BanNotificationResponse() : Response(banNotificationCommand)
{
    /// <summary>The name of a <see cref="BanType"/>.</summary>
    [Key(2)] public required string Ban { get; set => (field, banType) = (value, Named(value)); }

    [Key(3)] public int IsBanned { get; set; }
    [Key(4)] public int banHours { get; set; }

    [IgnoreMember] public BanType banType { get; private set; }
    [IgnoreMember] public bool isBanned => IsBanned == 1;

    /// <summary>Parsing alone would take numbers too.</summary>
    static BanType Named(string name) =>
        Enum.TryParse<BanType>(name, out var ban) && ban.ToString() == name ? ban : throw new ArgumentException($"No ban is called \"{name}\".");
}

[MessagePackObject]
public sealed class CheckMessageBoxResponse() : Response(checkMessageBoxCommand)
{
    [Key(2)] public int unreadCount { get; set; }
}

/// <summary>A message of the inbox is to be shown at once.</summary>
[MessagePackObject]
public sealed class InGameNotificationResponse() : Response(inGameNotificationCommand)
{
    [Key(2)] public int messageId { get; set; }
    [Key(3)] public int ShouldIncrementUnreadCount { get; set; }

    [IgnoreMember] public bool shouldIncrementUnreadCount => ShouldIncrementUnreadCount == 1;
}

/// <summary>Somebody's ban has refused what the player wanted.</summary>
[MessagePackObject]
public sealed class UserBanErrorResponse() : Response(userBanErrorCommand)
{
    [Key(2)] public string? name { get; set; }
}
