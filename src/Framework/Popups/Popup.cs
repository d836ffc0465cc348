using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>
/// Something that the player has to look at before he goes on. One popup is on the screen at a time. One that is nobody's child is gone
/// for good when it has closed; one that belongs to a scene returns there and can be shown again.
/// </summary>
public partial class Popup : PopupFrame
{
    PopupManager? popupManager;
    Action? onShowDelegate, onBackButtonPressedDelegate, onDismissDelegate;

    /// <param name="closes">There is a button for this on its corner.</param>
    public Popup(string title, float width, float height, bool closes = true) : base(title, width, height)
    {
        AsOne = true;
        Active = false;
        Place = Place.Center(0, -8); // the ribbon stands out above
        if (closes) AddClose(() => Leave());
    }

    public PopupPriority Priority { get; init; } = PopupPriority.NORMAL;

    /// <summary>How dark it gets behind the popup. With 0 all that lies there stays in use.</summary>
    public float BackgroundMask { get; init; } = Surfaces.Dark;

    /// <summary>A screen without which the popup makes no sense: it is gone with it.</summary>
    public Node? GoesWith { get; init; }

    /// <summary>The back key does the same as the button on the corner.</summary>
    public bool HearsBackButton { get; init; } = true;

    public PopupAnimation OpeningAnimation { get; init; } = PopupAnimation.SCALE;
    public PopupAnimation ClosingAnimation { get; init; } = PopupAnimation.SCALE;
    public float OpeningDuration { get; init; } = 0.5f;
    public float ClosingDuration { get; init; } = 0.5f;

    /// <summary>A more urgent popup may close this one for a while, so the callbacks run each time that it has opened or closed.</summary>
    /// <param name="onBackButtonPressed">In place of <see cref="Dismiss"/>.</param>
    public void Show(PopupManager popups, Action? onShow = null, Action? onBackButtonPressed = null, Action? onDismiss = null)
    {
        (onShowDelegate, onBackButtonPressedDelegate, onDismissDelegate) = (onShow, onBackButtonPressed, onDismiss);
        popupManager = popups;
        popups.Add(this);
    }

    public void Dismiss() => popupManager?.Remove(this);

    /// <summary>False for a popup that doesn't hear the back key.</summary>
    public bool HandleBackButton()
    {
        if (HearsBackButton) Leave();
        return HearsBackButton;
    }

    /// <summary>The back key or the button on the corner.</summary>
    protected virtual void Leave() => (onBackButtonPressedDelegate ?? Dismiss)();
}
