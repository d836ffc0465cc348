using Quellin.Wiring;

namespace Quellin.Game;

public static class ErrorStrings
{
    public const string PurchaseFailed = "Your purchase failed. Please try again later.";
}

/// <summary>Wherever the purchase was started, the player hears of its failure once.</summary>
public sealed class TellPurchaseFailedCommand(INotificationService notifications) : Command
{
    public override void Execute() => notifications.AddNotification(ErrorStrings.PurchaseFailed);
}
