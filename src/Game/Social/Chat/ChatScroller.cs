/*
 * Shows the chat history in a RowList that takes its rows from this node. New data and a new size
 * both lead to LayOut, which measures the lines, sizes the list, reloads it and moves it to the
 * end. Heights are cached by the formatted line and hold for one width only.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The messages at the table, the newest at the bottom.</summary>
public sealed class ChatScroller : Node, IRows
{
    const float LineSize = 35, LinePadding = 15, Edge = 18;

    readonly RowList scroller;
    readonly Dictionary<string, float> heights = []; // the height of each line, cached because measuring is slow
    List<ChatItem> chatList = [];

    public ChatScroller() => scroller = Add(new RowList(this, Size, onPaper: false), Place.Bottom(5).ByEdge);

    int IRows.RowCount => chatList.Count;

    float TextWidth => Size.X - 2 * Edge;

    public void SetData(IEnumerable<ChatItem> items)
    {
        chatList = [.. items];
        // Keeps lines of old messages from piling up: with 50 messages the cache is emptied once
        // it holds more than 100 heights.
        if (heights.Count > 2 * chatList.Count) heights.Clear();
        LayOut();
    }

    protected override void OnResize()
    {
        // Another width breaks the lines elsewhere, so the cached heights no longer hold.
        heights.Clear();
        LayOut();
    }

    protected override void Draw(SKCanvas canvas) => Surfaces.Well(canvas, new(0, 0, Size.X, Size.Y), 16, Palette.Night.Fade(0.7f));

    float IRows.RowSize(int index) => HeightOf(chatList[index].FormattedString());

    Node IRows.FillRow(int index, RowList list)
    {
        var cell = list.Reuse(() => new ChatItemCell(TextWidth));
        cell.UpdateCell(chatList[index]);
        return cell;
    }

    // If there are few messages, they are at the bottom of the panel.
    void LayOut()
    {
        float all = chatList.Sum(item => HeightOf(item.FormattedString()));
        // Two messages of one line need 100, and the list is just that high. In a panel of 200 it
        // grows to 190 at most, then scrolls.
        scroller.Size = new(Size.X, Math.Min(all, Size.Y - 10));
        scroller.Reload();
        scroller.Share = default; // the end
    }

    float HeightOf(string line)
    {
        if (heights.TryGetValue(line, out float height)) return height;
        // One line of text gives 50, two give 85.
        return heights[line] = new Paragraph(line, Text.Label, TextWidth).LineCount * LineSize + LinePadding;
    }

    sealed class ChatItemCell : Node
    {
        readonly Label text;

        public ChatItemCell(float width) => text = Add(new Label("", Text.Label, width: width), Place.Left(Edge).ByEdge);

        public void UpdateCell(ChatItem item)
        {
            bool isSpectator = item.position == QuellinConstants.SpectatorPosition;
            // The last colour is for spectators; the others are indexed by view seat.
            text.Color = isSpectator ? Palette.Speakers[^1] : Palette.Speakers[item.position];
            // Cells are reused, so both colour and text must be set each time.
            text.Text = item.FormattedString();
        }
    }
}
