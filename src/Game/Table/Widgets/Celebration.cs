using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Light rays and confetti behind a popup with good news.</summary>
sealed class Celebration : Node
{
    readonly Popup popup;

    Celebration(Popup popup, Place light)
    {
        this.popup = popup;
        Place = Place.All();
        Add(new BackgroundFlashEffect(560), light);
        Add(new Confetti(), Place.All());
    }

    /// <summary>Shows the effect for as long as the popup is open. Call it when the popup is visible.</summary>
    /// <param name="light">The centre of the rays, in the window.</param>
    public static void Behind(Popup popup, Place light)
    {
        popup.Parent!.Add(new Celebration(popup, light));
        popup.ToFront();
    }

    protected override void OnEnable() => Run(Follow());

    IEnumerator<Wait> Follow()
    {
        while (popup.Awake)
        {
            Alpha = popup.Alpha;
            yield return Wait.Frame;
        }
        Destroy();
    }

    sealed class Confetti : Node
    {
        const float FallSeconds = 6;

        float share;

        protected override void OnEnable() => new Tween(this, FallSeconds, Show, Ease.Linear);

        protected override void DrawNow(SKCanvas canvas, float alpha)
        {
            if (share == 1) return;
            canvas.SaveLayer(Brush.Fill(SKColors.White.Fade(alpha * Math.Min(1, 4 * (1 - share)))));
            Festive.Confetti(canvas, new(0, 0, Size.X, Size.Y), 80, 0.4f + share);
            canvas.Restore();
        }

        void Show(float share)
        {
            this.share = share;
            Invalidate();
        }
    }
}
