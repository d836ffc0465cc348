/*
 * Names the shop's panels and the reasons for opening it; OpenShopSignal carries one of each, as
 * when a notification about too few coins leads to the Coin panel.
 */
namespace Quellin.Game;

public sealed partial class ShopController
{
    public enum Panel { Main, Coin, Cash, Emoji, TableColor, Features }

    /// <summary>Why the shop was opened.</summary>
    public enum Trigger
    {
        NotEnoughCoinsNotification,
        InGameSystemNotification,
        LobbyScreenBuyCoinsButton,
        LobbyScreenBuyCashButton,
        LobbyScreenShopButton,
        ClassicRoomsBuyCoinsButton,
        GameScreenBuyCoinsButton,
        InboxMessage,
        InboxMessageNotEnough,
        EmojiBuyButton,
        TableColorButton,
        RemainingCardsButton,
        AdsDailyLimitPopup
    }
}
