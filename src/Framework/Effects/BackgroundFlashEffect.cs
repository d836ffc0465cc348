/*
 * Draws rays around the centre of a square as wide as two radii, and spins the whole node while it
 * is enabled.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>Rays that turn slowly behind something festive.</summary>
public sealed class BackgroundFlashEffect : Node
{
    const float SecondsPerTurn = 9;

    readonly float strength;
    Motion? turn;

    public BackgroundFlashEffect(float radius, float strength = 0.4f)
    {
        this.strength = strength;
        Size = new(2 * radius);
    }

    /// <summary>
    /// Linear keeps the speed even within a round. Without a count the motion repeats until
    /// OnDisable kills it.
    /// </summary>
    protected override void OnEnable() => turn = SpinTo(new(0, 0, -360), SecondsPerTurn, Ease.Linear).Repeat(Loop.Again);
    protected override void OnDisable() => turn?.Kill();

    protected override void Draw(SKCanvas canvas) => Festive.Rays(canvas, Size.X / 2, Size.Y / 2, Size.X / 2, strength: strength);
}
