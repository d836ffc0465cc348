using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// A question in the middle of the table, with the remaining time. The cards can still be used behind it. The panel closes when the time is
/// over; the server then chooses for the player.
/// </summary>
public abstract class ChoicePanel : Node
{
    const float DefaultWidth = 540, Edge = 22, Gap = 12, OpeningTime = 0.5f, ClosedScale = 0.9f;

    readonly CountDownTimer timer;
    readonly Label title;
    Action? onClose;
    Motion? motion;
    float shown; // 0 to 1

    protected ChoicePanel(string title, float height, CountDownTimer timer, float width = DefaultWidth)
    {
        AsOne = Solid = true;
        Active = false;
        Size = new(width, height);
        Place = Place.Top(369);
        this.title = Add(new Label(title, Text.Heading, Palette.Paper, width - 2 * 72, align: Align.Center) { MaxLines = 1 },
            Place.Top(32));
        this.timer = Add(timer, Place.TopRight(38, 32));
    }

    /// <summary>Raised with true when the panel opens, and with false when it closes.</summary>
    public event Action<bool>? Toggled;

    public bool IsOpen { get; private set; }

    protected string Title { set => title.Text = value; }

    /// <summary>Whether the last seconds are audible.</summary>
    protected virtual bool Ticks => true;

    /// <summary>Whether the panel closes when the time is over.</summary>
    protected virtual bool ClosesItself => true;

    public void Hide()
    {
        if (IsOpen) Close();
        TellClosed();
    }

    /// <summary>Calls <c>onClose</c> once, however the panel is closed.</summary>
    protected void TellClosed()
    {
        var tell = onClose;
        onClose = null;
        tell?.Invoke();
    }

    protected void Open(int seconds, Action? onClose)
    {
        this.onClose = onClose;
        IsOpen = true;
        Touchable = true;
        Show(shown); // otherwise the first frame may show the panel already open
        Active = true;
        Arriving = true;
        Move(1);
        After(OpeningTime / 2, () => Arriving = false); // it can be read by then, and who has made up his mind presses at once
        Toggled?.Invoke(true);
        if (seconds > 0) timer.StartCountDown(seconds, ClosesItself ? Hide : null, Ticks);
        else if (ClosesItself) Hide();
    }

    /// <summary>Adds a node to a row of equal cells.</summary>
    protected void AddInRow(Node node, int index, int count, float top, float height, int span = 1)
    {
        float width = (Size.X - 2 * Edge - Gap * (count - 1)) / count;
        node.Size = new(span * width + (span - 1) * Gap, height);
        Add(node, Place.TopLeft(Edge + index * (width + Gap), top).ByEdge);
    }

    protected override bool OnPress(Pointer pointer) => true;

    protected override void Draw(SKCanvas canvas) => Surfaces.Glass(canvas, new(0, 0, Size.X, Size.Y), 26);

    void Close()
    {
        IsOpen = Touchable = false;
        timer.StopCountDown();
        Move(0).Then(() => Active = false);
        Toggled?.Invoke(false);
    }

    Motion Move(float to)
    {
        motion?.Kill();
        return motion = Change(() => shown, Show, float.Lerp, to, OpeningTime);
    }

    void Show(float share)
    {
        shown = share;
        Alpha = Math.Min(1, 2 * share);
        Scale = new Vector3(float.Lerp(ClosedScale, 1, share));
    }
}
