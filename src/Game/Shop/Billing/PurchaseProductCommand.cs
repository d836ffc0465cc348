using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Whether the player may begin a purchase. There is one at a time, so that a double click doesn't open the store twice.</summary>
public sealed class PurchaseGate(UserModel userModel, INotificationService notifications)
{
    public bool IsOpen { get; set; } = true;

    /// <summary>The store has asked the player, who may take his time.</summary>
    public bool AwaitsPlayer { get; set; }

    public bool TryEnter()
    {
        if (!IsOpen || IsBanned()) return false;
        IsOpen = false;
        return true;
    }

    /// <summary>Tells the player about his ban, if he has one.</summary>
    public bool IsBanned()
    {
        int seconds = userModel.banModel.PurchaseTime;
        if (seconds <= 0) return false;
        notifications.AddNotification(UserBanModel.IsPermaBanned(seconds)
            ? "You are banned from purchasing any items permanently."
            : $"You are banned from purchasing any items for {Utils.GetHumanReadableSeconds(seconds)}.");
        return true;
    }
}

/// <summary>Leads one product through the store. What was paid is verified elsewhere, however long that takes.</summary>
public sealed class PurchaseProductCommand(DeveloperPayload payload, WaitingTools tools, IBillingLibraryHelper billing, PurchaseGate gate,
    LoadingWidgetService loading, INotificationService notifications, PurchaseFailedSignal failed,
    [FromKeyedServices(LogFileType.Iap)] IKeltraLogger iapLogger) : AttributedCommand(tools)
{
    public override void Execute()
    {
        if (!gate.TryEnter()) return;
        Retain();
        AtEnd(CleanUp);
        StartTimer(BillingLibraryHelper.PurchaseTimeout);
        iapLogger.I($"Start purchase with payload: {payload}");
        billing.StartPurchase(payload, OnSuccess, OnFail);
    }

    protected override void CommandTimeouted()
    {
        if (gate.AwaitsPlayer)
        {
            StartTimer(BillingLibraryHelper.PurchaseTimeout);
            return;
        }
        iapLogger.E($"BillingLibrary purchase product ({payload.productId}) timeouted.");
        Fail();
    }

    // An older purchase may come once more meanwhile.
    void OnSuccess(PaidPurchase purchase)
    {
        if (IsRetained && purchase.ProductId == payload.productId && !purchase.Retry) Release();
    }

    void OnFail(FailedPurchase failure)
    {
        if (!IsRetained || failure.Retry || (failure.ProductId ?? payload.productId) != payload.productId) return;
        iapLogger.E($"BillingLibrary purchase product failed for {payload.productId} with error: {failure.ErrorCode} - {failure.ErrorMessage}");
        Release(); // first, because it clears the banners
        failed.Dispatch(failure.ErrorCode);
    }

    void CleanUp()
    {
        gate.IsOpen = true;
        billing.FinishPurchase(OnSuccess, OnFail);
        loading.HideCanvas();
        notifications.ClearNotifications();
    }
}
