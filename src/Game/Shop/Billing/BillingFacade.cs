/*
 * Stands between the game and one BillingProxy: calls pass down to the proxy, and the proxy's
 * events are raised again here for the game's listeners. Two flags remember how far initialization
 * has come, and decide whether a new request reaches the proxy or is answered at once. Results
 * arrive through events instead of return values, so a listener has to subscribe before it makes
 * the call.
 */
namespace Quellin.Game;

/// <summary>The game's only access to the store. It is initialised once, even if several callers request that.</summary>
public sealed class BillingFacade
{
    const string Version = "96";

    readonly BillingProxy proxy;
    bool isInitialized, isInitializing;

    public BillingFacade(BillingProxy proxy)
    {
        this.proxy = proxy;
        proxy.OnInitializeResult += FinishInitialization;
        proxy.OnQueryInventoryResult += (result, products) => OnQueryInventoryResult?.Invoke(result, products);
        proxy.OnPurchaseSuccess += purchase => OnPurchaseSuccess?.Invoke(purchase);
        proxy.OnPurchaseFail += failure => OnPurchaseFail?.Invoke(failure);
        proxy.OnLog += Log;
    }

    public event Action<bool, string?>? OnInitializeResult;
    public event Action<bool, IReadOnlyList<BillingProduct>>? OnQueryInventoryResult;
    public event Action<PaidPurchase>? OnPurchaseSuccess;
    public event Action<FailedPurchase>? OnPurchaseFail;
    public event Action<string, bool>? OnLog;

    public void InitializeBilling(BillingConfig config)
    {
        if (isInitialized) FinishInitialization(true, "Already Done.");
        else if (isInitializing) FinishInitialization(false, "Already waiting for another initialization.");
        else
        {
            Log($"Initialization started. Version:{Version}", isPurchase: false);
            // Set before the call, because a proxy that answers at once would otherwise leave the
            // flag true after its result.
            isInitializing = true;
            proxy.InitializeBilling(config);
        }
    }

    public void QueryInventory(IEnumerable<string> productIds) => proxy.QueryInventory(productIds);
    public void StartPurchase(string productId, string payload) => proxy.StartPurchase(productId, payload);
    public void ConsumePurchase(string transactionId) => proxy.ConsumePurchase(transactionId);

    /// <summary>The store reports again all purchases that are paid but not consumed.</summary>
    public void RetryPurchases() => proxy.RetryPurchases();

    void FinishInitialization(bool result, string? error)
    {
        isInitializing = false;
        // A success is kept: a later false result can't turn the flag back.
        isInitialized |= result;
        // Raised last, so a listener that reacts to a failure by initializing again finds both
        // flags false and reaches the proxy.
        OnInitializeResult?.Invoke(result, error);
    }

    void Log(string line, bool isPurchase) => OnLog?.Invoke(line, isPurchase);
}
