/*
 * Keeps one node for each panel in a single window and shows the one on top of a stack. Show
 * pushes a panel and Hide pops one; both go on to ShowTop, which sets the title and fades the
 * panel in, until an empty stack closes the window. Open is for callers who have a trigger: it
 * first notes whether the player lacks something, which changes some titles.
 */
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>
/// The shop over a scene. Its open panels are a stack: only the top one is visible, and going back removes it. It knows nothing of the
/// scene below it.
/// </summary>
public sealed partial class ShopController : Node
{
    const float Fading = 0.3f;

    readonly ShopWindow window;
    readonly BuyCoinsPanel buyCoins;
    readonly Dictionary<Panel, Node> panels;
    readonly Stack<Panel> stack = [];
    Panel? neededPanel; // opened because the player hasn't enough

    public ShopController()
    {
        Place = Place.All();
        window = Add(new ShopWindow(Hide, Show));
        buyCoins = Add(new BuyCoinsPanel());
        panels = new()
        {
            [Panel.Main] = new ShopMainPanelController(Show),
            [Panel.Coin] = new ShopCurrencyController(ShopCurrencyController.PanelType.Coin),
            [Panel.Cash] = new ShopCurrencyController(ShopCurrencyController.PanelType.Cash),
            [Panel.Emoji] = new ShopEmojiPanelController(),
            [Panel.TableColor] = new ShopTableColorPanelController(),
            [Panel.Features] = new ShopRemainingCardsController(),
        };
        foreach (var panel in panels.Values)
        {
            panel.Active = false;
            window.Body.Add(panel, Place.All());
        }
    }

    public bool IsOpen => window.IsOpen;

    public void Open(Panel panel, Trigger trigger)
    {
        // Set before Show, which reads it for the title. A trigger without a lack clears an
        // earlier need.
        neededPanel = IsForLack(trigger) ? panel : null;
        Show(panel);
    }

    public void Show(Panel panel)
    {
        if (!panels.ContainsKey(panel)) return;
        buyCoins.Hide();
        // The panel is on top already. Pushing it again would cost the player a second step back,
        // but its title may change, as when Open comes with another trigger.
        if (stack.TryPeek(out var open) && open == panel)
        {
            window.Title = TitleOf(panel, isNeeded: panel == neededPanel);
            return;
        }
        if (!window.IsOpen) ToFront(); // an inbox that opened the shop must not cover it
        window.Open();
        if (stack.TryPeek(out var top)) panels[top].Active = false;
        stack.Push(panel);
        ShowTop();
    }

    public void Hide()
    {
        if (stack.TryPop(out var top)) panels[top].Active = false;
        // Leaving the needed panel ends the need, so a later visit through Show gets the plain
        // title.
        if (top == neededPanel) neededPanel = null;
        if (stack.Count > 0) ShowTop();
        else window.Close();
    }

    void ShowTop()
    {
        var top = stack.Peek();
        window.Title = TitleOf(top, isNeeded: top == neededPanel);
        var panel = panels[top];
        // Alpha is 0 before the panel becomes active, so it doesn't flash up at full strength
        // before the fade.
        panel.Alpha = 0;
        panel.Active = true;
        panel.FadeTo(1, Fading);
    }

    /// <summary>
    /// The answer matters only for the coin and cash panels; the other titles are the same with or
    /// without a need.
    /// </summary>
    static bool IsForLack(Trigger trigger) => trigger is Trigger.NotEnoughCoinsNotification or Trigger.InboxMessageNotEnough
        or Trigger.EmojiBuyButton or Trigger.TableColorButton or Trigger.RemainingCardsButton;

    static string TitleOf(Panel panel, bool isNeeded) => panel switch
    {
        Panel.Main => "Shop",
        Panel.Coin => isNeeded ? "You need more coins" : "Coins",
        Panel.Cash => isNeeded ? "You need more cash" : "Cash",
        Panel.Emoji => "Emoji",
        Panel.TableColor => "Table colors",
        Panel.Features => "Remaining cards",
    };
}
