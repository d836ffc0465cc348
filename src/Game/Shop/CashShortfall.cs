namespace Quellin.Game;

/// <summary>Leads a player who has too little cash for something to where he can buy cash.</summary>
public sealed class CashShortfall(OpenShopSignal openShop, OpenBuyCoinsPanelSignal openBuyCoinsPanel)
{
    public void ForEmojiSet() =>
        Open(ShopController.Trigger.EmojiBuyButton, BuyCoinsPanel.Trigger.GameScreenEmojiBuyButton, PurchaseType.Emoji);

    public void ForTableColor() =>
        Open(ShopController.Trigger.TableColorButton, BuyCoinsPanel.Trigger.GameScreenTableColorButton, PurchaseType.TableColor);

    public void ForRemainingCards() =>
        Open(ShopController.Trigger.RemainingCardsButton, BuyCoinsPanel.Trigger.GameScreenRemainingCardsButton, PurchaseType.RemainingCards);

    // Either the shop or the table's own sheet hears it, depending on the scene.
    void Open(ShopController.Trigger shopTrigger, BuyCoinsPanel.Trigger panelTrigger, PurchaseType type)
    {
        var origin = new PurchaseEventData(PurchaseCategory.Table, type);
        openShop.Dispatch(ShopController.Panel.Cash, shopTrigger, origin);
        openBuyCoinsPanel.Dispatch(panelTrigger, BuyCoinsPanel.Type.Cash, origin);
    }
}
