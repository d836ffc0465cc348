/*
 * Each call to Darken fades from the current alpha to the new darkness, and the node stays active
 * until a fade to 0 has ended.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>Darkens everything behind it and blocks input there.</summary>
public sealed class Mask : Node
{
    Motion? fade;

    public Mask()
    {
        Solid = Modal = true;
        Active = false;
        Alpha = 0;
    }

    /// <param name="darkness">0 removes the mask.</param>
    public void Darken(float darkness, float seconds)
    {
        // Otherwise an earlier fade to 0 could still finish and deactivate the mask after it was
        // darkened again.
        fade?.Kill();
        if (!Active && darkness == 0) return;
        Active = true;
        fade = FadeTo(darkness, seconds).Then(() => Active = darkness > 0);
    }

    protected override void DrawNow(SKCanvas canvas, float alpha) => Surfaces.Mask(canvas, new(0, 0, Size.X, Size.Y), alpha);
}
