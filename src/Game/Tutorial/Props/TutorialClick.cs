using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A hand that shows where to press. The node's middle is its fingertip.</summary>
public sealed class TutorialClick : Node
{
    const float Hand = 84, Fade = 0.2f;

    readonly Action<string> play;
    float press; // 0 to 1

    /// <param name="play">Plays a sound.</param>
    public TutorialClick(Action<string> play)
    {
        this.play = play;
        Size = new(2 * Hand);
        Alpha = 0;
        Position = new(0, -160, -2); // in front of all panels
    }

    public Motion FadeIn() => FadeTo(1, Fade);

    public Motion FadeOut() => FadeTo(0, Fade);

    /// <summary>Moves to the target, which may itself move until then.</summary>
    /// <param name="beside">The distance from the target's middle.</param>
    public Motion PointAt(Node target, Vector2 beside = default, float seconds = 0.5f)
    {
        Vector3 from = default, to = default;
        return new Tween(this, seconds, t => Position = Vector3.Lerp(from, to, t), Ease.SineInOut, () =>
        {
            from = Position;
            to = PositionBelow(target.Middle) + new Vector3(beside, 0);
        });
    }

    /// <param name="whenDown">Called when the hand is down.</param>
    public Timeline Click(float duration, Action? whenDown = null, string sound = "Button click") => new Timeline(this, Ease.SineInOut)
        .Append(PressTo(1, duration / 2))
        .Call(() => play(sound))
        .Call(() => whenDown?.Invoke())
        .Append(PressTo(0, duration / 2));

    protected override void Draw(SKCanvas canvas) => Pointers.Draw(canvas, Hand, Hand, Hand, press);

    Motion PressTo(float to, float seconds) => Change(() => press, Press, float.Lerp, to, seconds);

    void Press(float now)
    {
        press = now;
        Redraw();
    }
}
