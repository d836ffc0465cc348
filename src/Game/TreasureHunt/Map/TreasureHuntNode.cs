/*
 * An oval button for one step of the path, whose state decides how it looks and whether it can be
 * pressed. SetState changes the state and calls Spread, which restarts the waves for an active
 * step and stops them for others. The tween writes its progress to wave, which Draw passes on, and
 * a click reports the step's number through OnClick.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A step of the path. It can be pressed while it is the player's next one.</summary>
public sealed class TreasureHuntNode : Control
{
    const float WaveTime = 2.4f, FramesForWave = 10;

    Motion? waves;
    float wave;

    public TreasureHuntNode(int number)
    {
        Number = number;
        Name = $"Step {number}";
        Size = new(100, 62);
        SetState(StepState.Normal);
    }

    public event Action<int>? OnClick;

    public int Number { get; }
    public StepState Step { get; private set; }

    protected override float AlphaWhenOff => 1;

    public void SetState(StepState state)
    {
        Step = state;
        Solid = CanFocus = state == StepState.Active;
        Spread();
        Redraw();
    }

    /// <summary>Draws the player's attention to the step.</summary>
    public Motion Hop()
    {
        // The path may have scaled the step, so the hop is relative: from 0.8 it grows to 1 and
        // returns to 0.8.
        float usual = Scale.X;
        return new Timeline(this).Append(ScaleTo(1.25f * usual, 0.25f, Ease.SineInOut)).Append(ScaleTo(usual, 0.25f, Ease.SineInOut));
    }

    /// <summary>
    /// A state set while the node wasn't awake has started no waves, so they begin here.
    /// </summary>
    protected override void OnEnable() => Spread();

    protected override void Click() => OnClick?.Invoke(Number);

    protected override bool Contains(SKPoint point)
    {
        // Both coordinates run from -1 to 1 across the step. The middle of an edge gives 1 and
        // counts, a corner gives 2 and doesn't.
        float x = (point.X / Size.X - 0.5f) * 2, y = (point.Y / Size.Y - 0.5f) * 2;
        return x * x + y * y <= 1.2f;
    }

    protected override void Draw(SKCanvas canvas)
    {
        // Being pressed is a matter of drawing; Step itself stays Active.
        var shown = Step == StepState.Active && State == Press.Pressed ? StepState.Pressed : Step;
        HuntPieces.Step(canvas, new(Area.MidX, Area.MidY, 1), Number, shown, wave);
    }

    void Spread()
    {
        waves?.Kill();
        // Steps without waves are drawn with this fixed value.
        wave = 0.3f;
        if (Awake && Step == StepState.Active)
            waves = new Tween(this, WaveTime, ShowWave, Ease.Linear).Repeat(Loop.Again).Pace(FramesForWave);
    }

    void ShowWave(float share)
    {
        wave = share;
        Redraw();
    }
}
