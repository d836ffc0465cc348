using Quellin.Wiring;

namespace Quellin.Game;

public static class ErrorStrings
{
    public const string PurchaseFailed = "Your purchase failed. Please try again later.";
}

/// <summary>Shows one banner for a failed purchase, wherever it was started.</summary>
public sealed class TellPurchaseFailedCommand(INotificationService notifications) : Command
{
    public override void Execute() => notifications.AddNotification(ErrorStrings.PurchaseFailed);
}
