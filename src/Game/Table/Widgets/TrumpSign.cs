/*
 * Paints the trump on a disc that is scaled by the node's size, and repaints it when Trump or Rule
 * gets a different value.
 */
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// The trump of a round, or a question mark while it isn't known. An arrow on its edge shows whether high or low cards win.
/// </summary>
public sealed class TrumpSign : Node
{
    const float Badge = 12;

    public TrumpSign(float radius = 32) => Size = new(2 * radius);

    public Suits? Trump { get; set { if (Set(ref field, value)) Redraw(); } }

    public RankRule Rule { get; set { if (Set(ref field, value)) Redraw(); } } = RankRule.NOT_SELECTED;

    protected override void Draw(SKCanvas canvas)
    {
        float radius = Size.X / 2;
        Brush.Shadow(canvas, Brush.Around(radius, radius, radius), radius, 4);
        Brush.Disc(canvas, radius, radius, radius, Palette.Paper, Palette.Sand);
        canvas.DrawCircle(radius, radius, radius, Brush.Line(Palette.Gold, 3));
        // Two cases lead to the question mark: Trump is null, or it is JOKER, which has no sign.
        // NONE has a sign of its own and doesn't count as unknown.
        var suit = Trump is { } trump ? TableSigns.Of(trump) : null;
        if (suit is { } sign) Icons.Draw(canvas, sign, radius, radius, radius * 1.25f, TableSigns.Ink(sign));
        else Text.Draw(canvas, "?", radius, radius, Text.Title, Palette.Clay, Align.Center);
        // The pattern's "or" binds tighter than &&, so both rules get the badge. Its middle lies
        // on the diagonal: with a radius of 32 it is at 64 - 12 = 52, and the badge just reaches
        // the node's right and lower edges.
        if (Rule is RankRule.UPTOWN or RankRule.DOWNTOWN && TableSigns.Of(Rule) is { } arrow) DrawBadge(canvas, 2 * radius - Badge, arrow);
    }

    static void DrawBadge(SKCanvas canvas, float middle, Icon arrow)
    {
        canvas.DrawCircle(middle, middle, Badge, Brush.Fill(TableSigns.Ink(arrow)));
        canvas.DrawCircle(middle, middle, Badge, Brush.Line(Palette.Paper, 2));
        Icons.Draw(canvas, arrow, middle, middle, 1.5f * Badge, Palette.Paper);
    }
}
