/*
 * Connects the lobby with the shop. AddTo adds the shop's panel and button, and turns each buy
 * button into an OpenShopSignal with the panel, the trigger and the origin of the purchase.
 * ShopOnArrival refreshes the sale marks, which needs the tags made by
 * LobbySaleBehaviour.Initialize, so AddTo has to come first.
 */
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Adds the shop to the lobby, and connects the buttons that open it.</summary>
public sealed class LobbyShop(OpenShopSignal openShop, LobbySaleBehaviour sale) : ILobbyAddOn
{
    public void AddTo(FancyLobbyView lobby)
    {
        lobby.Panels.Add(new ShopController());
        // Put hands back the new button, which the sale behaviour keeps for its animations and its
        // tag.
        sale.Initialize(lobby, lobby.HeaderRight.Put(new LobbyShopButton(OpenMain), order: 0));
        lobby.Profile.BuyCoinsClicked += () =>
            Open(ShopController.Panel.Coin, ShopController.Trigger.LobbyScreenBuyCoinsButton,
                new(PurchaseCategory.Lobby, PurchaseType.CoinButton));
        lobby.Profile.BuyCashClicked += () =>
            Open(ShopController.Panel.Cash, ShopController.Trigger.LobbyScreenBuyCashButton,
                new(PurchaseCategory.Lobby, PurchaseType.CashButton));
        // The room's id goes into the origin, so the purchase can be traced to the room the player
        // couldn't afford.
        lobby.BuyCoinsClicked += room =>
            Open(ShopController.Panel.Coin, ShopController.Trigger.ClassicRoomsBuyCoinsButton,
                new(PurchaseCategory.Lobby, PurchaseType.NotEnough, room.roomID));
    }

    void OpenMain() =>
        Open(ShopController.Panel.Main, ShopController.Trigger.LobbyScreenShopButton, new(PurchaseCategory.Lobby, PurchaseType.ShopButton));

    void Open(ShopController.Panel panel, ShopController.Trigger trigger, PurchaseEventData origin) =>
        openShop.Dispatch(panel, trigger, origin);
}

/// <summary>Shows what is on sale, and opens the shop if a table has sent the player away because he couldn't pay the next game.</summary>
public sealed class ShopOnArrival(LobbySaleBehaviour sale, KeltraDirector director, OpenShopSignal openShop) : IArrivalStep
{
    public void Show(Action done)
    {
        sale.Refresh();
        // The room is read only when the player left for lack of coins, as it serves just for the
        // origin.
        if (director.ConsumeParameter<LeaveType>("LeaveType") == LeaveType.INSUFFICIENT_COINS)
        {
            var origin = new PurchaseEventData(PurchaseCategory.Lobby, PurchaseType.Kick,
                director.ConsumeParameter<int>("RoomId"), director.ConsumeParameter<RoomType>("RoomType"));
            openShop.Dispatch(ShopController.Panel.Coin, ShopController.Trigger.NotEnoughCoinsNotification, origin);
        }
        // Called on both paths and at once: this step doesn't wait until the shop is closed.
        done();
    }
}
