using System.Numerics;
using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Opening and closing. A popup can be shown again while it closes, and closed while it opens; the motion continues from where it is.</summary>
public partial class Popup
{
    const float Small = 0.9f; // the scale at which it appears

    Node? originalParent;
    Vector3? initialScale;
    Motion? motion;
    float open; // 0 to 1
    Action? whenDismissed; // belongs to the current showing, even if the popup is shown again meanwhile

    internal bool BelongsTo(Node node) => node == originalParent || node == GoesWith || node == scene;

    internal bool IsClosing { get; private set; }

    internal void OnShow(Node canvas)
    {
        if (Parent != canvas) originalParent = Parent;
        initialScale ??= Scale;
        whenDismissed = () => onDismissDelegate?.Invoke();
        canvas.Add(this);
        Touchable = Active = Arriving = true;
        Move(1, OpeningAnimation, OpeningDuration, () =>
        {
            Arriving = false;
            onShowDelegate?.Invoke();
        });
    }

    internal void OnDismiss()
    {
        IsClosing = true;
        whenDismissed = onDismissDelegate;
        Touchable = false;
        Move(0, ClosingAnimation, ClosingDuration, FinishClosing);
    }

    /// <summary>Called when the popup was removed from the queue. It is destroyed unless it belongs to a scene, which can show it again.</summary>
    internal void Retire()
    {
        bool isInScene = originalParent != null || (Parent != null && initialScale == null); // one that was never shown is still there
        if (!IsClosing && !isInScene) Destroy();
    }

    /// <summary>Calls the callback for the end of the current showing, once.</summary>
    internal void End()
    {
        var callback = whenDismissed;
        whenDismissed = null;
        callback?.Invoke();
    }

    /// <summary>Closes the popup at once.</summary>
    internal void FinishClosing()
    {
        motion?.Kill();
        IsClosing = Active = false;
        if (originalParent is { Gone: false }) originalParent.Add(this);
        try { End(); }
        finally { if (!popupManager!.Contains(this)) Retire(); }
    }

    void Move(float to, PopupAnimation animation, float seconds, Action then)
    {
        motion?.Kill();
        float from = open;
        Appear(animation == PopupAnimation.NONE ? to : from, animation);
        if (animation == PopupAnimation.NONE) then();
        else motion = new Tween(this, seconds, share => Appear(float.Lerp(from, to, share), animation)).Then(then);
    }

    void Appear(float share, PopupAnimation animation)
    {
        open = share;
        Alpha = Math.Min(1, 2 * share); // opaque after half the time, so that two overlapping popups stay readable
        Scale = initialScale!.Value * (animation == PopupAnimation.SCALE ? float.Lerp(Small, 1, share) : 1);
    }
}
