using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Leads the player to the lobby's shop.</summary>
public sealed class OpenShopSignal : Signal<ShopController.Panel, ShopController.Trigger, PurchaseEventData>;

/// <summary>Offers chips or cash to the player without leaving the table.</summary>
public sealed class OpenBuyCoinsPanelSignal : Signal<BuyCoinsPanel.Trigger, BuyCoinsPanel.Type, PurchaseEventData>;

public sealed class StartPurchaseProductSignal : Signal<DeveloperPayload>;
public sealed class PurchaseFailedSignal : Signal<ErrorCode>;

/// <summary>The store hasn't answered in time. It may still report the purchase later.</summary>
public sealed class PurchaseTimedOutSignal : Signal;

/// <summary>Why a purchase failed.</summary>
public enum ErrorCode { UnknownError, UserCancelled, BillingNotAvailable }
