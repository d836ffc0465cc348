using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>
/// A shadow thrown by a lamp above the window's middle: the farther a card is from there, the farther its shadow runs ahead of it.
/// Add it before its card, at the same place.
/// </summary>
public sealed class ShadowParallaxScroll : Node
{
    readonly Node card;
    readonly float radius;

    public ShadowParallaxScroll(Node card, float radius)
    {
        this.card = card;
        this.radius = radius;
        Size = card.Size;
    }

    public float Coefficient { get; init; } = 0.1f;

    /// <summary>The share of the way that is lost on the ground.</summary>
    public float Falloff { get; init; } = 0.2f;

    protected override void OnEnable() => Run(Follow());

    protected override void Draw(SKCanvas canvas) => canvas.DrawRoundRect(new(0, 0, Size.X, Size.Y), radius, radius, Brush.Soft(Palette.Shadow.Fade(0.5f), 12));

    IEnumerator<Wait> Follow()
    {
        while (true)
        {
            float fromMiddle = card.Middle.X - Stage!.Root.Size.X / 2;
            Position = card.Position + new Vector3(fromMiddle * Coefficient * (1 - Falloff), 0, 0);
            yield return Wait.Frame;
        }
    }
}
