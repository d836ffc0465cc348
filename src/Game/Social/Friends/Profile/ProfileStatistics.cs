/*
 * Draws a table with four rows of results and three columns. Show turns the numbers into texts
 * once and asks for a redraw; Draw only places these texts. Before the first Show there are no
 * rows, and just the head appears.
 */
using System.Globalization;
using System.Numerics;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A table of the player's results: in total, in team games and in solo games.</summary>
sealed class ProfileStatistics : Node
{
    const float HeadHeight = 48, NameWidth = 150;

    static readonly string[] Head = ["Total", "Team", "Solo"];

    (string Name, string[] Values)[] rows = [];

    public ProfileStatistics(Vector2 size) => Size = size;

    public void Show(UserProfileResponse profile)
    {
        // The order must match Head. A missing group is replaced by an empty one, so each row
        // still has three values.
        UserProfileStats[] all = [profile.totalStats ?? new(), profile.teamStats ?? new(), profile.soloStats ?? new()];
        rows =
        [
            ("Games", Array.ConvertAll(all, stats => Number(stats.gamesPlayed))),
            ("Wins", Array.ConvertAll(all, stats => Number(stats.gamesWon))),
            ("Boston", Array.ConvertAll(all, stats => Number(stats.boston))),
            ("Success", Array.ConvertAll(all, stats => $"{stats.successRate}%")),
        ];
        Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        DrawValues(canvas, Head, HeadHeight / 2, Text.Label, _ => Palette.Clay);
        // The rows share the height below the head: at a height of 456, four rows get 100 each.
        // Math.Max avoids a division by zero while there are none.
        float height = (Size.Y - HeadHeight - 8) / Math.Max(1, rows.Length);
        for (int i = 0; i < rows.Length; i++)
        {
            bool isLast = i == rows.Length - 1;
            var line = Brush.Box(0, HeadHeight + 8 + i * height, Size.X, height);
            Rows.Draw(canvas, line, i + 1);
            Text.Draw(canvas, rows[i].Name, 22, line.MidY, Text.Label, Palette.Clay);
            DrawValues(canvas, rows[i].Values, line.MidY, isLast ? Text.Title : Text.Heading,
                column => isLast && column == 0 ? Palette.Leaf.Darker(0.35f) : Palette.Ink);
        }
    }

    void DrawValues(SKCanvas canvas, string[] values, float y, TextStyle style, Func<int, SKColor> color)
    {
        // Each value is centred in its column. At a width of 600 the step is 150 and the centres
        // lie at 225, 375 and 525.
        float step = (Size.X - NameWidth) / values.Length;
        for (int i = 0; i < values.Length; i++)
            Text.Draw(canvas, values[i], NameWidth + step * (i + 0.5f), y, style, color(i), Align.Center);
    }

    static string Number(int value) => value.ToString("N0", CultureInfo.InvariantCulture);
}
