using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>
/// Something that the player has to look at before he goes on: paper in a dark frame, its title on a ribbon. One is on the screen at a
/// time. Its constructor gives it a size and adds what it shows. A popup that is nobody's child is gone for good when it has closed;
/// one that belongs to a scene returns there and can be shown again.
/// </summary>
public partial class Popup : Node
{
    PopupManager? popupManager;
    Action? onShowDelegate, onBackButtonPressedDelegate, onDismissDelegate;

    /// <param name="title">Without one the popup draws its own frame.</param>
    /// <param name="closes">There is a button for this on its corner.</param>
    public Popup(string title = "", bool closes = false)
    {
        Title = title;
        Solid = AsOne = true;
        Active = false;
        Place = Place.Center(0, -8); // the ribbon stands out above
        if (closes) Add(new Button(Icon.Close, click: Leave) { Size = new(2 * Buttons.Small) }, Place.TopRight(14, 14));
    }

    public string Title { get; set { if (Set(ref field, value)) Redraw(); } }

    public PopupPriority Priority { get; init; } = PopupPriority.NORMAL;

    /// <summary>How dark it gets behind the popup. With 0 all that lies there stays in use.</summary>
    public float BackgroundMask { get; init; } = Surfaces.Dark;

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

    protected override void Draw(SKCanvas canvas)
    {
        if (Title != "") Look.Popups.Draw(canvas, new(0, 0, Size.X, Size.Y), Title, close: null);
    }

    void Leave() => (onBackButtonPressedDelegate ?? Dismiss)();
}
