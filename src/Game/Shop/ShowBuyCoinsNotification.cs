/*
 * Adds an instant notification whose button calls Open. The room's id and type are read at the
 * click, so they describe where the player is then.
 */
namespace Quellin.Game;

/// <summary>Shows that the player has too few coins, with a button to buy some.</summary>
public sealed class ShowBuyCoinsNotification(INotificationService notifications, BuyCoinsButton button, GameModel game,
    OpenShopSignal openShop, OpenBuyCoinsPanelSignal openBuyCoinsPanel)
{
    public void Show(string text) => notifications.AddNotification(new NotificationModel(text)
    {
        priority = NotificationPriority.Instant,
        actionModel = button.Create(Open)
    });

    void Open()
    {
        // Both signals carry the same origin and go out whatever room the player is in.
        var origin = new PurchaseEventData(PurchaseCategory.Lobby, PurchaseType.NotEnough, game.RoomId, game.GetRoomType());
        openBuyCoinsPanel.Dispatch(BuyCoinsPanel.Trigger.NotEnoughCoinsNotification, BuyCoinsPanel.Type.Coin, origin);
        openShop.Dispatch(ShopController.Panel.Coin, ShopController.Trigger.NotEnoughCoinsNotification, origin);
    }
}
