/*
 * Holds two popups that are as high as their contents. Each must pass its height to the base
 * constructor before its body runs, so the height is worked out from the data first, and the body
 * then places the rows with the same measures. Both read the model only while they are built.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The rules of the event. It is as high as its text.</summary>
public sealed class InfoPanel : Popup
{
    const float Width = 700, TextWidth = 578, Gap = 26;

    /// <summary>
    /// The height is summed with HeightOf, which also moves y in the loop. Both must use the same
    /// measure, or the text would no longer fit the paper.
    /// </summary>
    public InfoPanel(TreasureHuntModel hunt) : base("EVENT RULES", Width, 96 + hunt.Rules.Sum(HeightOf))
    {
        OpeningDuration = 0.51f;
        ClosingDuration = 0.27f;
        float y = 20;
        foreach (string rule in hunt.Rules)
        {
            Paper.Add(new Drawing(22, 22, (canvas, area) =>
                SuitSigns.Draw(canvas, Suit.Diamonds, area.MidX, area.MidY, 22, Palette.Amber)), Place.TopLeft(16, y + 10));
            Paper.Add(new Label(rule, Text.Message, Palette.Ink, width: TextWidth), Place.TopLeft(46, y - 3).ByEdge);
            y += HeightOf(rule);
        }
    }

    static float HeightOf(string rule) => Prose.Size(rule, Text.Message, TextWidth).Height + Gap;
}

/// <summary>What the grand prize holds.</summary>
public sealed class GrandPrizePanel : Popup
{
    /// <summary>
    /// The difference of 10 is the gap between two rows.
    /// </summary>
    const float RowHeight = 78, Step = 88;

    public GrandPrizePanel(TreasureHuntModel hunt, ITableColorService colors) :
        this(PrizePart.Of(hunt.BigReward, colors, severalTables: false))
    {
    }

    /// <summary>
    /// Takes the finished list, so that the height and the rows come from the same parts. An empty
    /// prize still gets the height of one row, 96 + 88 = 184.
    /// </summary>
    GrandPrizePanel(List<PrizePart> parts) : base("Grand prize", 620, 96 + Math.Max(1, parts.Count) * Step)
    {
        OpeningDuration = ClosingDuration = 0.27f;
        for (int i = 0; i < parts.Count; i++)
        {
            // Place.Top takes the middle of a row, hence the half height: the first two rows lie
            // at 47 and 135.
            var part = parts[i];
            Paper.Add(new Drawing(Paper.Size.X, RowHeight, (canvas, area) => DrawRow(canvas, area, part)),
                Place.Top(8 + i * Step + RowHeight / 2));
        }
    }

    static void DrawRow(SKCanvas canvas, SKRect row, PrizePart part)
    {
        string name = part.IsMoney ? part.Amount : part.Name;
        Surfaces.Plate(canvas, row);
        part.Draw(canvas, row.Left + 56, row.MidY, 48);
        Text.Draw(canvas, name, row.Left + 112, row.MidY, Text.Heading, Palette.Ink);
        // Chips and cash are kept for good, so no days follow the amount.
        if (part.IsMoney) return;
        string days = part.Days == 1 ? "(1 Day)" : $"({part.Days} Days)";
        Text.Draw(canvas, days, row.Left + 122 + Text.Width(name, Text.Heading), row.MidY, Text.Heading, Palette.Plum);
    }
}
