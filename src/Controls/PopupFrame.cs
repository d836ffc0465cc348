using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Controls;

/// <summary>A sheet of paper in a dark frame, with a title and a close button. Content is added to <see cref="Paper"/>.</summary>
public class PopupFrame : Node
{
    Button? closeButton;

    /// <param name="close">Called by the close button. Without it there is no such button.</param>
    public PopupFrame(string title, float width, float height, Action? close = null)
    {
        Title = title;
        Solid = true;
        Paper = Add(new Node());
        Size = new(width, height);
        if (close != null) AddClose(close);
    }

    public string Title { get; set { if (Set(ref field, value)) Redraw(); } }

    /// <summary>The area for the content, below the title and inside the margins.</summary>
    public Node Paper { get; }

    /// <summary>For subclasses whose close button calls one of their own methods.</summary>
    protected void AddClose(Action close) =>
        closeButton = Add(new Button(Icon.Close, click: close) { Sound = "Close-Back" }, Place.TopRight(14, 14));

    /// <summary>For popups that end with another button.</summary>
    protected void RemoveClose() => closeButton?.Active = false;

    protected override void OnResize()
    {
        var room = Popups.Room(new(0, 0, Size.X, Size.Y));
        Paper.Size = new(room.Width, room.Height);
        Paper.Place = Place.TopLeft(room.Left, room.Top).ByEdge;
    }

    protected override bool OnPress(Pointer pointer) => true;

    protected override void Draw(SKCanvas canvas) => Popups.Draw(canvas, new(0, 0, Size.X, Size.Y), Title, close: null);
}
