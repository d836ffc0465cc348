using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Controls;

/// <summary>Paper in a dark frame, with the title on a ribbon and a button on the corner. What it shows is added to <see cref="Paper"/>.</summary>
public class PopupFrame : Node
{
    /// <param name="close">What the button on the corner does; without it there is none.</param>
    public PopupFrame(string title, float width, float height, Action? close = null)
    {
        Title = title;
        Solid = true;
        Paper = Add(new Node());
        Size = new(width, height);
        if (close != null) AddClose(close);
    }

    public string Title { get; set { if (Set(ref field, value)) Redraw(); } }

    /// <summary>The part below the ribbon and inside the margins.</summary>
    public Node Paper { get; }

    /// <summary>For a frame whose button calls its own methods.</summary>
    protected void AddClose(Action close) => Add(new Button(Icon.Close, click: close), Place.TopRight(14, 14));

    protected override void OnResize()
    {
        var room = Popups.Room(new(0, 0, Size.X, Size.Y));
        Paper.Size = new(room.Width, room.Height);
        Paper.Place = Place.TopLeft(room.Left, room.Top).ByEdge;
    }

    protected override bool OnPress(Pointer pointer) => true;

    protected override void Draw(SKCanvas canvas) => Popups.Draw(canvas, new(0, 0, Size.X, Size.Y), Title, close: null);
}
