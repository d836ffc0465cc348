using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>The button of notifications that leads to coins.</summary>
public sealed class BuyCoinsButton(PopupManager popups, Layers layers)
{
    /// <param name="open">Opens them on the current screen. A popup would cover them, so it is closed first.</param>
    public NotificationActionModel Create(Action open) => new("BUY COINS", () =>
    {
        popups.HandleBackButtonPressed();
        layers.TopCanvas.Run(OpenWhenVisible(open));
    });

    // Most popups close at once, but the result of a treasure hunt's game stays until the player is back on the map.
    IEnumerator<Wait> OpenWhenVisible(Action open)
    {
        while (popups.CoversAll) yield return Wait.Frame;
        open();
    }
}
