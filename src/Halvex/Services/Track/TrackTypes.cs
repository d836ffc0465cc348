using System.Collections.Frozen;

namespace Quellin.Halvex.Services;

/// <summary>The names of the kinds of calls at the tracking service.</summary>
static class TrackTypes
{
    /// <summary>Sent in separate batches and repeated several times after failures.</summary>
    public static readonly FrozenSet<string> HighPriority =
    [
        "language", "session", "install", "installSendKey", "uninstall", "milestone", "level", "economy", "payment",
        "socialNetworkTransition", "demographic"
    ];

    public static readonly FrozenSet<string> All =
    [
        .. HighPriority, "count", "countDetail", "perf", "numFriends", "appFriend", "auth", "associate", "visit", "visitSendKey", "preInstall",
        "preinstallSendkey", "social", "goodsPurchase", "goodsUse", "userAgent", "message", "messageClickSendKey", "messageClick",
        "messageSendKey"
    ];
}
