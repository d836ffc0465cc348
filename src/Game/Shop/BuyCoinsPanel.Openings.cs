/*
 * Names what the panel can sell and what can open it, so that callers such as CashShortfall can
 * state both when they request it.
 */
namespace Quellin.Game;

public sealed partial class BuyCoinsPanel
{
    public enum Type { Coin, Cash }

    /// <summary>What opened the panel.</summary>
    public enum Trigger
    {
        NotEnoughCoinsNotification,
        InGameSystemNotification,
        LobbyScreenBuyCoinsButton,
        GameScreenBuyCoinsButton,
        InboxMessage,
        GameScreenEmojiBuyButton,
        GameScreenTableColorButton,
        GameScreenRemainingCardsButton
    }
}
