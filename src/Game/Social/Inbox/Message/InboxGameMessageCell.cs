/*
 * Draws a message from the game as a full-width row with a mark on the left and the text and date
 * beside it. The conversation asks HeightOf for the row's size before it fills a cell, so both
 * must get the same width.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A message that the game itself has written.</summary>
sealed class InboxGameMessageCell : Node
{
    const float LeastHeight = 132, AroundText = 68, TextLeft = 124, TextRight = 24;

    readonly Label text = new("", Text.Heading, Palette.Paper, width: 0), date = new("", Text.Small, Palette.Mist);

    public InboxGameMessageCell()
    {
        Add(text, Place.Left(TextLeft, 14).ByEdge);
        Add(date, Place.BottomLeft(TextLeft, 26).ByEdge);
    }

    public static float HeightOf(InboxMessageDataModel message, float width)
    {
        // Must wrap as SetData does: a width of 600 leaves 452 for the text. Texts up to 64 high
        // get the least height.
        var page = new Paragraph(message.message ?? "", Text.Heading, width - TextLeft - TextRight);
        return Math.Max(LeastHeight, page.Height + AroundText);
    }

    public void SetData(InboxMessageDataModel message, float width)
    {
        text.Size = new(width - TextLeft - TextRight, text.Size.Y);
        text.Text = message.message ?? "";
        date.Text = message.create_date ?? "";
    }

    protected override void Draw(SKCanvas canvas)
    {
        MessageRows.RowGround(canvas, new(0, 0, Size.X, Size.Y), isFromGame: true);
        Marks.Sender(canvas, 62, Size.Y / 2, 40);
    }
}
