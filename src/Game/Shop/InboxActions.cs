/*
 * Gives the button of an inbox message its action: opening the shop, buying a plan or a campaign's
 * goods, or buying a store package. Prepare sets up the button and its listeners, and
 * OnButtonClick acts. Purchases for cash or chips share InboxPurchaseBehaviour: they check the
 * money, call AwaitAnswer and then dispatch the request. Success deletes the message, and failure
 * makes the button usable again. BuyNowBehaviour starts a store purchase instead and listens to
 * the failure signals of that path.
 */
using System.Globalization;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Opens the shop.</summary>
public sealed class StoreBehaviour(OpenShopSignal openShop, OpenBuyCoinsPanelSignal openBuyCoinsPanel) : InboxAbstractBehaviour
{
    public override void OnButtonClick()
    {
        // Both signals share one origin, so the shop and the coin panel name the same inbox button
        // as their source.
        var origin = new PurchaseEventData(PurchaseCategory.Inbox, PurchaseType.ShopButton);
        openShop.Dispatch(ShopController.Panel.Main, ShopController.Trigger.InboxMessageNotEnough, origin);
        openBuyCoinsPanel.Dispatch(BuyCoinsPanel.Trigger.InboxMessage, BuyCoinsPanel.Type.Coin, origin);
    }

    protected override void Prepare()
    {
        ActionButton.Text = "SHOP";
        ActionButton.Icon = Icon.Shop;
    }
}

/// <summary>
/// Sells what an inbox message offers. After the purchase the message is deleted. <see cref="CashPurchases"/> tells the player if it fails.
/// </summary>
public abstract class InboxPurchaseBehaviour(OpenShopSignal openShop, BuyFeaturesCompleteSignal complete,
    CashPurchaseEndedSignal purchaseEnded, InboxService inbox) : InboxAbstractBehaviour
{
    /// <summary>
    /// True from AwaitAnswer until the answer. The handlers aren't told which purchase has ended,
    /// so this flag keeps the message from reacting to one that began elsewhere.
    /// </summary>
    bool isWaiting;

    protected override void Prepare()
    {
        ActionButton.Listen(complete, OnBuyFeaturesCompleteSignal);
        ActionButton.Listen(purchaseEnded, OnFailed); // after a successful purchase the message is already deleted
    }

    /// <summary>Called when the player can't pay the price.</summary>
    protected void OpenShop(ShopController.Panel panel, PurchaseType type) =>
        openShop.Dispatch(panel, ShopController.Trigger.InboxMessageNotEnough, new(PurchaseCategory.Inbox, type));

    protected void AwaitAnswer()
    {
        isWaiting = true;
        ActionButton.Usable = false;
    }

    // The purchase was refused or got no answer.
    void OnFailed()
    {
        // Without this check the end of another purchase would enable the button, even where
        // BuyFeaturesBehaviour disabled it because the goods were claimed.
        if (!isWaiting) return;
        isWaiting = false;
        ActionButton.Usable = true;
    }

    void OnBuyFeaturesCompleteSignal(bool success)
    {
        // A failure is left to OnFailed. The flag is cleared before the message is deleted, so a
        // purchase-ended signal that follows finds nothing to do.
        if (!success || !isWaiting || !ActionButton.Awake) return;
        isWaiting = false;
        inbox.DeleteMessage(Model.friend_uid);
        Panel.OnExitButtonPressed();
    }
}

/// <summary>Buys the main plan for the view of the remaining cards.</summary>
public sealed class SubscribeBehaviour(UserModel userModel, RemainingCardsService service, BuyRemainingCardsRequestSignal buy,
    RemainingCardsStatusChangedSignal statusChanged, OpenShopSignal openShop, BuyFeaturesCompleteSignal complete,
    CashPurchaseEndedSignal purchaseEnded, InboxService inbox) : InboxPurchaseBehaviour(openShop, complete, purchaseEnded, inbox)
{
    /// <summary>
    /// 0 stands for a free plan and also for no plan, so both users test MainItem themselves:
    /// OnButtonClick returns and ShowPrice hides the button.
    /// </summary>
    int Price => service.MainItem is { } plan && !service.IsFreeForPlayer(plan) ? plan.Price : 0;

    public override void OnButtonClick()
    {
        if (service.MainItem is not { } plan) return;
        if (userModel.user.Cash < Price)
        {
            OpenShop(ShopController.Panel.Cash, PurchaseType.RemainingCards);
            return;
        }
        // The wait begins before the dispatch, so that an answer which comes while the signal is
        // still being handled isn't ignored.
        AwaitAnswer();
        buy.Dispatch(plan.Id);
    }

    protected override void Prepare()
    {
        base.Prepare();
        ShowPrice();
        ActionButton.Listen(statusChanged, ShowPrice); // after a lost connection the free time may have begun
    }

    void ShowPrice()
    {
        ActionButton.Active = service.MainItem != null;
        ActionButton.Text = Price == 0 ? "FREE" : Price.ToString(CultureInfo.InvariantCulture);
        ActionButton.Money = Price == 0 ? null : Token.Cash;
    }
}

/// <summary>Buys the goods of a campaign, for cash or for chips.</summary>
public sealed class BuyFeaturesBehaviour(UserModel userModel, BuyFeaturesRequestSignal buy, OpenShopSignal openShop,
    BuyFeaturesCompleteSignal complete, CashPurchaseEndedSignal purchaseEnded, InboxService inbox)
    : InboxPurchaseBehaviour(openShop, complete, purchaseEnded, inbox)
{
    int CashPrice => Model.parameters!.feature_cash_price;
    /// <summary>
    /// Cash takes precedence: with a cash price of 5 and a chip price of 1000 this is 0. Only one
    /// of the two is ever above 0, which lets Prepare show the larger one.
    /// </summary>
    int ChipPrice => CashPrice > 0 ? 0 : Model.parameters!.feature_chip_price;

    public override void OnButtonClick()
    {
        // The single & runs both parses, so message is assigned even if the campaign can't be
        // read. With && the compiler would reject its use below.
        bool isReadable = long.TryParse(Model.campaign_id, CultureInfo.InvariantCulture, out long campaign)
            & int.TryParse(Model.id, CultureInfo.InvariantCulture, out int message);
        if (!isReadable) return;
        if (userModel.user.Cash < CashPrice) OpenShop(ShopController.Panel.Cash, PurchaseType.BuyFeatures);
        else if (userModel.user.chips < ChipPrice) OpenShop(ShopController.Panel.Coin, PurchaseType.BuyFeatures);
        else
        {
            AwaitAnswer();
            buy.Dispatch(new(campaign, message));
        }
    }

    protected override void Prepare()
    {
        base.Prepare();
        int price = Math.Max(CashPrice, ChipPrice);
        ActionButton.Text = price > 0 ? TextUtil.GetFormattedChipString(price) : "BUY FEATURES";
        ActionButton.Money = CashPrice > 0 ? Token.Cash : ChipPrice > 0 ? Token.Chip : null;
        // Goods that are already claimed leave the button visible but unusable.
        ActionButton.Usable = Model.parameters!.feature_items_claimed == 0;
    }
}

/// <summary>Buys a package of the store. The message may add extra chips or cash to it.</summary>
public sealed class BuyNowBehaviour(StartPurchaseProductSignal startPurchase, UserModel userModel, ProductModel products, PurchaseGate gate,
    PurchaseFailedSignal failed, PurchaseTimedOutSignal timedOut) : InboxAbstractBehaviour
{
    string ProductId => Model.GetProductID(DeviceType.Android);

    public override void OnButtonClick()
    {
        // The gate is asked first, so the ban is not checked while the gate is closed. Either way
        // the button stays usable for another try.
        if (!gate.IsOpen || gate.IsBanned()) return;
        // Disabled before the dispatch, so a second click can't start the purchase twice and a
        // failure reported at once can still enable the button.
        ActionButton.Usable = false;
        startPurchase.Dispatch(new(userModel.user, ProductId, PurchaseCategory.Inbox, PurchaseType.InboxDirect)
        {
            extraCoins = Model.GetExtraChips() ?? "",
            extraCash = Model.GetExtraCash() ?? ""
        });
    }

    protected override void Prepare()
    {
        ActionButton.Text = "BUY NOW";
        ActionButton.Icon = Icon.Shop;
        ActionButton.Active = ProductId != "";
        bool isKnown = products.GetProxyProductWithId(ProductId) != null;
        if (!isKnown) products.SetOfferProducts([new() { item_name = ProductId }]); // so that its purchase is reported
        // The argument is ignored, so the failure of whichever purchase enables the button.
        // Success has no listener here and leaves it disabled.
        ActionButton.Listen(failed, _ => ActionButton.Usable = true);
        ActionButton.Listen(timedOut, () => ActionButton.Usable = true);
    }
}
