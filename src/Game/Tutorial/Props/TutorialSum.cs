/*
 * Lays out an addition as three plates in a row, with a highlighted note below. AddPart places
 * each plate and draws its content, caption and leading sign. The plates and the note are separate
 * nodes, so each can be animated by itself.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>An addition on a sheet of paper in the middle of the table.</summary>
sealed class TutorialSum : Node
{
    /// <summary>One of the three plates: its content, and the caption below.</summary>
    public readonly record struct Part(string Text, string Name, Icon? Icon = null);

    const float Step = 186, Plate = 124;

    /// <param name="note">Words between [ and ] are highlighted.</param>
    public TutorialSum(Part first, Part second, Part sum, string note)
    {
        AsOne = true;
        Size = new(600, 196);
        Place = Place.Top(404);
        // The order matters: index 2 is drawn in gold as the sum.
        Parts = [AddPart(first, 0), AddPart(second, 1, "+"), AddPart(sum, 2, "=")];
        Note = Add(new Drawing(540, 30, DrawNote), Place.Bottom(42));

        void DrawNote(SKCanvas canvas, SKRect area) => Prose.Center(canvas, note, area, Text.Body, Palette.Ink, Palette.Bronze);
    }

    public Node[] Parts { get; }
    public Node Note { get; }

    protected override void Draw(SKCanvas canvas) => Surfaces.Paper(canvas, new(0, 0, Size.X, Size.Y), 26);

    /// <summary>
    /// Centres the middle plate and puts the others 186 to its left and right, which leaves gaps of
    /// 62.
    /// </summary>
    Drawing AddPart(Part part, int index, string sign = "") => Add(new Drawing(Plate, 96, (canvas, area) =>
    {
        bool isSum = index == 2;
        canvas.DrawRoundRect(area, 18, 18, Brush.Fill(isSum ? Palette.Gold : Palette.Sand.Fade(0.7f)));
        DrawContent(canvas, area, part);
        Text.Draw(canvas, part.Name, area.MidX, area.Top + 78, Text.Small, Palette.Cocoa, Align.Center);
        // The sign is drawn outside the plate, 31 left of its edge and so in the middle of the
        // gap. It belongs to the plate on its right and moves or fades with it.
        Text.Draw(canvas, sign, area.Left - (Step - Plate) / 2, area.Top + 48, Text.Title with { Size = 36 }, Palette.Clay, Align.Center);
    }), Place.Top((index - 1) * Step, 68));

    static void DrawContent(SKCanvas canvas, SKRect area, Part part)
    {
        const float size = 46;
        float text = Text.Width(part.Text, Text.Display), sign = part.Icon == null ? 0 : size;
        // Text and icon are centred as one group. A text 40 wide with an icon of 46 starts 43 left
        // of the middle, and the icon's centre is 20 right of it.
        float y = area.Top + 36, left = area.MidX - (text + sign) / 2;
        Text.Draw(canvas, part.Text, left, y, Text.Display, Palette.Ink);
        if (part.Icon is { } icon) Icons.Draw(canvas, icon, left + text + sign / 2, y, size, TableSigns.Ink(icon));
    }
}
