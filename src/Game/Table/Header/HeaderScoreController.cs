/*
 * Shows the running scores of a table around the trump's sign, in one form for two teams and one
 * for four single players. The base class owns the labels, the trump and the press; the subclasses
 * decide where each label stands and unpack the rows of a round's result into Update. Labels keep
 * the server's index for their whole life, so a change of seats moves labels or reloads pictures
 * but never reorders Scores.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The game's score on both sides of the trump's sign. A press opens the scoreboard.</summary>
public abstract class HeaderScoreController : Control
{
    readonly TrumpSign trump = new();
    readonly Action click;

    protected HeaderScoreController(float width, int places, Action click)
    {
        this.click = click;
        Size = new(width, 56);
        Hint = "Scoreboard";
        // The labels get no place here: each subclass must position them, or they would lie on top
        // of each other.
        Scores = [.. Enumerable.Range(0, places).Select(_ => new Label("0", Text.Heading, Palette.Paper))];
        foreach (var score in Scores) Add(score);
        Add(trump);
    }

    public Suits? Trump => trump.Trump;

    /// <summary>Indexed by the server's team or seat.</summary>
    public Label[] Scores { get; }

    /// <summary>Called when players may have changed seats.</summary>
    public abstract void Refresh();

    public void Reset()
    {
        SetTrump(null, RankRule.NOT_SELECTED);
        foreach (var score in Scores) score.Text = "0";
    }

    public void SetTrump(Suits? suit, RankRule rule)
    {
        trump.Trump = suit;
        trump.Rule = rule;
    }

    /// <summary>
    /// Replaces the shown total and adds nothing to it. A place outside the labels is ignored, so
    /// an unexpected row from the server can't throw.
    /// </summary>
    protected void Update(int place, int total)
    {
        if (place >= 0 && place < Scores.Length) Scores[place].Text = $"{total}";
    }

    protected override void Click() => click();

    protected override void Draw(SKCanvas canvas)
    {
        Surfaces.Glass(canvas, Area, Size.Y / 2);
        DrawEdge(canvas, Area, Size.Y / 2);
    }
}

/// <summary>The scores of two teams, the player's own on the left.</summary>
public sealed class TeamScores : HeaderScoreController
{
    readonly GameModel gameModel;
    readonly Drawing[] dots;

    public TeamScores(GameModel gameModel, Action click) : base(348, 2, click)
    {
        this.gameModel = gameModel;
        foreach (var score in Scores) score.Style = Text.Title with { Size = 28 };
        Add(new Label("Us", Text.Small, Palette.Mist), Place.Center(-136) with { Pivot = new(0, 0.5f) });
        Add(new Label("Them", Text.Small, Palette.Mist), Place.Center(136) with { Pivot = new(1, 0.5f) });
        // Dot and label of a team share an index, so a team keeps its colour whichever side it is
        // on. The dots must exist before Refresh places them.
        dots = [.. Palette.Players[..2].Select(color =>
            Add(new Drawing(12, 12, (canvas, area) => canvas.DrawOval(area, Brush.Fill(color)))))];
        Refresh();
    }

    /// <summary>
    /// Null leaves the scores as they are; only Reset puts them back to 0.
    /// </summary>
    public void UpdateTeamScores(RoundResult.RoundScoreTeam[]? teams)
    {
        foreach (var row in teams ?? []) Update(row.team, row.totalPoints);
    }

    public override void Refresh()
    {
        // The player's own team goes left. If that is team 1, Scores[1] moves to -64 and its dot
        // to -148, while team 0 gets 64 and 148.
        int own = Utils.GetTeamFromPosition(gameModel.MyPosition);
        for (int team = 0; team < Scores.Length; team++)
        {
            int side = team == own ? -1 : 1;
            Scores[team].Place = Place.Center(side * 64);
            dots[team].Place = Place.Center(side * 148);
        }
    }
}

/// <summary>The scores of a solo game, in playing order.</summary>
public sealed class SoloScores : HeaderScoreController
{
    readonly GameModel gameModel;
    readonly ProfilePictureHelper pictures;
    readonly ProfilePicture[] faces;

    public SoloScores(GameModel gameModel, ProfilePictureHelper pictures, Action click) : base(444, 4, click)
    {
        this.gameModel = gameModel;
        this.pictures = pictures;
        faces = [.. Scores.Select(AddFace)];
    }

    public void UpdateSoloScores(RoundResult.RoundScorePlayer[]? players)
    {
        foreach (var row in players ?? []) Update(row.position, row.totalPoints);
    }

    public override void Refresh()
    {
        // Without a player list each face is requested with null. A list that does exist needs an
        // entry for each of the four seats.
        for (int seat = 0; seat < faces.Length; seat++) pictures.RequestProfilePicture(gameModel.players?[seat], faces[seat]);
    }

    ProfilePicture AddFace(Label score, int seat)
    {
        // Seats 0 to 3 run from left to right: the faces are at -190, -102, 74 and 162. The 14
        // shifts each face left to make room for its score.
        float x = (seat < 2 ? -1 : 1) * (seat is 0 or 3 ? 176 : 88) - 14;
        var face = Add(new ProfilePicture(30), Place.Center(x));
        face.Add(new Drawing((canvas, area) => Avatars.Ring(canvas, area.MidX, area.MidY, 15, Palette.Players[seat])), Place.All());
        // Anchored at its left edge, 22 from the middle of the face, so a longer number grows away
        // from the picture.
        score.Place = Place.Center(x + 22) with { Pivot = new(0, 0.5f) };
        return face;
    }
}
