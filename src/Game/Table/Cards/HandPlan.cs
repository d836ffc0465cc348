using System.Numerics;
using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Calculates the places of a hand's cards, relative to the middle of the table: on a wide arc, in one row or two.</summary>
static class HandPlan
{
    const float Radius = 1700, Step = 2.15f, Down = -324, RowUp = 96;
    const float Lean = -1; // each card covers its left neighbour

    /// <param name="above">True for the upper row, which is behind the other one.</param>
    /// <param name="lift">How far the card is raised.</param>
    public static Spot Held(int index, int count, bool above, float lift)
    {
        float turn = (index - (count - 1) / 2f) * Step;
        var (sin, cos) = MathF.SinCos(turn * MathF.PI / 180);
        var place = new Vector3((Radius + lift) * sin, (Radius + lift) * cos - Radius + Down, 0);
        return new(above ? place + new Vector3(0, RowUp, 0.5f) : place, new(0, Lean, -turn));
    }
}
