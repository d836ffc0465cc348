using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>
/// A screen that lies over another one until the player has done with it: settings, a profile, the chat. It is a part of its scene,
/// switched off until it is opened. What it shows belongs into its <see cref="Body"/>.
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

    /// <summary>The panel before it stays open below this one.</summary>
    public bool LiesOverOthers { get; init; }

    /// <summary>Seconds that it takes to come, and to go by the same way.</summary>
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
        Arriving = true;
        Move(1).Then(() => Arriving = false);
    }

    public void Close()
    {
        if (!IsOpen) return;
        IsOpen = Touchable = false;
        Panels?.Closed(this);
        Move(0).Then(() => Active = false);
    }

    /// <summary>The back key, or the button that leaves the panel. False leaves the key to the scene.</summary>
    protected internal virtual bool OnBackButtonPressed()
    {
        Close();
        return true;
    }

    /// <param name="share">0 while the panel is away, 1 when it has come.</param>
    protected abstract void Appear(float share);

    Motion Move(float to)
    {
        motion?.Kill();
        float from = open;
        return motion = new Tween(this, Duration, share => Appear(open = float.Lerp(from, to, share)));
    }
}
