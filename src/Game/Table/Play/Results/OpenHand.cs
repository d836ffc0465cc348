using System.Numerics;
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>
/// Calculates the places of the cards in a hand that lies open, relative to the hand's middle. The hand at the top is curved the other way,
/// so that its cards are upright for the viewer.
/// </summary>
static class OpenHand
{
    const float Tall = 124, Lean = -1; // each card covers its left neighbour

    /// <returns>Degrees, clockwise.</returns>
    public static float TurnOf(int viewSeat) => viewSeat switch { 1 => 90, 3 => 270, _ => 0 };

    public static Spot Place(int viewSeat, int index, int count)
    {
        var (radius, step, whole) = viewSeat switch { 0 => (1700f, 3.1f, 26f), 2 => (-620, -4.6f, -27), _ => (620, 4.6f, 27) };
        float turn = (index - (count - 1) / 2f) * (MathF.Abs(step * count) > MathF.Abs(whole) ? whole / count : step);
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        return new(new Vector3(radius * sin, radius * (cos - 1), 0), new(0, Lean, -turn), viewSeat == 0 ? 1 : Tall / KeltraCard.Tall);
    }
}
