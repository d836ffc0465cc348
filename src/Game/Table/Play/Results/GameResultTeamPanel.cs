/*
 * Shows team 1, seats 1 and 3, on the left and team 0, seats 0 and 2, on the right. The
 * constructor takes the winning team from the verdict, and winnersX then places both the cup and
 * the celebration. Pictures are child nodes, while DrawTeam paints names and coins; both use X, so
 * they stay aligned.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The result of a game with partners: two teams side by side, and a cup that drops onto the winners' card.</summary>
public sealed class GameResultTeamPanel : GameResultPopup
{
    const float Half = 446;

    readonly GameResultData data;
    readonly float winnersX; // from the middle

    public GameResultTeamPanel(GameResultData data, Verdict verdict, ProfilePictureHelper pictures, CountDownTimer timer, Action close,
        Action leave) :
        base(verdict.Title, 980, 520, pictures, timer, close, leave)
    {
        this.data = data;
        bool redWins = verdict.Winners.Contains(0);
        // The middle of the winners' card. On a paper 980 wide it is 267 for team 0 and -267 for
        // team 1.
        winnersX = (redWins ? 1 : -1) * (Paper.Size.X - Half) / 2;
        AddTeam(1, Place.TopLeft(0, 14).ByEdge, !redWins);
        AddTeam(0, Place.TopRight(0, 14).ByEdge, redWins);
        Paper.Add(new WinnersCup(), WinnersCup.Above(winnersX));
    }

    protected override void OnEnable()
    {
        // The sign of winnersX tells which team has won: even seats if positive, odd seats if
        // negative.
        if (data.isPlayer && data.playerPosition % 2 == (winnersX > 0 ? 0 : 1)) Celebration.Behind(this, Place.Center(winnersX, 220));
    }

    void AddTeam(int team, Place place, bool wins)
    {
        var card = Paper.Add(new Drawing(Half, 300, (canvas, area) => DrawTeam(canvas, area, team, wins)), place);
        for (int i = 0; i < 2; i++) AddPlayer(card, new(X(i), 78), 48, data.PlayerAt(team + 2 * i), Palette.Players[team]);
    }

    void DrawTeam(SKCanvas canvas, SKRect card, int team, bool wins)
    {
        Surfaces.Plate(canvas, card, 20, gold: wins);
        for (int i = 0; i < 2; i++)
        {
            int seat = team + 2 * i;
            Text.Center(canvas, data.PlayerAt(seat).ShortName(), Brush.Box(X(i) - 100, 134, 200, 36), Text.Heading, Palette.Ink);
            DrawCoins(canvas, X(i), 188, Array.Find(data.Results, result => result.position == seat)?.winAmount ?? 0);
        }
        canvas.DrawLine(30, card.Bottom - 80, card.Right - 30, card.Bottom - 80, Brush.Line(Palette.Clay.Fade(0.3f), 1.5f));
        // The total comes from the row of seat 0 or 1 alone and isn't added up over the partners.
        // Without that row it is 0.
        int total = Array.Find(data.Results, result => result.position == team)?.totalPoints ?? 0;
        Text.Draw(canvas, $"Total: {total}", card.MidX, card.Bottom - 40, Text.Title, Palette.Ink, Align.Center);
    }

    /// <summary>
    /// Gives 119 and 327, so the name boxes, 200 wide, don't overlap.
    /// </summary>
    static float X(int player) => Half / 2 + (player == 0 ? -104 : 104);
}
