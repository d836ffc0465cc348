/*
 * Lists the results in rows sorted by rank. The constructor builds a card for each result once,
 * with the picture as a child node, while Draw paints the plate, medal, name, points and coins
 * around it. OnEnable adds the celebration if the player is among the winners.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The result of a game without partners: four players, the best one first.</summary>
public sealed class GameResultSoloPanel : GameResultPopup
{
    readonly GameResultData data;
    readonly bool wins;

    public GameResultSoloPanel(GameResultData data, Verdict verdict, ProfilePictureHelper pictures, CountDownTimer timer, Action close,
        Action leave) :
        base(verdict.Title, 680, 590, pictures, timer, close, leave)
    {
        this.data = data;
        wins = data.isPlayer && verdict.Winners.Contains(data.playerPosition);
        int row = 0;
        // Players with equal ranks keep their order from the message, because OrderBy is stable.
        foreach (var result in data.Results.OrderBy(result => result.rank)) Add(result, row++);
    }

    protected override void OnEnable()
    {
        if (wins) Celebration.Behind(this, Place.Center(0, 250));
    }

    void Add(GameResult result, int row)
    {
        // Rows are 88 high with gaps of 8, and the place is a row's middle: 52, 148, 244, 340.
        var card = Paper.Add(new Drawing(Paper.Size.X, 88, (canvas, area) => Draw(canvas, area, result)), Place.Top(8 + row * 96 + 44));
        // The mask keeps the colour's index between 0 and 3.
        AddPlayer(card, new(122, 44), 34, data.PlayerAt(result.position), Palette.Players[result.position & 3]);
    }

    void Draw(SKCanvas canvas, SKRect row, GameResult result)
    {
        Surfaces.Plate(canvas, row, gold: result.rank == 1);
        // A spectator has no OwnResult, so no row is outlined.
        if (result == data.OwnResult) canvas.DrawRoundRect(row, 16, 16, Brush.Line(Palette.Sky, 3));
        Medals.Draw(canvas, 46, row.MidY, 25, Math.Max(1, result.rank));
        Text.Draw(canvas, data.PlayerAt(result.position).ShortName(), 176, row.MidY - 13, Text.Heading, Palette.Ink);
        Text.Draw(canvas, $"Point: {result.totalPoints}", 176, row.MidY + 15, Text.Body, Palette.Cocoa);
        DrawCoins(canvas, row.Right - 90, row.MidY, result.winAmount);
    }
}
