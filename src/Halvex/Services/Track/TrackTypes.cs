using System.Collections.Frozen;

namespace Quellin.Halvex.Services;

/// <summary>The kinds of calls, as the tracking service spells them.</summary>
static class TrackTypes
{
    /// <summary>They are sent on their own and tried more than once.</summary>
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
