/*
 * Draws a clickable card whose layout follows from its own size: upright ones go through DrawTall,
 * the others through DrawFlat. Draw adds what both share, which is the paper, the edge and the
 * pressed look. A click runs the action given to the constructor, and a change of Detail or
 * HasSale only asks for a new drawing.
 */
using Quellin.Controls;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A card that leads to a part of the shop: a picture with words below it, or beside it on a low one.</summary>
sealed class ShopEntry : Control
{
    const float Radius = 24, Edge = 10, Sunk = 4;

    readonly string name;
    readonly FeltColor ground;
    readonly Action<SKCanvas, SKRect> goods;
    readonly Action open;

    public ShopEntry(string name, FeltColor ground, Action<SKCanvas, SKRect> goods, Action open)
    {
        Name = this.name = name;
        this.ground = ground;
        this.goods = goods;
        this.open = open;
    }

    public string Detail { get; set { if (Set(ref field, value)) Redraw(); } } = "";

    /// <summary>Shows the SALE tag.</summary>
    public bool HasSale { get; set { if (Set(ref field, value)) Redraw(); } }

    /// <summary>
    /// A square card counts as flat. Only the tall layout draws the SALE tag, so HasSale has no
    /// visible effect on a flat one.
    /// </summary>
    bool IsTall => Size.Y > Size.X;

    protected override void Click() => open();

    protected override void Draw(SKCanvas canvas)
    {
        bool isPressed = State == Press.Pressed;
        canvas.Save();
        // Moves the whole card down while it is pressed; Restore takes the shift back at the end.
        if (isPressed) canvas.Translate(0, Sunk);
        Surfaces.Paper(canvas, Area, Radius);
        if (IsTall) DrawTall(canvas);
        else DrawFlat(canvas);
        DrawEdge(canvas, Area, Radius);
        if (isPressed) canvas.DrawRoundRect(Area, Radius, Radius, Brush.Fill(Palette.Night.Fade(0.5f)));
        canvas.Restore();
    }

    void DrawTall(SKCanvas canvas)
    {
        var picture = new SKRect(Edge, Edge, Size.X - Edge, Size.Y - 98);
        Stall.Case(canvas, picture, ground, goods);
        Text.Draw(canvas, name, Area.MidX, Size.Y - 64, Text.Title, Palette.Ink, Align.Center);
        Text.Draw(canvas, Detail, Area.MidX, Size.Y - 31, Text.Body, Palette.Clay, Align.Center);
        if (HasSale) Badges.Tag(canvas, Size.X - 46, 30, "SALE", Palette.Loss, SKColors.White);
    }

    void DrawFlat(SKCanvas canvas)
    {
        // Above a width of 400 the picture is a square as high as the card allows, and an arrow
        // fits at the right. Otherwise the picture is 136 wide and the arrow is left out.
        bool isRoomy = Size.X > 400;
        var picture = new SKRect(Edge, Edge, isRoomy ? Size.Y - Edge : 146, Size.Y - Edge);
        Stall.Case(canvas, picture, ground, goods);
        float left = picture.Right + (isRoomy ? 22 : 16);
        // The width left for the words. A card of 432 by 180 has its picture end at 170 and the
        // words start at 192, which leaves 432 - 56 - 192 = 184 before the arrow.
        float room = Size.X - (isRoomy ? 56 : 14) - left;
        Text.Draw(canvas, name, left, Area.MidY - 15, Text.Fit(name, Text.Title with { Size = 27 }, room), Palette.Ink);
        Text.Draw(canvas, Detail, left, Area.MidY + 18, Text.Fit(Detail, Text.Body, room), Palette.Clay);
        if (isRoomy) Icons.Draw(canvas, Icon.Forward, Size.X - 30, Area.MidY, 26, Palette.Clay);
    }
}
