/*
 * Plays the store's side of the billing conversation: calls come in as encoded texts, and results
 * go out through Message as a handler name plus a text from StringHelper. StartPurchase opens the
 * window, whose buttons lead to Buy or to Fail; Buy asks the server for an order, which Deliver
 * passes on. RetryPurchases delivers the orders that the server lists as pending. The shared state
 * is window and gate.AwaitsPlayer, and CloseWindow resets both.
 */
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// The store of this computer. The game's server keeps the orders; here is only the window in which the player confirms a purchase.
/// </summary>
public sealed class StorePlugin(Layers layers, QuellinHttpClient http, HttpRequestManager requests, ProductModel products,
    UserModel userModel, PurchaseGate gate) : IBillingPlugin
{
    const float BeforeSecondLook = 10; // seconds

    StoreWindow? window;

    public event Action<string, string>? Message;

    public void InitializeBilling(string publicKey, string market) => Say("NativeCallInitializeResult", "True", null);

    public void QueryInventory(string productIds)
    {
        string?[] ids = StringHelper.ToObjectsFromStringRepresentation(productIds);
        // The result is a flat list: the outcome, then four items per product, namely "p",
        // currency, id and price. Two products thus give 1 + 2 × 4 = 9 items. A failure keeps this
        // shape, with null for currency and price.
        http.Send<PricesReply>(requests.Post("store_prices").AddFormField("ids", string.Join(',', ids)),
            reply => Say("NativeCallQueryInventoryResult",
                ["True", .. reply.store_prices!.SelectMany(price => (string?[])["p", price.currency, price.id, price.price])]),
            // The ids show which query has failed, because there may be several.
            (_, _) => Say("NativeCallQueryInventoryResult", ["False", .. ids.SelectMany(id => (string?[])["p", null, id, null])]));
    }

    /// <summary>
    /// Expects two encoded items, the product's id and the payload.
    /// </summary>
    public void StartPurchase(string purchase)
    {
        string?[] parts = StringHelper.ToObjectsFromStringRepresentation(purchase);
        string product = parts[0] ?? "", payload = parts[1] ?? "";
        var package = products.GetProxyProductWithId(product);
        int level = package == null ? 0 : products.GetLevel(package);
        // A window left from an earlier purchase goes first, so only one can answer.
        window?.Destroy();
        window = layers.Foreground.Add(new StoreWindow(package, level, userModel.user.first_name ?? "",
            () => Buy(product, payload), () => Fail(ErrorCode.UserCancelled, "Cancelled.", product)));
        gate.AwaitsPlayer = true;
    }

    public void ConsumePurchase(string transactionId) =>
        http.Send<ActionResponse>(requests.Post("store_consume").AddFormField("order", transactionId));

    public void RetryPurchases() => http.Send<PendingReply>(requests.Post("store_pending"), reply =>
    {
        foreach (var order in reply.store_pending!) Deliver(order, isOld: true);
    });

    public string GetMarketUserId() => userModel.user.uid ?? "";

    /// <summary>
    /// The window stays open, its buttons disabled, until Deliver or Fail closes it; only the
    /// gate's flag is cleared at once, as the player has decided.
    /// </summary>
    void Buy(string product, string payload)
    {
        gate.AwaitsPlayer = false;
        http.Send<BuyReply>(
            requests.Post("store_buy").AddFormField("product", product).AddFormField("payload", payload),
            reply =>
            {
                if (reply.store_buy!.order is { } order) Deliver(order, isOld: false);
                else Fail(ErrorCode.BillingNotAvailable, $"Error {reply.store_buy.error}", product);
            },
            (error, _) =>
            {
                Fail(ErrorCode.UnknownError, error.Text, product);
                layers.Foreground.After(BeforeSecondLook, LookAgain); // perhaps only the answer was lost
            });
    }

    void LookAgain()
    {
        if (userModel.IsUserLoggedIn) RetryPurchases(); // otherwise the next login does it
    }

    /// <summary>
    /// An old order leaves the window alone, because that may belong to another purchase which the
    /// player is just confirming. The last item, "True" or "False", tells the receiver which kind
    /// of order it is.
    /// </summary>
    void Deliver(StoreOrder order, bool isOld)
    {
        if (!isOld) CloseWindow();
        Say("NativeCallPurchaseSuccess", order.id, order.product, order.payload, order.purchase_token, order.signature, $"{isOld}");
    }

    void Fail(ErrorCode code, string reason, string product)
    {
        CloseWindow();
        Say("NativeCallPurchaseFail", $"{(int)code}", reason, product, "False");
    }

    void CloseWindow()
    {
        gate.AwaitsPlayer = false;
        window?.Close();
        window = null;
    }

    void Say(string handler, params string?[] items) => Message?.Invoke(handler, StringHelper.ToStringRepresentation(items));

    sealed record StorePrice(string id, string currency, string price);
    sealed record StoreOrder(string id, string product, string payload, string purchase_token, string signature);
    sealed record BuyResult(StoreOrder? order, int error);

    sealed class PricesReply : IHttpApiResponse
    {
        public StorePrice[]? store_prices { get; set; }
        /// <summary>
        /// The callback in QueryInventory reads store_prices without a null check and relies on
        /// this test.
        /// </summary>
        public bool IsSuccess() => store_prices != null;
    }

    sealed class BuyReply : IHttpApiResponse
    {
        public BuyResult? store_buy { get; set; }
        public bool IsSuccess() => store_buy != null;
    }

    sealed class PendingReply : IHttpApiResponse
    {
        public StoreOrder[]? store_pending { get; set; }
        public bool IsSuccess() => store_pending != null;
    }
}
