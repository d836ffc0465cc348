using Microsoft.Extensions.DependencyInjection;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Whether the player may begin a purchase. There is one at a time, so that a double click doesn't open the store twice.</summary>
public sealed class PurchaseGate(UserModel userModel, INotificationService notifications)
{
    public bool IsOpen { get; private set; } = true;

    /// <summary>The store's window is waiting for the player. Meanwhile a purchase has no time limit.</summary>
    public bool AwaitsPlayer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            AwaitsPlayerChanged?.Invoke();
        }
    }

    public event Action? AwaitsPlayerChanged;

    /// <summary>Raised when the purchase is over, whatever has become of it.</summary>
    public event Action? Left;

    public bool TryEnter()
    {
        if (!IsOpen || IsBanned()) return false;
        IsOpen = false;
        return true;
    }

    public void Leave()
    {
        IsOpen = true;
        Left?.Invoke();
    }

    /// <summary>Also shows a banner with the ban's duration.</summary>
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

/// <summary>Buys one product in the store. <see cref="VerifyPurchasedProductCommand"/> verifies the purchase.</summary>
public sealed class PurchaseProductCommand(DeveloperPayload payload, WaitingTools tools, IBillingLibraryHelper billing, PurchaseGate gate,
    INotificationService notifications, PurchaseFailedSignal failed, PurchaseTimedOutSignal timedOut,
    [FromKeyedServices(LogFileType.Iap)] IKeltraLogger iapLogger) : AttributedCommand(tools)
{
    public override void Execute()
    {
        if (!gate.TryEnter()) return;
        Retain();
        AtEnd(CleanUp);
        LimitTime();
        gate.AwaitsPlayerChanged += LimitTime;
        iapLogger.I($"Start purchase with payload: {payload}");
        billing.StartPurchase(payload, OnSuccess, OnFail);
    }

    protected override void CommandTimeouted()
    {
        iapLogger.E($"BillingLibrary purchase product ({payload.productId}) timeouted.");
        Fail();
        timedOut.Dispatch();
    }

    void LimitTime()
    {
        if (gate.AwaitsPlayer) StopTimer();
        else StartTimer(BillingLibraryHelper.PurchaseTimeout);
    }

    // Meanwhile the store may report an older purchase again.
    void OnSuccess(PaidPurchase purchase)
    {
        if (IsRetained && purchase.ProductId == payload.productId && !purchase.Retry) Release();
    }

    void OnFail(FailedPurchase failure)
    {
        if (!IsRetained || failure.Retry || (failure.ProductId ?? payload.productId) != payload.productId) return;
        string reason = $"{failure.ErrorCode} - {failure.ErrorMessage}";
        iapLogger.E($"BillingLibrary purchase product failed for {payload.productId} with error: {reason}");
        Release(); // first, because it clears the banners
        failed.Dispatch(failure.ErrorCode);
    }

    void CleanUp()
    {
        gate.AwaitsPlayerChanged -= LimitTime;
        gate.Leave();
        billing.FinishPurchase(OnSuccess, OnFail);
        notifications.ClearNotifications();
    }
}
