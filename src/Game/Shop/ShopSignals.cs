/*
 * Declares the signals that connect the shop's views, commands and services. Requests carry what
 * the command needs, mostly an id, and responses carry the server's message. Commands are tied to
 * them in ShopBindings, while mediators listen to the plain notices.
 */
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class QueryInventoryRequestSignal : Signal;
public sealed class QueryInventoryResultSignal : Signal;
public sealed class StartRetryPurchasedProductsSignal : Signal;
public sealed class PurchaseVerifiedSignal : Signal;
public sealed class GetCashItemsInfoResponseSignal : ResponseSignal<GetCashItemsInfoResponse>;
public sealed class SpecialOfferRequestSignal : Signal<bool>;
public sealed class OpenPaymentBlacklistPopupSignal : Signal;
public sealed class BuyEmojiSetRequestSignal : Signal<int>;
public sealed class BuyEmojiSetResponseSignal : ResponseSignal<BuyEmojiSetResponse>;
/// <summary>
/// Carries the colour's id, which the command looks up in ITableColorService.
/// </summary>
public sealed class BuyTableColorRequestSignal : Signal<int>;
public sealed class BuyTableColorResponseSignal : ResponseSignal<BuyTableColorResponse>;
public sealed class SelectTableColorRequestSignal : Signal<int>;
public sealed class SelectTableColorResponseSignal : ResponseSignal<SelectTableColorResponse>;
/// <summary>
/// Makes TableBackgroundMediator choose the table's colour again.
/// </summary>
public sealed class TableColorChangedSignal : Signal;
/// <summary>
/// Makes TableColorPanelMediator refresh its existing items. It doesn't rebuild the list, so new
/// colours need the catalogue's signal instead.
/// </summary>
public sealed class RefreshTableColorsSignal : Signal;
public sealed class BuyRemainingCardsRequestSignal : Signal<int>;
public sealed class BuyRemainingCardsResponseSignal : ResponseSignal<BuyRemainingCardsResponse>;
public sealed class UpdateRemainingCardsSignal : Signal<BuyRemainingCardsResponse>;
public sealed class RemainingCardsStatusChangedSignal : Signal;
public sealed class BuyFeaturesRequestSignal : Signal<BuyFeaturesRequest>;
public sealed class BuyFeaturesResponseSignal : ResponseSignal<BuyFeaturesResponse>;
public sealed class BuyFeaturesCompleteSignal : Signal<bool>;
