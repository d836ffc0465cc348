using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Where the cards of an open hand lie, from its middle. The hand at the top hangs on its arc, so that its cards can be read without
/// turning one's head.
/// </summary>
static class OpenHand
{
    const float Tall = 124, Lean = -1; // so each covers its left neighbour

    /// <summary>Degrees, clockwise.</summary>
    public static float TurnOf(int viewSeat) => viewSeat switch { 1 => 90, 3 => 270, _ => 0 };

    public static Spot Place(int viewSeat, int index, int count)
    {
        var (radius, step, whole) = viewSeat switch { 0 => (1700f, 3.1f, 26f), 2 => (-620, -4.6f, -27), _ => (620, 4.6f, 27) };
        float turn = (index - (count - 1) / 2f) * (MathF.Abs(step * count) > MathF.Abs(whole) ? whole / count : step);
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        return new(new Vector3(radius * sin, radius * (cos - 1), 0), new(0, Lean, -turn), viewSeat == 0 ? 1 : Tall / KeltraCard.Tall);
    }
}
