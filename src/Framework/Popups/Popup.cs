using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>
/// A dialog that covers the game until the player closes it. Only one popup is visible at a time. A popup without a parent is destroyed
/// when it has closed; one that belongs to a scene returns there and can be shown again.
/// </summary>
public partial class Popup : PopupFrame
{
    PopupManager? popupManager;
    Node? scene;
    Action? onShowDelegate, onBackButtonPressedDelegate, onDismissDelegate;

    /// <param name="closes">Whether there is a close button.</param>
    public Popup(string title, float width, float height, bool closes = true) : base(title, width, height)
    {
        AsOne = true;
        Active = false;
        Place = Place.Center(0, -8); // lower than the middle, because the title sticks out at the top
        if (closes) AddClose(() => Leave());
    }

    public PopupPriority Priority { get; init; } = PopupPriority.NORMAL;

    /// <summary>How much the background is darkened. With 0 it stays usable.</summary>
    public float BackgroundMask { get; init; } = Surfaces.Dark;

    /// <summary>The screen to which the popup refers. When it is destroyed, the popup is, too.</summary>
    public Node? GoesWith { get; init; }

    /// <summary>The popup closes when the player leaves the scene in which it was shown. Otherwise it follows him to the next one.</summary>
    public bool ClosesWithScene { get; init; }

    /// <summary>The back key does the same as the close button.</summary>
    public bool HandlesBackButton { get; init; } = true;

    public PopupAnimation OpeningAnimation { get; init; } = PopupAnimation.SCALE;
    public PopupAnimation ClosingAnimation { get; init; } = PopupAnimation.SCALE;
    public float OpeningDuration { get; init; } = 0.5f;
    public float ClosingDuration { get; init; } = 0.5f;

    /// <summary>A more urgent popup may close this one temporarily, so the callbacks may run several times.</summary>
    /// <param name="onBackButtonPressed">Called instead of <see cref="Dismiss"/>.</param>
    public void Show(PopupManager popups, Action? onShow = null, Action? onBackButtonPressed = null, Action? onDismiss = null)
    {
        onShowDelegate = onShow;
        onBackButtonPressedDelegate = onBackButtonPressed;
        onDismissDelegate = onDismiss;
        popupManager = popups;
        if (ClosesWithScene) scene = popups.TopScene;
        popups.Add(this);
    }

    public void Dismiss() => popupManager?.Remove(this);

    /// <returns>False if the popup doesn't handle the back key.</returns>
    public bool HandleBackButton()
    {
        if (HandlesBackButton) Leave();
        return HandlesBackButton;
    }

    /// <summary>Called for the back key and the close button.</summary>
    protected virtual void Leave() => (onBackButtonPressedDelegate ?? Dismiss)();
}
