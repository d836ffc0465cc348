/*
 * Connects a panel of cash items with the player's cash, the open purchases and the services that
 * hold the items. The base class loads the cards when the panel appears or the catalogue changes,
 * checks the cash and asks for the purchase; the subclasses supply the items, the command and what
 * happens at expiry. No state of a card is kept here: UpdateCard works it out from the item and
 * CashPurchases each time, so a signal only has to trigger it.
 */
using Quellin.Wiring;
using static Quellin.Protocol.ProtocolConstants;

namespace Quellin.Game;

/// <summary>Lets the player buy the items of a panel, and shows which ones he owns.</summary>
public abstract class ShopItemsMediator(ShopItemsPanel view, UserModel userModel, CashPurchases purchases,
    CashPurchaseEndedSignal purchaseEnded, CashItemsChangedSignal catalogueChanged) : Mediator
{
    /// <summary>The command id of purchases of this kind.</summary>
    protected abstract int Command { get; }

    /// <summary>
    /// A subclass that overrides this must call it, or its panel stays empty and its clicks go
    /// unheard.
    /// </summary>
    protected override void OnRegister()
    {
        view.Shown += () => Load(Items());
        view.BuyClicked += Buy;
        view.Expired += OnExpired;
        Listen(catalogueChanged, Renew);
        Listen(purchaseEnded, UpdateCards);
    }

    /// <summary>Items that the player doesn't own come first.</summary>
    protected abstract IEnumerable<ICashItem> Items();

    protected abstract void RequestPurchase(int id);
    /// <summary>
    /// Called when the clock of an item runs out and no purchase of it is open. The card is updated
    /// right afterwards, so the item should have its new state on return.
    /// </summary>
    protected abstract void Expire(int id);

    protected void UpdateCards()
    {
        foreach (var card in view.Cards) UpdateCard(card);
    }

    void Load(IEnumerable<ICashItem> items)
    {
        view.Show(items);
        UpdateCards();
    }

    // Visible items keep their places.
    void Renew()
    {
        // A panel that isn't awake is skipped, since it loads its items afresh when it is shown.
        if (!view.Awake) return;
        var order = view.Cards.Select(card => card.Item.Id).ToList();
        var items = Items().ToList();
        // Equal counts and no unknown id mean the same goods, as ids don't repeat. If 3, 1, 2 are
        // on view and 1, 2, 3 arrive, the cards stay 3, 1, 2; with a new id 4 the fresh order is
        // taken.
        bool hasSameGoods = items.Count == order.Count && items.TrueForAll(item => order.Contains(item.Id));
        Load(hasSameGoods ? items.OrderBy(item => order.IndexOf(item.Id)) : items);
    }

    void Buy(ShopItemController card)
    {
        if (userModel.user.Cash < card.Item.Price)
        {
            card.ShowNotEnoughCash();
            return;
        }
        RequestPurchase(card.Item.Id);
        // Asked after the request, because only a purchase that is open now deserves the stamp.
        // Otherwise the card shows what the item itself says.
        if (IsBeingBought(card)) card.ShowPurchase();
        else UpdateCard(card);
    }

    void OnExpired(ShopItemController card)
    {
        // During a purchase the clock runs on an assumed time, so its end says nothing about the
        // item. The card is updated when purchaseEnded arrives.
        if (IsBeingBought(card)) return;
        Expire(card.Item.Id);
        UpdateCard(card);
    }

    void UpdateCard(ShopItemController card) => card.UpdateView(IsBeingBought(card));

    bool IsBeingBought(ShopItemController card) => purchases.IsOpen(Command, card.Item.Id);
}

public sealed class ShopEmojiPanelMediator(ShopEmojiPanelController view, IEmojiService emojis, BuyEmojiSetRequestSignal buy,
    EmojiSetUpdatedSignal updated, UserModel userModel, CashPurchases purchases, CashPurchaseEndedSignal purchaseEnded,
    CashItemsChangedSignal catalogueChanged)
    : ShopItemsMediator(view, userModel, purchases, purchaseEnded, catalogueChanged)
{
    protected override int Command => buyEmojiSetCommand;

    protected override void OnRegister()
    {
        base.OnRegister();
        // Added after the base class has subscribed, so the cards are loaded before the sets are
        // marked as shown.
        view.Shown += emojis.MarkEmojisShown;
        Listen(updated, _ => UpdateCards());
    }

    protected override IEnumerable<ICashItem> Items() => emojis.SortedEmojiSets.Reverse();
    protected override void RequestPurchase(int id) => buy.Dispatch(id);

    // Nothing to do: a set is unlocked until its end date.
    protected override void Expire(int id) { }
}

public sealed class ShopTableColorPanelMediator(ShopTableColorPanelController view, ITableColorService colors,
    BuyTableColorRequestSignal buy, RefreshTableColorsSignal refresh, UserModel userModel, CashPurchases purchases,
    CashPurchaseEndedSignal purchaseEnded, CashItemsChangedSignal catalogueChanged)
    : ShopItemsMediator(view, userModel, purchases, purchaseEnded, catalogueChanged)
{
    protected override int Command => BuyTableColorCommand;

    protected override void OnRegister()
    {
        base.OnRegister();
        Listen(refresh, UpdateCards);
    }

    protected override IEnumerable<ICashItem> Items()
    {
        // Sorts first, so that the order reflects who owns what at this moment.
        colors.Sort();
        return colors.AllTableColors.Where(color => !color.Unlimited).Reverse();
    }

    protected override void RequestPurchase(int id) => buy.Dispatch(id);
    protected override void Expire(int id) => colors.Deactivate(id);
}
