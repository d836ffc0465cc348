/*
 * Lays out the draft, together with text that is still being composed, and shows the part that
 * fits. Refresh rebuilds the paragraph after a change, clamps the scroll offset, brings the caret
 * into view if the field is focused, and redraws. ScrollTo keeps the scroll bar and the caret in
 * step with the offset. Corner, CaretPlace and At work in the field's coordinates; the nested
 * Page, which clips the text, subtracts its own corner.
 */
using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Controls;

/// <summary>The layout of the text, and which part of it is in view.</summary>
public sealed partial class TextField
{
    const float Side = 16, Above = 14, WheelStep = 50;
    const float TokenSize = 26, TokenRoom = 32;

    readonly Page page;
    readonly ScrollBar bar;
    Paragraph paragraph;
    Vector2 scroll;
    Routine? blink;

    /// <summary>The width of the left margin. The token, if there is one, lies in it.</summary>
    float Left => Side + (Token == null ? 0 : TokenRoom);

    /// <summary>The area inside the margins.</summary>
    Vector2 Room => Size - new Vector2(Left + Side, MultiLine ? 2 * Above : 0);

    /// <summary>The upper left corner of the text. A single line of Hebrew or Arabic is aligned to the right.</summary>
    Vector2 Corner => new Vector2(Left + Indent, MultiLine ? Above : (Size.Y - paragraph.Height) / 2) - scroll;

    /// <summary>
    /// Negative for a line read from the right that is wider than the room, so that its right end
    /// is in view at scroll 0.
    /// </summary>
    float Indent => Token != null ? Math.Max(0, Spare / 2)
        : !MultiLine && Look.Text.ReadsFromRight(draft.Text + composed) ? Spare
        : 0;

    float Spare => Room.X - paragraph.Width;

    protected override void OnResize()
    {
        // Comes first because ScrollTo passes the page's size to the scroll bar.
        page.Fit();
        Refresh();
    }

    protected override bool OnWheel(Pointer pointer)
    {
        var before = scroll;
        ScrollTo(scroll - new Vector2(0, pointer.Wheel.Y * WheelStep));
        // False at either limit, and in a single line, which can't move vertically.
        return scroll != before;
    }

    void Refresh()
    {
        paragraph = LayOut();
        // The new paragraph may be smaller, so the old offset is clamped again.
        ScrollTo(scroll);
        if (Focused) ShowCaret();
        Redraw();
    }

    Paragraph LayOut()
    {
        var ink = new Format(Token == null ? Look.Text.Body : Look.Text.Label with { Size = 20 }, Color);
        // One sign for each char, so that positions in the draft also fit the hidden text.
        string text = Secret ? new(Hidden, draft.Text.Length) : draft.Text;
        // Composed text is shown at the start of the selection, and the draft itself stays
        // unchanged.
        int place = composed == "" ? text.Length : draft.Start;
        // The space at the end gives the caret a position there, even after a line break.
        return new([new(text[..place], ink), new(composed, ink with { Underline = true }), new(text[place..] + " ", ink)], MultiLine ? Room.X : null);
    }

    void ScrollTo(Vector2 place)
    {
        float down = MultiLine ? Math.Max(0, paragraph.Height - Room.Y) : 0;
        var first = new Vector2(Math.Min(0, Indent), 0);
        // With a room of 200 and a line of 260, Spare is -60. Text read from the left scrolls from
        // 0 to 60, text read from the right from -60 to 0.
        scroll = Vector2.Clamp(place, first, new(MultiLine ? 0 : Math.Max(0, Indent - Spare), down));
        bar.Show(scroll.Y, page.Size.Y, page.Size.Y + down);
        page.PutCaret(CaretPlace());
        page.Redraw();
    }

    void Write(SKCanvas canvas)
    {
        if (Focused)
            foreach (var place in paragraph.Places(draft.Start, draft.End)) canvas.DrawRect(place, Brush.Fill(Palette.Glow));
        if (draft.Text + composed == "") new Paragraph([new(Placeholder, PlaceholderFormat)], MultiLine ? Room.X : null).Draw(canvas);
        else paragraph.Draw(canvas);
    }

    SKRect CaretPlace()
    {
        var place = paragraph.Caret(composed == "" ? draft.Caret : draft.Start + composedCaret);
        place.Offset(Corner.X, Corner.Y);
        return place;
    }

    void ShowCaret()
    {
        var place = CaretPlace();
        float right = ScrollView.Missing(place.Left - Left, 0, Room.X);
        float down = MultiLine ? ScrollView.Missing(place.Top - Above, place.Height, Room.Y) : 0;
        ScrollTo(scroll + new Vector2(right, down));
        place = CaretPlace();
        var corner = IntoView(place.Location);
        Stage!.Typing = SKRect.Create(corner.X, corner.Y, 2, place.Height);
        // Starting over begins with the caret shown, and keeps two routines from switching it in
        // turn.
        blink?.Stop();
        blink = Run(page.Blink());
    }

    int At(Pointer pointer)
    {
        var point = pointer.On(this);
        // The space added by LayOut has a position past the end of the draft, hence the limit.
        return Math.Min(paragraph.CharacterAt(point.X - Corner.X, point.Y - Corner.Y), draft.Text.Length);
    }

    /// <summary>The part of the field in which text is visible.</summary>
    sealed class Page : Node
    {
        const float Margin = 4; // so that the caret isn't cut off at the edges

        readonly TextField field;
        readonly Node caret = new Drawing((canvas, area) => canvas.DrawRect(area, Brush.Fill(Palette.Amber))) { Active = false };

        public Page(TextField field)
        {
            this.field = field;
            Clips = true;
            Touchable = false;
            Add(caret);
        }

        Vector2 Corner => new(this.field.Left - Margin, Margin);

        public void Fit()
        {
            // Reaches past the room by Margin on both sides: a field 300 wide without a token has
            // a room of 268 and a page of 276.
            Size = field.Size - Corner - new Vector2(Side - Margin, Margin);
            Place = Place.TopLeft(Corner.X, Corner.Y).ByEdge;
        }

        public void PutCaret(SKRect place)
        {
            caret.Size = new(2, place.Height);
            // The 1 centres the caret, which is 2 wide, on its position.
            caret.Place = Place.TopLeft(place.Left - Corner.X - 1, place.Top - Corner.Y).ByEdge;
        }

        public IEnumerator<Wait> Blink()
        {
            for (bool shown = true; ; shown = !shown)
            {
                caret.Active = shown;
                yield return Wait.For(0.5);
            }
        }

        public void HideCaret() => caret.Active = false;

        protected override void DrawNow(SKCanvas canvas, float alpha) => base.DrawNow(canvas, InUse ? alpha : alpha * field.AlphaWhenOff);

        protected override void Draw(SKCanvas canvas)
        {
            var corner = field.Corner - Corner;
            canvas.Translate(corner.X, corner.Y);
            field.Write(canvas);
        }
    }
}
