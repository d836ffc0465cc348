/*
 * Draws a round as a table with a column for each seat and a row for each kind of number. The base
 * class places the pictures and the sign through PlaceOf and PlaceOfTrump, and DrawScores uses the
 * same column middles, so numbers stay below their player's picture at any width.
 */
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A round without partners: a column for each player, the player's own in gold.</summary>
public sealed class SoloCellView(GameModel gameModel, ProfilePictureHelper pictures) :
    RoundResultCellView(gameModel, pictures, face: 36, sign: 32)
{
    const float First = 128, Top = 142, Row = 78; // left and top edge of the numbers, and a row's height

    /// <summary>
    /// The width right of the row names, split among four seats. At a width of 928 a column is 200
    /// wide, and seat 2 has its middle at 128 + 200 * 2.5 = 628.
    /// </summary>
    float Column => (Size.X - First) / 4;

    protected override (float X, float Y) PlaceOfTrump => (52, 58);

    protected override SKColor ColorOf(int seat) => Palette.Players[seat];

    protected override (float X, float Y) PlaceOf(int seat) => (First + Column * (seat + 0.5f), 58);

    protected override void DrawScores(SKCanvas canvas, SKRect area)
    {
        (string Name, Func<int, string> Of)[] rows =
        [
            ("Bid", seat => seat == Result.bidOwnerPosition ? $"{Result.bidAmount}" : "-"),
            ("Tricks", seat => $"{PlayerAt(seat).trickNumber}"),
            ("Round", seat => Signed(PlayerAt(seat).roundPoints)),
            ("Total", seat => $"{PlayerAt(seat).totalPoints}")
        ];
        // Comes before the plate is drawn, whose height depends on the number of rows: 450 with
        // four rows, 372 with three.
        if (GameModel.IsPlain) rows = rows[1..];
        // Drawn first, so that names, lines and numbers lie on top. A negative position means no
        // own seat, and no column is marked.
        if (GameModel.MyPosition is >= 0 and var own)
            Surfaces.Plate(canvas, Brush.Box(First + Column * own, 8, Column, Top - 4 + rows.Length * Row), gold: true);
        for (int seat = 0; seat < 4; seat++)
            Text.Center(canvas, NameOf(seat), Brush.Box(First + Column * seat + 8, 106, Column - 16, 20), Text.Label, Palette.Ink);
        for (int row = 0; row < rows.Length; row++)
        {
            float y = Top + row * Row;
            canvas.DrawLine(0, y, area.Right, y, Brush.Line(Palette.Sand, 1.5f));
            Text.Draw(canvas, rows[row].Name, 8, y + Row / 2, Text.Body, Palette.Clay);
            for (int seat = 0; seat < 4; seat++) DrawValue(canvas, PlaceOf(seat).X, y + Row / 2, rows[row].Of(seat), rows[row].Name);
        }
    }

    void DrawValue(SKCanvas canvas, float x, float y, string value, string row)
    {
        // The row is recognized by its name, so "Bid" and "Total" here must match the names in
        // DrawScores.
        var sign = row == "Bid" && value != "-" ? TableSigns.Of((RankRule)Result.rankRule) : null;
        var style = row == "Total" ? Text.Title : Text.Heading;
        var ink = value == "-" ? Palette.Clay : Palette.Ink;
        // With a sign the number moves 12 to the left, so that the pair stays roughly centred in
        // the column.
        Text.Draw(canvas, value, sign == null ? x : x - 12, y, style, ink, Align.Center);
        if (sign is { } icon) Icons.Draw(canvas, icon, x + 14, y, 24, TableSigns.Ink(icon));
    }
}
