/*
 * Connects the shop's views with signals and services. ShopMediator turns the open signal into a
 * call of Open; the other two fill their view when it appears and again when a signal reports a
 * change. For the remaining cards, UpdateView chooses between the clock and the plans, while Buy
 * checks the cash, sends the request and lets the view show the purchase if it is open by then.
 */
using Quellin.Wiring;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Game;

/// <summary>Opens the panel that the signal names.</summary>
public sealed class ShopMediator(ShopController view, OpenShopSignal open) : Mediator
{
    protected override void OnRegister() => Listen(open, (panel, trigger, _) => view.Open(panel, trigger));
}

public sealed class ShopMainPanelMediator(ShopMainPanelController view, IEmojiService emojis, ITableColorService colors,
    ProductModel products, CashItemsChangedSignal catalogueChanged, QueryInventoryResultSignal pricesChanged) : Mediator
{
    protected override void OnRegister()
    {
        view.Shown += ShowGoods;
        view.Shown += ShowPackages;
        Listen(catalogueChanged, ShowGoods);
        Listen(pricesChanged, ShowPackages);
    }

    void ShowPackages() => view.ShowPackages(PriceOf(products.SortedCoinProducts), PriceOf(products.SortedCashProducts),
        products.HasCoinsSale(), products.HasCashSale());

    /// <summary>
    /// Takes the first package of the sorted list as the cheapest; an empty list gives an empty
    /// text, for which the view shows no price.
    /// </summary>
    static string PriceOf(IReadOnlyList<ProxyProduct> packages) => packages.Count > 0 ? PackageTexts.PriceOf(packages[0]) : "";

    /// <summary>
    /// Colors without a time limit aren't counted, just as the color panel doesn't list them.
    /// </summary>
    void ShowGoods() => view.ShowGoods(emojis.NewCount, colors.AllTableColors.Count(color => !color.Unlimited));
}

public sealed class ShopRemainingCardsMediator(ShopRemainingCardsController view, RemainingCardsService service, UserModel userModel,
    CashPurchases purchases, BuyRemainingCardsRequestSignal buy, RemainingCardsStatusChangedSignal statusChanged,
    CashPurchaseEndedSignal purchaseEnded) : Mediator
{
    protected override void OnRegister()
    {
        view.Shown += UpdateView;
        view.Expired += UpdateView;
        view.Clicked += Buy;
        Listen(statusChanged, UpdateView);
        Listen(purchaseEnded, UpdateView);
    }

    void UpdateView()
    {
        // While any plan is being bought the view stays as it is, so a status change can't break
        // into the display of the purchase.
        if (service.SortedItems.Any(IsBeingBought)) return;
        if (service.IsUnlocked()) view.ShowTime(service.RemainingSeconds);
        else view.ShowPlans(service.SortedItems.Select(plan => (plan, PriceOf(plan))));
    }

    void Buy(int index)
    {
        // The index is a place in SortedItems, the same order in which UpdateView handed over the
        // plans.
        var plan = service.SortedItems[index];
        if (userModel.user.Cash < PriceOf(plan))
        {
            view.ShowNotEnoughCash();
            return;
        }
        buy.Dispatch(plan.Id);
        if (IsBeingBought(plan)) view.ShowPurchase(index);
    }

    /// <summary>
    /// Used both for the price on view and for the check in Buy, so the two agree. A plan that is
    /// free for this player costs 0 even if its Price is higher.
    /// </summary>
    int PriceOf(RemainingCardsModel plan) => service.IsFreeForPlayer(plan) ? 0 : plan.Price;

    bool IsBeingBought(RemainingCardsModel plan) => purchases.IsOpen(BuyRemainingCardsCommand, plan.Id);
}
