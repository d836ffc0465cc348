/*
 * Covers the window with two cloth halves that meet in the middle and then fades in a sign;
 * uncovering fades the sign first and opens the halves after it. Both motions get their movement
 * from Draw, a tween that feeds Show with the closed share, from 0 for open to 1 for closed. Show
 * keeps that share as the start for the next tween and passes it to both halves.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>A curtain that closes in front of the old scene and opens on the new one, with the game's name on it.</summary>
public sealed class CurtainController : LoadingController
{
    const float Seconds = 0.4f, SignWidth = 460;

    readonly Half left = new(), right = new();
    readonly Node sign = new Drawing(SignWidth, SignWidth / 2, DrawSign) { Alpha = 0 };
    float closed;

    public CurtainController()
    {
        Add(left, HalfAround(0.25f));
        Add(right, HalfAround(0.75f));
        // Mirrors the half, so that the same drawing hangs from the right edge and closes towards
        // the middle.
        right.Scale = new(-1, 1, 1);
        Add(sign);
    }

    protected override Motion Cover() => Draw(1).Then(() => sign.FadeTo(1, 0.25f));

    protected override Motion Uncover() => new Timeline(this).Append(sign.FadeTo(0, 0.15f)).Append(Draw(0));

    Tween Draw(float to)
    {
        // Set from closed by the tween's callback and not here, because Uncover builds its tween
        // before the sign has faded.
        float from = 0;
        return new Tween(this, Seconds, share => Show(float.Lerp(from, to, share)), Ease.SineInOut, () => from = closed);
    }

    void Show(float share)
    {
        closed = share;
        left.Show(share);
        right.Show(share);
    }

    static Place HalfAround(float middle) => new(new(middle, 0.5f), Vector2.Zero) { Fill = new(0.5f, 1) };

    static void DrawSign(SKCanvas canvas, SKRect area)
    {
        Brush.Light(canvas, SKRect.Inflate(area, 100, 60), Palette.Glow.Fade(0.35f));
        Marks.Logo(canvas, area.MidX, area.MidY, area.Width);
    }

    /// <summary>The left half. Its cloth is rendered once and then squeezed.</summary>
    sealed class Half : Node
    {
        static readonly Place Edge = Place.Left(0).ByEdge;

        readonly Node cloth = new Drawing((canvas, area) => Curtain.Cloth(canvas, area.Width, area.Height));
        readonly Node hem = new Drawing((canvas, area) => Curtain.Hem(canvas, area.Height));
        float closed;

        public Half()
        {
            Clips = true; // keeps its shadow off the other half
            Add(cloth, Edge with { Fill = Vector2.One });
            Add(hem, Edge with { Fill = Vector2.UnitY });
        }

        public void Show(float closed)
        {
            this.closed = closed;
            OnResize();
        }

        /// <summary>
        /// Depends on both the width and the share, so Show calls it too. At a width of 600 and a
        /// share of 0.5 the hem stands at 300.
        /// </summary>
        protected override void OnResize()
        {
            cloth.Scale = new(closed, 1, 1);
            hem.Position = new(Size.X * closed, 0, 0);
        }
    }
}
