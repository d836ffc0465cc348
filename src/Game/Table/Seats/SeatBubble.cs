/*
 * Sizes, places and draws a bubble with a short text and optional signs. Say stores both, measures
 * them and fades the bubble in; FadeOut or Hide ends it. PutAt sets the side and the tail
 * independently of the text, and has to run again when the seat or the narrow state changes.
 */
using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A speech bubble beside a player's picture, for his bid or his choice.</summary>
public sealed class SeatBubble : Node
{
    const float Sign = 30, SignMargin = 8, Widest = 150;

    Icon[] signs = [];
    Side tail;

    public SeatBubble() => Active = false;

    public string Text { get; private set; } = "";

    /// <summary>
    /// Depends on Text and signs, so Say sets both before it measures. Two signs take 60 of the
    /// 150, so words wider than 90 get the label style.
    /// </summary>
    TextStyle Style => Look.Text.Width(Text, Look.Text.Heading) + signs.Length * Sign > Widest ? Look.Text.Label : Look.Text.Heading;

    public void Say(string text, params Icon?[] signs)
    {
        Text = text;
        // Callers may pass null for a sign that doesn't apply; it takes no room.
        this.signs = [.. signs.OfType<Icon>()];
        var words = Prose.Size(text, Style, Widest);
        Size = new(Math.Max(128, words.Width + 44 + this.signs.Length * (Sign - SignMargin)), Math.Max(54, words.Height + 20));
        Redraw();
        // Stops a fade-out that is still running, which would work against the new text.
        KillMotions();
        Active = true;
        Alpha = 0;
        FadeTo(1, 0.3f, Ease.SineInOut);
    }

    public void FadeOut()
    {
        if (Active) FadeTo(0, 0.5f, Ease.SineInOut).Then(Hide);
    }

    public void Hide()
    {
        KillMotions();
        Active = false;
    }

    /// <summary>In a narrow window there is no room beside the seats at the edges, so the bubble is below them.</summary>
    public void PutAt(ProfilePosition seat, bool isNarrow)
    {
        (tail, var offset, var pivot) = seat switch
        {
            ProfilePosition.BOTTOM => (Side.Right, new Vector2(-64, 0), new Vector2(1, 0.5f)),
            ProfilePosition.TOP => (Side.Left, new(88, -40), default), // above the tag with the bid
            _ when isNarrow => (Side.Top, new(0, -92), new(0.5f, 1)),
            ProfilePosition.LEFT => (Side.Left, new(80, 3), new(0, 0.5f)),
            _ => (Side.Right, new(-80, 3), new(1, 0.5f))
        };
        Place = Place.Center(offset.X, offset.Y) with { Pivot = pivot };
        Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        var area = new SKRect(0, 0, Size.X, Size.Y);
        Bubbles.Speech(canvas, area, tail);
        // Keeps the right end free for the signs, so the words are centred in what is left.
        area.Right -= signs.Length * Sign;
        Prose.Center(canvas, Text, area, Style, Palette.Ink);
        float x = area.Right + 2;
        foreach (var sign in signs)
        {
            Icons.Draw(canvas, sign, x, area.MidY, 28, TableSigns.Ink(sign));
            x += Sign;
        }
    }
}
