/*
 * Gives the purchase commands a store that works in pairs of calls: a Start method subscribes the
 * caller's listeners to the facade and sends the request, and the matching Finish method
 * unsubscribes them. A purchase first passes PaymentScreening and a check of the current scene,
 * and only then reaches the store. ConfigureHelper has to run once before all this, since each run
 * would add its log and verification handlers again.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

public sealed class BillingLibraryHelper(BillingFacade facade, PaymentScreening screening, StartVerifyPurchasedProductSignal verify,
    KeltraDirector director, DataFolder folder, TimeProvider clock, IKeltraLogger logger,
    [FromKeyedServices(LogFileType.Iap)] IKeltraLogger iapLogger) : IBillingLibraryHelper
{
    /// <summary>The timeout of the purchase commands in seconds.</summary>
    public const float PurchaseTimeout = 60;

    public void ConfigureHelper()
    {
        bool isProduction = BuildInfo.BuildType == BuildType.PRODUCTION;
        iapLogger.Initialize(new()
        {
            Path = folder.Path(""),
            LogPrefix = "iap-",
            RotationThreshold = 7,
            MaxArchiveFiles = 100,
            IsProductionMode = isProduction,
            TimeProvider = clock,
        });
        if (!isProduction) iapLogger.EnableConsoleLogs();
        facade.OnLog += (line, isPurchase) => (isPurchase ? iapLogger : logger).I($"Billing Native Log: {line}");
        // Handlers run in the order of subscription, so this one precedes the listeners that
        // StartPurchase adds later. It also receives retried purchases, for which no command needs
        // to be waiting.
        facade.OnPurchaseSuccess += purchase => verify.Dispatch(new(purchase)); // before any command hears of it
    }

    public void StartInitialize(BillingConfig config, Action<bool, string?> listener)
    {
        // Subscribed first, because an initialized facade answers during the next call.
        facade.OnInitializeResult += listener;
        facade.InitializeBilling(config);
    }

    public void FinishInitialize(Action<bool, string?> listener) => facade.OnInitializeResult -= listener;

    public void StartQueryInventory(IEnumerable<string> productIds, Action<bool, IReadOnlyList<BillingProduct>> listener)
    {
        facade.OnQueryInventoryResult += listener;
        facade.QueryInventory(productIds);
    }

    public void FinishQueryInventory(Action<bool, IReadOnlyList<BillingProduct>> listener) => facade.OnQueryInventoryResult -= listener;

    public void StartPurchase(DeveloperPayload payload, Action<PaidPurchase> success, Action<FailedPurchase> fail)
    {
        // Noted before the check, whose answer may come only after a web request.
        string scene = director.TopScene;
        screening.Check(OpenStore, error => Fail(ErrorCode.UnknownError, error));

        void OpenStore()
        {
            if (director.HasLeft(scene)) // the store must not cover a game that has begun meanwhile
            {
                Fail(ErrorCode.UserCancelled, "The player has left the shop.");
                return;
            }
            // Subscribed only once the store really opens. After an earlier refusal FinishPurchase
            // finds nothing to remove, which does no harm.
            facade.OnPurchaseSuccess += success;
            facade.OnPurchaseFail += fail;
            facade.StartPurchase(payload.productId, $"{payload}");
        }

        // Goes straight to the caller, not through the facade's event. PurchaseProductCommand
        // accepts it because the product's id matches and Retry is false.
        void Fail(ErrorCode code, string reason) => fail(new(code, reason, payload.productId, Retry: false));
    }

    public void FinishPurchase(Action<PaidPurchase> success, Action<FailedPurchase> fail)
    {
        facade.OnPurchaseSuccess -= success;
        facade.OnPurchaseFail -= fail;
    }

    public void StartRetry() => facade.RetryPurchases();
    public void ConsumePurchase(string transactionId) => facade.ConsumePurchase(transactionId);
}
