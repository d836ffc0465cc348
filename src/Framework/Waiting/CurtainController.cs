using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>Closes over the old scene and opens on the new one, with the name of the game on the closed cloth.</summary>
public sealed class CurtainController : LoadingController
{
    const float Seconds = 0.4f;

    readonly Sign sign = new() { Alpha = 0 };
    float closed;

    public CurtainController() => Add(sign);

    protected override Motion Cover() => Draw(1).Then(() => sign.FadeTo(1, 0.25f));

    protected override Motion Uncover() => new Timeline(this).Append(sign.FadeTo(0, 0.15f)).Append(Draw(0));

    protected override void DrawNow(SKCanvas canvas, float alpha) => Curtain.Draw(canvas, new(0, 0, Size.X, Size.Y), closed);

    Tween Draw(float to)
    {
        float from = 0;
        return new Tween(this, Seconds, share => Set(ref closed, float.Lerp(from, to, share)), Ease.SineInOut, () => from = closed);
    }

    sealed class Sign : Node
    {
        const float Width = 460;

        public Sign() => Size = new(Width, Width / 2);

        protected override void Draw(SKCanvas canvas)
        {
            Brush.Light(canvas, SKRect.Create(-100, -60, Width + 200, Size.Y + 120), Palette.Glow.Fade(0.35f));
            Marks.Logo(canvas, Size.X / 2, Size.Y / 2, Width);
        }
    }
}
