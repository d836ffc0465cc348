/*
 * Translates between the game and a store's plug-in that answers with a handler name and one
 * encoded text. Subclasses make the outgoing calls; the answers come back later through Receive,
 * which decodes the text into fields, and Handle picks the event by name and reads the fields by
 * position. The order of fields is therefore a contract with the plug-in and with
 * EditorBillingProxy.
 */
namespace Quellin.Game;

/// <summary>Turns calls into those of a store's plug-in, and the plug-in's messages into events.</summary>
public abstract class BillingProxy
{
    /// <summary>
    /// The marker "p", currency, identifier and price.
    /// </summary>
    const int FieldsOfProduct = 4;

    public event Action<bool, string?>? OnInitializeResult;
    public event Action<bool, IReadOnlyList<BillingProduct>>? OnQueryInventoryResult;
    public event Action<PaidPurchase>? OnPurchaseSuccess;
    public event Action<FailedPurchase>? OnPurchaseFail;

    /// <summary>A line for the log, and whether it belongs to a purchase.</summary>
    public event Action<string, bool>? OnLog;

    public abstract void InitializeBilling(BillingConfig config);
    public abstract void QueryInventory(IEnumerable<string> ids);
    public abstract void StartPurchase(string productId, string payload);
    public abstract void ConsumePurchase(string transactionId);
    public abstract void RetryPurchases();
    public virtual string? GetMarketUserId() => null;

    /// <summary>Handles a message of the plug-in. An invalid one is logged and dropped.</summary>
    /// <param name="handler">The name by which the plug-in calls.</param>
    public void Receive(string handler, string message)
    {
        try { Handle(handler, StringHelper.ToObjectsFromStringRepresentation(message)); }
        catch (Exception fault) when (fault is FormatException or IndexOutOfRangeException)
        {
            OnLog?.Invoke($"{handler} can't be read and is dropped.", true); // the message isn't logged, because it may contain a receipt
        }
    }

    void Handle(string handler, string?[] items)
    {
        switch (handler)
        {
            case "NativeCallLog": OnLog?.Invoke(items[0] ?? "", StringHelper.ToBool(items[1])); break;
            case "NativeCallInitializeResult": OnInitializeResult?.Invoke(StringHelper.ToBool(items[0]), items[1]); break;
            case "NativeCallQueryInventoryResult": ReadInventory(items); break;
            case "NativeCallPurchaseSuccess":
                // The last field is read first, so a message that is too short fails here, before
                // anything is logged or raised.
                bool isRetry = StringHelper.ToBool(items[5]);
                var purchase = new PaidPurchase(items[0] ?? "", items[1] ?? "", items[2], items[3] ?? "", items[4] ?? "", isRetry);
                // Logged through the request's ToString, which masks receipt and signature; the
                // raw items would reveal both.
                OnLog?.Invoke($"{handler} : {new PaymentVerificationRequest(purchase)}", true);
                OnPurchaseSuccess?.Invoke(purchase);
                break;
            case "NativeCallPurchaseFail":
                OnLog?.Invoke($"{handler} : {string.Join(' ', items)}", true);
                var code = StringHelper.ToErrorCodeFromString(items[0]);
                OnPurchaseFail?.Invoke(new(code, items[1], items[2], StringHelper.ToBool(items[3])));
                break;
            // An unknown name takes the same way as an unreadable message: Receive logs and drops
            // it.
            default: throw new FormatException();
        }
    }

    void ReadInventory(string?[] items)
    {
        var products = new List<BillingProduct>();
        // Item 0 is the result, so products start at 1. With two products there are 9 items: i is
        // 1, then 5, and at 9 the loop ends because 13 exceeds 9. An incomplete product at the end
        // is ignored.
        for (int i = 1; i + FieldsOfProduct <= items.Length; i += FieldsOfProduct)
        {
            // One wrong marker rejects the whole answer, including the products already read.
            if (items[i] != "p")
            {
                OnLog?.Invoke($"Can not parse result!: {string.Join(' ', items)}", false);
                OnQueryInventoryResult?.Invoke(false, []);
                return;
            }
            products.Add(new(items[i + 1] ?? "", items[i + 2] ?? "", items[i + 3] ?? ""));
        }
        OnQueryInventoryResult?.Invoke(StringHelper.ToBool(items[0]), products);
    }
}
