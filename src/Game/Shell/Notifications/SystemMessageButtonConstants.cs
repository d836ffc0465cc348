namespace Quellin.Game;

/// <summary>How a message of the server names the button that belongs to it.</summary>
public static class SystemMessageButtonConstants
{
    public const string BuyCoins = "buycoins";
    public const string InviteFriends = "invite";
    public const string PlayNow = "playnow";
    public const string FanPage = "fanpage";

    /// <summary>To an address that the message gives.</summary>
    public const string Go = "go";

    public const string FriendRequest = "friendrequest";
    public const string TreasureHunt = "treasurehunt";
    public const string BuyFeatures = "buyfeatures";
    public const string Subscribe = "subscribe";

    /// <summary>Shows a film and gives coins for it.</summary>
    public const string Watch = "watch";
}
