using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Controls;

/// <summary>
/// An integer between two buttons. <see cref="Changed"/> is raised for changes by the player and by code.
/// </summary>
public sealed class Stepper : Node
{
    readonly Button less, more;

    public Stepper(int min, int max, Action<int>? changed = null)
    {
        less = Add(new Button(Icon.Minus, click: () => Value--), Place.Left(0).ByEdge);
        more = Add(new Button(Icon.Plus, click: () => Value++), Place.Right(0).ByEdge);
        Size = new(190, 44);
        Min = min;
        Max = max;
        Value = min;
        Limit(min, max);
        Changed = changed;
    }

    public event Action<int>? Changed;

    public int Min { get; private set; }
    public int Max { get; private set; }

    public int Value
    {
        get;
        set
        {
            value = Math.Clamp(value, Min, Math.Max(Min, Max));
            if (value == field) return;
            field = value;
            Refresh();
            Changed?.Invoke(value);
        }
    }

    /// <summary>Converts the value to the text that is shown.</summary>
    public Func<int, string> Words { get; init { field = value; Redraw(); } } = value => value.ToString();

    /// <summary>Changes the limits. The value changes only if it lies outside.</summary>
    public void Limit(int min, int max)
    {
        Min = min;
        Max = max;
        Value = Math.Max(min, Value);
        Refresh();
    }

    protected override void OnResize() => less.Size = more.Size = new(Size.Y);

    protected override void Draw(SKCanvas canvas) => Steppers.Value(canvas, new(0, 0, Size.X, Size.Y), Words(Value));

    void Refresh()
    {
        less.Usable = Value > Min;
        more.Usable = Value < Max;
        Redraw();
    }
}
