namespace Quellin.Game;

/// <summary>The names of buttons in the server's messages.</summary>
public static class SystemMessageButtonConstants
{
    public const string BuyCoins = "buycoins";
    public const string InviteFriends = "invite";
    public const string PlayNow = "playnow";
    public const string FanPage = "fanpage";

    /// <summary>Opens an address that the message contains.</summary>
    public const string Go = "go";

    public const string FriendRequest = "friendrequest";
    public const string TreasureHunt = "treasurehunt";
    public const string BuyFeatures = "buyfeatures";
    public const string Subscribe = "subscribe";

    /// <summary>Shows a rewarded video.</summary>
    public const string Watch = "watch";
}
