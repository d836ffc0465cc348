/*
 * Imitates a store without any plug-in. Its answers are encoded and handed to Receive like real
 * messages, so they pass through the same decoding and events as those of a store. It keeps no
 * record of purchases: consuming one only writes a log line, and a retry reports the same fixed
 * purchase each time.
 */
using System.Globalization;
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>A fake store for tests and the gallery. All purchases succeed after some seconds.</summary>
public sealed class EditorBillingProxy(Stage stage) : BillingProxy
{
    public override void InitializeBilling(BillingConfig config)
    {
        Log("EditorBillingProxy InitializeBilling. Fake wait: 2s");
        Answer(2, "NativeCallInitializeResult", "True", null);
    }

    public override void QueryInventory(IEnumerable<string> ids)
    {
        Log("EditorBillingProxy queries inventory. Fake wait: 2s");
        // Four fields for each product, as ReadInventory expects. The price follows the position:
        // the first id costs 10, the second 20, the third 30.
        var products = ids.SelectMany((id, i) => (string[])["p", "EUR", id, (10 * i + 10).ToString(CultureInfo.InvariantCulture)]);
        Answer(2, "NativeCallQueryInventoryResult", ["True", .. products]);
    }

    public override void StartPurchase(string productId, string payload)
    {
        Log("EditorBillingProxy StartPurchase. Fake wait: 3s", isPurchase: true);
        Answer(3, "NativeCallPurchaseSuccess", $"{Guid.NewGuid()}", productId, payload, "editorinfo", "signatureInfo", "False");
    }

    public override void ConsumePurchase(string transactionId) => Log("EditorBillingProxy ConsumePurchase applied.", isPurchase: true);

    public override void RetryPurchases()
    {
        Log("EditorBillingProxy RetryPurchases. Fake wait: 3s");
        // The final "True" marks an old purchase, so it is verified, but a waiting
        // PurchaseProductCommand doesn't take it for its own.
        string[] purchase = ["someOldTransactionId", "someOldProductId", "someOldPayLoad", "editorinfo", "signatureInfo", "True"];
        Answer(3, "NativeCallPurchaseSuccess", purchase);
    }

    void Log(string line, bool isPurchase = false) => Receive("NativeCallLog", StringHelper.ToStringRepresentation(line, $"{isPurchase}"));

    void Answer(float seconds, string handler, params string?[] items) =>
        stage.Root.After(seconds, () => Receive(handler, StringHelper.ToStringRepresentation(items)));
}
