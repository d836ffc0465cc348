/*
 * Offers coins and cash on two tabs of one window, or passes the request on to the shop if that is
 * already open. The mediator filters the open signal, stores the purchase's origin and calls Show.
 * The selected tab decides which page is active: ShowType sets it, and ShowPage derives both pages
 * from it.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Sells coins and cash in one window. Only the game's notifications open it.</summary>
public sealed partial class BuyCoinsPanel : Node
{
    const float TabsHeight = 48, Gap = 16;

    readonly ShopWindow window;
    readonly TabBar tabs;
    readonly ShopCurrencyController coins = new(ShopCurrencyController.PanelType.Coin), cash = new(ShopCurrencyController.PanelType.Cash);

    public BuyCoinsPanel()
    {
        Place = Place.All();
        window = Add(new ShopWindow(Hide, Show) { Title = "Shop" });
        // The order of the names must match the numbers of Type, since ShowType selects a tab by
        // casting the type to int.
        tabs = window.Body.Add(new TabBar(["Coins", "Cash"], _ => ShowPage()) { Size = new(300, TabsHeight) }, Place.Top(TabsHeight / 2));
        foreach (var page in (Node[])[coins, cash])
        {
            window.Body.Add(page, size =>
            {
                // The page gets what the tabs and the gap leave: 500 high becomes 500 - 48 - 16 =
                // 436.
                page.Size = new(size.X, size.Y - TabsHeight - Gap);
                return Place.Bottom(0).ByEdge;
            });
        }
        ShowPage();
    }

    public void Show(Type type)
    {
        if (Parent is ShopController { IsOpen: true } shop)
        {
            shop.Show(type == Type.Coin ? ShopController.Panel.Coin : ShopController.Panel.Cash);
            return;
        }
        ToFront();
        Parent!.ToFront(); // a panel that is open must not cover the shop
        ShowType(type);
        window.Open();
    }

    public void Hide() => window.Close();

    /// <summary>
    /// Any panel other than Coin leads to the cash tab.
    /// </summary>
    void Show(ShopController.Panel panel) => ShowType(panel == ShopController.Panel.Coin ? Type.Coin : Type.Cash);
    void ShowType(Type type) => tabs.Selected = (int)type;

    void ShowPage()
    {
        coins.Active = tabs.Selected == (int)Type.Coin;
        cash.Active = !coins.Active;
    }
}

public sealed class BuyCoinsPanelMediator(BuyCoinsPanel view, ShopOrigin origin, PurchaseGate gate, OpenBuyCoinsPanelSignal open,
    PurchaseVerifiedSignal verified) : Mediator
{
    protected override void OnRegister()
    {
        Listen(open, Show);
        Listen(verified, view.Hide);
    }

    // For all other triggers the shop opens, which is in the same scene.
    void Show(BuyCoinsPanel.Trigger trigger, BuyCoinsPanel.Type type, PurchaseEventData data)
    {
        if (trigger != BuyCoinsPanel.Trigger.InGameSystemNotification || gate.IsBanned()) return;
        // Stored before the view opens, because ShopCurrencyMediator puts this data into the
        // payload when a package is bought.
        origin.Data = data;
        view.Show(type);
    }
}
