namespace Quellin.Game;

/// <summary>The store as the game's commands use it. Each Start call needs the Finish call with the same listener.</summary>
public interface IBillingLibraryHelper
{
    void ConfigureHelper();
    void StartInitialize(BillingConfig config, Action<bool, string?> listener);
    void FinishInitialize(Action<bool, string?> listener);
    void StartQueryInventory(IEnumerable<string> productIds, Action<bool, IReadOnlyList<BillingProduct>> listener);
    void FinishQueryInventory(Action<bool, IReadOnlyList<BillingProduct>> listener);
    void StartPurchase(DeveloperPayload payload, Action<PaidPurchase> success, Action<FailedPurchase> fail);
    void FinishPurchase(Action<PaidPurchase> success, Action<FailedPurchase> fail);

    /// <summary>Verifies again all purchases that are paid but not consumed.</summary>
    void StartRetry();

    void ConsumePurchase(string transactionId);
}
