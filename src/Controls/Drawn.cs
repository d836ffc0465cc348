using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Controls;

/// <summary>Shows a drawing of the kit. When it would look different, call <see cref="Node.Redraw"/>.</summary>
public class Drawing : Node
{
    readonly Action<SKCanvas, SKRect> draw;

    /// <summary>The size depends on the place, such as <see cref="Place.All"/>.</summary>
    public Drawing(Action<SKCanvas, SKRect> draw) => this.draw = draw;

    public Drawing(float width, float height, Action<SKCanvas, SKRect> draw) : this(draw) => Size = new(width, height);

    protected override void Draw(SKCanvas canvas) => draw(canvas, new(0, 0, Size.X, Size.Y));
}

/// <summary>A button that shows a drawing of the kit: a room's card, a suit, a row.</summary>
public class DrawnButton : Control
{
    readonly Action<SKCanvas, SKRect, Press> draw;

    public DrawnButton(float width, float height, Action<SKCanvas, SKRect, Press> draw, Action? click = null)
    {
        this.draw = draw;
        Clicked = click;
        Size = new(width, height);
    }

    public event Action? Clicked;

    protected override float AlphaWhenOff => 1;

    protected override void Click() => Clicked?.Invoke();

    protected override void Draw(SKCanvas canvas)
    {
        draw(canvas, Area, State);
        DrawFocus(canvas, Area, 16);
    }
}

/// <summary>A toggle that shows a drawing of the kit. The drawing is told whether the toggle is on.</summary>
public class DrawnToggle : Toggle
{
    readonly Action<SKCanvas, SKRect, bool, Press> draw;

    public DrawnToggle(
        float width, float height, Action<SKCanvas, SKRect, bool, Press> draw, ToggleGroup? group = null, Action<bool>? changed = null) : base(group)
    {
        this.draw = draw;
        Changed += changed;
        Size = new(width, height);
    }

    protected override float AlphaWhenOff => 1;

    protected override void Draw(SKCanvas canvas)
    {
        draw(canvas, Area, On, State);
        DrawFocus(canvas, Area, 16);
    }
}
