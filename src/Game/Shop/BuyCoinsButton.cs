using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The button of notifications that leads to coins.</summary>
public sealed class BuyCoinsButton(PopupManager popups)
{
    /// <param name="open">Opens them on the current screen. A popup would cover them, so it is closed first.</param>
    public NotificationActionModel Create(Action open) => new("BUY COINS", () =>
    {
        popups.HandleBackButtonPressed();
        open();
    });
}
