/*
 * Shows a bid as text with an optional sign on a paper tag. Write stores both, sizes the tag to
 * fit them and asks for a redraw; Draw then works from that stored state alone.
 */
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A bid on a paper tag: the number of tricks, and whether high or low cards win.</summary>
public class BidTag : Node
{
    Icon? sign;

    public string Text { get; private set; } = "";

    public void Write(int amount, RankRule rankRule)
    {
        Text = rankRule == RankRule.TRUMP_SOLO ? $"BID: {amount}" : $"{amount}";
        sign = TableSigns.Of(rankRule);
        // The 24 units for the sign are added only if there is one. Draw keeps the same 24 free at
        // the right edge, so the two must change together.
        Size = new(Look.Text.Width(Text, Look.Text.Label) + 32 + (sign == null ? 0 : 24), 30);
        Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        var area = new SKRect(0, 0, Size.X, Size.Y);
        Surfaces.Paper(canvas, area, 10);
        canvas.DrawRoundRect(area, 10, 10, Brush.Line(Palette.Amber, 2));
        if (sign is { } icon) Icons.Draw(canvas, icon, area.Right - 24, area.MidY, 22, TableSigns.Ink(icon));
        Look.Text.Center(canvas, Text, area with { Right = sign == null ? area.Right : area.Right - 24 }, Look.Text.Label, Palette.Ink);
    }
}
