namespace Quellin.Game;

/// <summary>The store's plug-in. Lists of texts are encoded by <see cref="StringHelper"/>.</summary>
public interface IBillingPlugin
{
    /// <summary>Raised with the name of a handler of <see cref="BillingProxy"/> and the encoded arguments.</summary>
    event Action<string, string>? Message;

    void InitializeBilling(string publicKey, string market);
    void QueryInventory(string productIds);

    /// <param name="purchase">The product's id and the payload.</param>
    void StartPurchase(string purchase);

    void ConsumePurchase(string transactionId);
    void RetryPurchases();
    string GetMarketUserId();
}

/// <summary>Uses a store through its plug-in.</summary>
public sealed class AndroidBillingProxy : BillingProxy
{
    readonly IBillingPlugin plugin;

    public AndroidBillingProxy(IBillingPlugin plugin)
    {
        this.plugin = plugin;
        plugin.Message += Receive;
    }

    public override void InitializeBilling(BillingConfig config) =>
        plugin.InitializeBilling(config.GooglePlayStorePublicKey, $"{config.MarketType}");
    public override void QueryInventory(IEnumerable<string> ids) => plugin.QueryInventory(StringHelper.ToStringRepresentation(ids));
    public override void StartPurchase(string productId, string payload) =>
        plugin.StartPurchase(StringHelper.ToStringRepresentation(productId, payload));
    public override void ConsumePurchase(string transactionId) => plugin.ConsumePurchase(transactionId);
    public override void RetryPurchases() => plugin.RetryPurchases();
    public override string? GetMarketUserId() => plugin.GetMarketUserId();
}
