using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Coins from a friend, a friend request or other news. The properties have the names of the JSON response.</summary>
public sealed class InboxNotificationDataModel : IInboxItem
{
    public const string SendCoins = "SENDCOINS", FriendRequest = "FRIENDREQ";

    public string? id { get; set; }
    public string? type { get; set; }
    public int is_read { get; set; }
    public string? create_date { get; set; }
    public long friend_uid { get; set; }
    public LoginPlatform friend_platform { get; set; }
    public long friend_platform_uid { get; set; }
    public string? notification { get; set; }

    /// <summary>If it isn't 0, the coins can't be accepted any more.</summary>
    public int expired { get; set; }

    /// <summary>If it isn't 0, the player has sent coins to this friend already.</summary>
    public int sendcoins { get; set; }

    public bool IsRead => is_read == 1;
    public bool IsUnread => is_read == 0;
    public bool IsSendCoins => type == SendCoins;
    public bool IsFriendRequest => type == FriendRequest;
    public bool IsAllowedToAcceptCoin => IsSendCoins && expired == 0;
    public bool IsAllowedSendCoins => IsSendCoins && expired == 0 && sendcoins == 0;
    public bool IsSendableGuest => IsSendCoins && friend_platform == LoginPlatform.GUEST;
}
