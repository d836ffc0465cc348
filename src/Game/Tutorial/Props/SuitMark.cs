/*
 * Draws a suit's sign on a round disc with a shadow. A mark starts invisible, so it is seen only
 * after a fade such as the one Fade builds for a whole group.
 */
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Marks a card with its suit, to explain why it may be played or why it wins.</summary>
sealed class SuitMark : Node
{
    const float Radius = 24;

    public static readonly Place Corner = Place.TopRight(8, 11);

    readonly Suit suit;

    public SuitMark(Suit suit)
    {
        this.suit = suit;
        Size = new(2 * Radius);
        Alpha = 0;
    }

    /// <summary>
    /// Every fade is inserted at 0, so the marks change together within 0.5 s, however many there
    /// are.
    /// </summary>
    public static Timeline Fade(Node owner, IEnumerable<Node> marks, float to)
    {
        var fade = new Timeline(owner);
        foreach (var mark in marks) fade.Insert(0, mark.FadeTo(to, 0.5f));
        return fade;
    }

    protected override void Draw(SKCanvas canvas)
    {
        Brush.Shadow(canvas, new(0, 0, Size.X, Size.Y), Radius, 4);
        Brush.Disc(canvas, Radius, Radius, Radius, Palette.Glow, Palette.Amber);
        SuitSigns.Draw(canvas, suit, Radius, Radius, 1.1f * Radius, Palette.Cocoa);
    }
}
