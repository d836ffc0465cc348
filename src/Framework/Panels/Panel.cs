using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>
/// A screen in front of another one, such as settings, a profile or the chat. It is a part of its scene and inactive until it is opened.
/// Its content belongs into <see cref="Body"/>.
/// </summary>
public abstract class Panel : Node
{
    float open; // 0 to 1
    Motion? motion;

    protected Panel()
    {
        Active = false;
        Place = Place.All();
    }

    public abstract Node Body { get; }

    public bool IsOpen { get; private set; }

    /// <summary>The panel that is open already stays open behind this one.</summary>
    public bool LiesOverOthers { get; init; }

    /// <summary>Seconds for opening, and for closing.</summary>
    public float Duration { get; init; } = 0.3f;

    internal Panels? Panels { get; set; }

    public void Open()
    {
        if (IsOpen) return;
        IsOpen = Touchable = true;
        if (LiesOverOthers) ToFront();
        Appear(open);
        Active = true;
        Panels?.Opened(this);
        Stage?.IgnoreSecondClick(); // some buttons open a panel and close it again
        Arriving = true;
        Move(1).Then(() => Arriving = false);
    }

    public void Close()
    {
        if (!IsOpen) return;
        IsOpen = Touchable = false;
        Panels?.Closed(this);
        Stage?.IgnoreSecondClick();
        Move(0).Then(() => Active = false);
    }

    /// <summary>Called for the back key and the close button.</summary>
    /// <returns>False if the scene should handle the back key instead.</returns>
    protected internal virtual bool OnBackButtonPressed()
    {
        Close();
        return true;
    }

    /// <param name="share">From 0 (closed) to 1 (open).</param>
    protected abstract void Appear(float share);

    Motion Move(float to)
    {
        motion?.Kill();
        float from = open;
        return motion = new Tween(this, Duration, share => Appear(open = float.Lerp(from, to, share)));
    }
}
