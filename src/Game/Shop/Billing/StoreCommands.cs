/*
 * Brings the store up in three steps: initialise, query the prices, retry purchases not yet
 * credited. The first two commands retain themselves until the billing library answers or the
 * timer runs out; either way they release themselves and dispatch the signal for the next step. A
 * failing store therefore delays the chain but doesn't break it.
 */
using Quellin.Framework;
using Quellin.Wiring;

namespace Quellin.Game;

/// <summary>Initialises the store after the login, then requests its prices, even after a failure.</summary>
public sealed class InitializeBillingLibraryCommand(WaitingTools tools, IBillingLibraryHelper billing,
    QueryInventoryRequestSignal queryInventory) : AttributedCommand(tools)
{
    public override void Execute()
    {
        Retain();
        StartTimer(BillingLibraryHelper.PurchaseTimeout);
        Logger.I("Initialize billing library.");
        // Registered before the start, because the answer may arrive within StartInitialize and
        // end the command at once.
        AtEnd(() => billing.FinishInitialize(OnInitializeResult));
        billing.StartInitialize(new(), OnInitializeResult);
    }

    protected override void CommandTimeouted() => OnInitializeResult(false, "Timeouted");

    void OnInitializeResult(bool result, string? error)
    {
        if (result) Logger.I("BillingLibrary initializated successfully.");
        else Logger.E($"BillingLibrary initialization failed: {error}");
        Release();
        queryInventory.Dispatch();
    }
}

/// <summary>Requests the store's prices, then the purchases that haven't been credited yet.</summary>
public sealed class QueryInventoryCommand(WaitingTools tools, IBillingLibraryHelper billing, ProductModel products,
    QueryInventoryResultSignal answered, StartRetryPurchasedProductsSignal retry) : AttributedCommand(tools)
{
    string[] ids = [];

    public override void Execute()
    {
        Retain();
        StartTimer(BillingLibraryHelper.PurchaseTimeout);
        Logger.I("Request products from billing library.");
        ids = [.. products.AllPaymentProducts.Select(product => product.PaymentProduct.item_name)];
        AtEnd(() => billing.FinishQueryInventory(OnResult));
        billing.StartQueryInventory(ids, OnResult);
    }

    protected override void CommandTimeouted()
    {
        Logger.E("Query inventory products timeouted.");
        Finish();
    }

    void OnResult(bool result, IReadOnlyList<BillingProduct> found)
    {
        // All is true for an empty list, so an answer without products still ends the wait. One
        // foreign id is enough to drop the answer, and then the timer stays in charge.
        if (!found.All(product => ids.Contains(product.Identifier))) return; // the response to another query
        if (result)
        {
            Logger.I("BillingLibrary inventory query is successful.");
            products.SetBillingProducts(found);
            answered.Dispatch();
        }
        else Logger.E("BillingLibrary query inventory failed.");
        Finish();
    }

    /// <summary>
    /// Shared by success, failure and timeout, so uncredited purchases are retried even when the
    /// prices are unknown.
    /// </summary>
    void Finish()
    {
        Release();
        retry.Dispatch();
    }
}

public sealed class RetryPurchasedProductsCommand(IBillingLibraryHelper billing, IKeltraLogger logger) : Command
{
    public override void Execute()
    {
        logger.I("Start retry of already purchased products.");
        billing.StartRetry();
    }
}
