using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

public enum DailyBonusAnimationState { INITIAL, SPINNING, SPINCOMPLETE }

/// <summary>Animates the lamps on the rim of the wheel. They cover the unlit ones that the wheel itself draws.</summary>
public sealed class DailyBonusAnimationController : Node
{
    const float Glow = 36, Fade = 0.1f;

    readonly Node[] lamps = new Node[Wheel.Lamps];
    Motion? running;

    public DailyBonusAnimationController(float radius)
    {
        for (int i = 0; i < lamps.Length; i++)
        {
            var place = Wheel.LampAt(radius, i);
            lamps[i] = Add(new Drawing(Glow, Glow, (canvas, area) => Wheel.Lamp(canvas, area.MidX, area.MidY, 1)), Place.Center(place.X, -place.Y));
        }
    }

    public void Play(DailyBonusAnimationState state)
    {
        running?.Kill();
        const float round = Wheel.Lamps * Fade;
        running = state switch
        {
            // The lamps go on one after the other, and then off in the same order.
            DailyBonusAnimationState.INITIAL => Repeat(2 * round, (time, lamp) =>
            {
                bool isComing = time < round;
                float share = Math.Clamp((isComing ? time : time - round) / Fade - lamp, 0, 1);
                return isComing ? share : 1 - share;
            }),
            DailyBonusAnimationState.SPINNING => Repeat(0.05f + 2 * Fade, (time, _) => Math.Clamp(1 - Math.Abs(time - 0.05f - Fade) / Fade, 0, 1)),
            DailyBonusAnimationState.SPINCOMPLETE => Repeat(1, (time, lamp) => (lamp % 2 == 0) == time < 0.5f ? 1 : 0)
        };
    }

    /// <param name="light">Returns a lamp's brightness from the seconds since the start of the period and the lamp's index.</param>
    Tween Repeat(float period, Func<float, int, float> light) => new Tween(this, period, share =>
    {
        for (int i = 0; i < lamps.Length; i++) lamps[i].Alpha = light(share * period, i);
    }, Ease.Linear).Repeat(Loop.Again).Pace(20);
}
