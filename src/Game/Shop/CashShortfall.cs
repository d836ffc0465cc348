namespace Quellin.Game;

/// <summary>Opens the place where cash is sold, because the player can't pay for something.</summary>
public sealed class CashShortfall(OpenShopSignal openShop, OpenBuyCoinsPanelSignal openBuyCoinsPanel)
{
    public void ForEmojiSet() =>
        Open(ShopController.Trigger.EmojiBuyButton, BuyCoinsPanel.Trigger.GameScreenEmojiBuyButton, PurchaseType.Emoji);

    public void ForTableColor() =>
        Open(ShopController.Trigger.TableColorButton, BuyCoinsPanel.Trigger.GameScreenTableColorButton, PurchaseType.TableColor);

    public void ForRemainingCards() =>
        Open(ShopController.Trigger.RemainingCardsButton, BuyCoinsPanel.Trigger.GameScreenRemainingCardsButton,
            PurchaseType.RemainingCards);

    // The lobby has the shop and tables have the sheet, so only one of them opens.
    void Open(ShopController.Trigger shopTrigger, BuyCoinsPanel.Trigger panelTrigger, PurchaseType type)
    {
        var origin = new PurchaseEventData(PurchaseCategory.Table, type);
        openShop.Dispatch(ShopController.Panel.Cash, shopTrigger, origin);
        openBuyCoinsPanel.Dispatch(panelTrigger, BuyCoinsPanel.Type.Cash, origin);
    }
}
