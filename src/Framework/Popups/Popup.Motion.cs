using System.Numerics;
using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>A popup on its way. It may be called back while it closes, and closed while it opens: each begins where it stands.</summary>
public partial class Popup
{
    const float Small = 0.9f; // where its growth begins

    Node? originalParent;
    Vector3? initialScale;
    Motion? motion;
    float open; // 0 to 1
    bool closing;
    Action? whenOver; // this showing, whoever shows the popup again meanwhile

    internal bool BelongsTo(Node node) => node == originalParent || node == GoesWith;

    internal void OnShow(Node canvas)
    {
        if (closing) FinishClosing();
        if (Gone) return;
        if (Parent != canvas) originalParent = Parent;
        initialScale ??= Scale;
        whenOver = () => onDismissDelegate?.Invoke();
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
        closing = true;
        whenOver = onDismissDelegate;
        Touchable = false;
        Move(0, ClosingAnimation, ClosingDuration, FinishClosing);
    }

    /// <summary>It has left the queue. What no scene can show again isn't kept.</summary>
    internal void Retire()
    {
        if (!closing && originalParent == null) Destroy();
    }

    /// <summary>Tells of the end of this showing, once.</summary>
    internal void End()
    {
        var callback = whenOver;
        whenOver = null;
        callback?.Invoke();
    }

    void FinishClosing()
    {
        closing = false;
        Active = false;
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
        Alpha = Math.Min(1, 2 * share); // soon opaque: two popups that change places don't blur
        Scale = initialScale!.Value * (animation == PopupAnimation.SCALE ? float.Lerp(Small, 1, share) : 1);
    }
}
