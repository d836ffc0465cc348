/*
 * Sends the receipt and signature to the server and ends the purchase according to its verdict.
 * Execute retains the command; OnAnswer releases it, while a timeout or a failed call ends in
 * GiveUp. In all branches, ConsumePurchase runs only after a final verdict, and until then the
 * purchase stays with the store. IsRetained shows whether the command has already ended, so an
 * answer after the timeout does nothing.
 */
using Microsoft.Extensions.DependencyInjection;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Lets the server verify and credit a paid purchase. The store keeps the purchase until then, so it can be tried again after any failure.
/// </summary>
public sealed class VerifyPurchasedProductCommand(PaymentVerificationRequest request, WaitingTools tools, Stage stage, UserModel userModel,
    IBillingLibraryHelper billing, INotificationService notifications, ProductModel products, PurchaseVerifiedSignal verified,
    StartRetryPurchasedProductsSignal retry, HttpRequestManager requests, QuellinHttpClient http, PurchaseReports reports,
    [FromKeyedServices(LogFileType.Iap)] IKeltraLogger iapLogger) : AttributedCommand(tools)
{
    const float BeforeRetry = 60;

    public override void Execute()
    {
        Retain();
        StartTimer(BillingLibraryHelper.PurchaseTimeout);
        // A payload whose text couldn't be parsed has an empty userId.
        if (string.IsNullOrEmpty(request.payload.userId))
        {
            iapLogger.I("No userId in payload, current user will be used.");
            request.payload.userId = userModel.user.uid ?? "";
        }
        iapLogger.I($"Start verify purchased product: {request}");
        var call = requests.CreateAndroidPurchaseVerificationRequest(request.receipt, request.signature);
        http.Send<VerifyProductResponseWrapper>(call, answer => OnAnswer(answer.Response),
            (_, _) => GiveUp($"Couldn't verify purchased product ({request.productId}) via payment service."));
    }

    protected override void CommandTimeouted() => GiveUp($"Verify purchased product ({request.productId}) timeouted.");

    void OnAnswer(VerifyProductResponse? response)
    {
        if (!IsRetained) return; // timed out: the store will report the purchase again
        iapLogger.I($"Verify purchased product ({request.productId}) result: {response}");
        // The order matters: completed wins over already_validated, and both win over the error
        // code. Codes from INTERNAL_ERROR_CODE up count as a server failure and keep the purchase;
        // anything else is a final refusal, so the purchase is consumed.
        if (response is not { HasVerdict: true }) RetryLater();
        else if (response.completed == true) FinishPurchase();
        else if (response.already_validated == true) Consume(isRepeated: true);
        else if (response.error >= VerifyProductResponse.INTERNAL_ERROR_CODE) RetryLater();
        else Consume(isRepeated: false);
        Release();
    }

    void FinishPurchase()
    {
        billing.ConsumePurchase(request.transactionId);
        verified.Dispatch();
        if (request.retry) TellOfOldPurchase();
        // A product missing from the catalogue is still consumed and announced, only not reported.
        if (products.GetProxyProductWithId(request.productId) is { } product) reports.Send(request, product);
    }

    void Consume(bool isRepeated)
    {
        billing.ConsumePurchase(request.transactionId);
        // Two cases stay silent: a repeated purchase that isn't a retry, and a refused one that
        // is.
        if (isRepeated && request.retry) TellOfOldPurchase();
        else if (!isRepeated && !request.retry) Tell("Couldn't verify your purchase request.\nPlease try again later.");
    }

    /// <summary>
    /// Consumes nothing, so the store still has the purchase. A first attempt is repeated after 60
    /// seconds; a failed retry schedules no further one, or it would go on every minute.
    /// </summary>
    void RetryLater()
    {
        if (request.retry) return; // until the next login
        Tell("Couldn't verify your purchase request.\nDon't worry, it will be tried again automatically.");
        stage.Root.After(BeforeRetry, retry.Dispatch);
    }

    void GiveUp(string reason)
    {
        if (!IsRetained) return;
        RetryLater();
        iapLogger.E(reason);
        Fail();
    }

    void TellOfOldPurchase()
    {
        string money = products.GetProxyProductWithId(request.productId)?.IsCash == true ? "cash" : "coins";
        Tell($"Previously purchased {money} added to your account.\nHave fun with your new {money}.", "Buy coins");
    }

    void Tell(string text, string sound = NotificationModel.UsualSound) =>
        notifications.AddNotification(new NotificationModel(text) { priority = NotificationPriority.Instant, customSfx = sound });
}
