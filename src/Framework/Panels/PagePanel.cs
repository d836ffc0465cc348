using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Framework;

/// <summary>A panel that fills the window, with a back button and title at the top, and the content in a column below.</summary>
public class PagePanel : Panel
{
    readonly float width;
    readonly Drawing heading;

    /// <param name="width">The maximum width of the column.</param>
    public PagePanel(string title, float width = 1120)
    {
        this.width = width;
        Title = title;
        Solid = Modal = AsOne = true;
        Add(new Drawing(Scenery.Calm), Place.Ground);
        heading = Add(new Drawing((canvas, area) => Pages.Title(canvas, area, Title)), Place.All());
        Body = Add(new Node());
        Add(new Button(Icon.Back, click: () => OnBackButtonPressed()) { Sound = "Close-Back" }, Place.TopLeft(Pages.Corner, Pages.Corner));
    }

    public string Title
    {
        get;
        set
        {
            field = value;
            Subject = value;
            heading?.Redraw();
        }
    }

    public override Node Body { get; }

    protected override void Appear(float share) => Alpha = share;

    protected override void OnResize()
    {
        var room = Pages.Room(new(0, 0, Size.X, Size.Y), width);
        Body.Size = new(room.Width, room.Height);
        Body.Place = Place.TopLeft(room.Left, room.Top).ByEdge;
    }
}
