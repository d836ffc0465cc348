using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>In the middle of the window, with the looks of a popup.</summary>
public class FramedPanel : Panel
{
    readonly Mask mask = new() { Active = true };

    public FramedPanel(string title, float width, float height) : base(new Sheet(title) { Size = new(width, height) })
    {
        Duration = 0.5f;
        Add(mask, Place.All());
        Add(Body, Place.Center(0, -8)); // the ribbon stands out above
        Body.Add(new Button(Icon.Close, click: () => OnBackButtonPressed()) { Size = new(2 * Buttons.Small), Sound = "Close-Back" }, Place.TopRight(14, 14));
    }

    protected override void Appear(float share)
    {
        mask.Alpha = share * Surfaces.Dark;
        Body.Alpha = share;
        Body.Scale = new(float.Lerp(0.9f, 1, share));
    }

    sealed class Sheet : Node
    {
        readonly string title;

        public Sheet(string title)
        {
            this.title = title;
            Solid = AsOne = true;
        }

        protected override void Draw(SKCanvas canvas) => Popups.Draw(canvas, new(0, 0, Size.X, Size.Y), title, close: null);
    }
}
