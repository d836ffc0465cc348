using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Framework;

/// <summary>Takes the whole window: the way back and the title above, the content in a column below.</summary>
public class PagePanel : Panel
{
    readonly string title;
    readonly float width;

    /// <param name="width">The most that the column takes.</param>
    public PagePanel(string title, float width = 1120)
    {
        (this.title, this.width) = (title, width);
        Solid = Modal = AsOne = true;
        Body = Add(new Node());
        Add(new Button(Icon.Back, click: () => OnBackButtonPressed()) { Size = new(2 * Buttons.Small), Sound = "Close-Back" }, Place.TopLeft(Pages.Corner, Pages.Corner));
    }

    public override Node Body { get; }

    protected override void Appear(float share) => Alpha = share;

    protected override void OnResize()
    {
        var room = Pages.Room(new(0, 0, Size.X, Size.Y), width);
        Body.Size = new(room.Width, room.Height);
        Body.Place = Place.TopLeft(room.Left, room.Top).ByEdge;
    }

    protected override void Draw(SKCanvas canvas) => Pages.Draw(canvas, new(0, 0, Size.X, Size.Y), title, width, back: null);
}
