/*
 * Shows a round for two teams, with the scores in front and an explanation behind them. SetData
 * fills both sides and returns the cell to its front; Explain then slides the scores up and fades
 * the sentences in, or the reverse. Seats 0 and 2 form one team and seats 1 and 3 the other, so
 * seat % 2 serves as the team number and must agree with Utils.GetTeamFromPosition.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A round with partners. On its back are sentences that explain the points of the player's own team.</summary>
public sealed class TeamCellView : RoundResultCellView
{
    const float Aside = 0.22f, Top = 130, Row = 68, Away = 450; // a team's middle as a share of the width

    /// <summary>
    /// Value is the large number, Detail the small text after it, and Sign an optional icon between
    /// them.
    /// </summary>
    readonly record struct Score(string Value, string Detail = "", Icon? Sign = null);

    readonly Drawing explanation;
    readonly ProfilePicture own = new(54), partner = new(54);

    public TeamCellView(GameModel gameModel, ProfilePictureHelper pictures) : base(gameModel, pictures, face: 35, sign: 40)
    {
        explanation = Add(new Drawing(DrawExplanation) { Alpha = 0 }, Place.All());
        explanation.Add(own, Place.Top(-110, 46));
        explanation.Add(partner, Place.Top(-74, 46));
        // Scores that slide up by Away leave the cell's area; without clipping they would still be
        // drawn above it.
        Clips = true;
    }

    public IReadOnlyList<string> Sentences { get; private set; } = [];

    protected override (float X, float Y) PlaceOfTrump => (Size.X / 2, 56);

    public override void SetData(RoundResult result)
    {
        base.SetData(result);
        // Has to be set before the explanation is redrawn below, because DrawExplanation reads it.
        Sentences = [.. RoundExplanation.Of(result, GameModel.MyPosition, GameModel.IsPlain)];
        int seat = GameModel.MyPosition;
        Pictures.RequestProfilePicture(GameModel.GetUserFromPosition(seat), own);
        Pictures.RequestProfilePicture(GameModel.GetUserFromPosition(Utils.GetPartnerPosition(seat)), partner);
        // A reused cell may have been left with its explanation showing, so both sides jump back
        // without an animation.
        Scores.Position = default;
        explanation.Alpha = 0;
        explanation.Redraw();
    }

    /// <summary>
    /// With 0.5 seconds the scores slide for the whole time, while the sentences fade in from 0.25
    /// to 0.5. On the way back the sentences are gone after the first 0.25.
    /// </summary>
    public void Explain(bool now, float seconds)
    {
        Scores.MoveYTo(now ? -Away : 0, seconds);
        explanation.FadeTo(now ? 1 : 0, seconds / 2).After(now ? seconds / 2 : 0); // the numbers fade out before the sentences fade in
    }

    protected override SKColor ColorOf(int seat) => Palette.Players[seat % 2];

    /// <summary>
    /// Partners stand 62 to each side of their team's middle, the lower seat on the left. At a
    /// width of 1000, if team 0 is the player's own, its middle is 220, so seat 0 is at 158 and
    /// seat 2 at 282.
    /// </summary>
    protected override (float X, float Y) PlaceOf(int seat) => (MiddleOf(seat % 2) + (seat < 2 ? -62 : 62), 52);

    protected override void DrawScores(SKCanvas canvas, SKRect area)
    {
        for (int seat = 0; seat < 4; seat++)
            Text.Center(canvas, NameOf(seat), Brush.Box(PlaceOf(seat).X - 58, 98, 116, 20), Text.Label, Palette.Ink);
        (string Name, Func<int, Score> Of)[] rows =
            [
                ("Bid", BidOf),
                ("Tricks", TricksOf),
                ("Round points", team => new(Signed(TeamOf(team).roundPoints))),
                ("Total", team => new($"{TeamOf(team).totalPoints}"))
            ];
        if (GameModel.IsPlain) rows = rows[1..];
        for (int i = 0; i < rows.Length; i++)
        {
            // The total is recognized by being last, which also holds after the bid's row is
            // dropped; a new row has to go above it.
            bool isTotal = i == rows.Length - 1;
            var row = Brush.Box(0, Top + i * Row, area.Width, Row - 4);
            Rows.Draw(canvas, row, i + 1, own: isTotal);
            Text.Draw(canvas, rows[i].Name, row.MidX, row.MidY, Text.Body, isTotal ? Palette.Cocoa : Palette.Clay, Align.Center);
            var style = isTotal ? Text.Title : Text.Heading;
            for (int team = 0; team < 2; team++) DrawScore(canvas, MiddleOf(team), row.MidY, rows[i].Of(team), style);
        }
    }

    // The player's own team is on the left, as in the header.
    float MiddleOf(int team) => Size.X * (team == Utils.GetTeamFromPosition(GameModel.MyPosition) ? Aside : 1 - Aside);

    /// <summary>
    /// A team without a row gets an empty one, so a round without scores can still be drawn.
    /// </summary>
    RoundResult.RoundScoreTeam TeamOf(int team) => Array.Find(Result.roundScoreTeam ?? [], row => row.team == team) ?? new();

    /// <summary>
    /// Only the bid owner's team shows a bid. An owner outside 0 to 3 means that nobody has one,
    /// and both teams get "No bid".
    /// </summary>
    Score BidOf(int team) => Result.bidOwnerPosition is >= 0 and < 4 and var owner && Utils.GetTeamFromPosition(owner) == team
        ? new($"{Result.bidAmount}", $"({NameOf(owner)})", TableSigns.Of((RankRule)Result.rankRule))
        : new("No bid");

    /// <summary>
    /// The sum comes from the team's own row, and the brackets show each partner's share: team 1
    /// with 4 tricks for seat 1 and 3 for seat 3 reads "7 (4+3)".
    /// </summary>
    Score TricksOf(int team) => new($"{TeamOf(team).trickNumber}", $"({PlayerAt(team).trickNumber}+{PlayerAt(team + 2).trickNumber})");

    // The number is centred in its half; its additions follow in small type.
    static void DrawScore(SKCanvas canvas, float x, float y, Score score, TextStyle style)
    {
        // The text is compared with the one from BidOf, so the two must stay the same.
        bool isNone = score.Value == "No bid";
        Text.Draw(canvas, score.Value, x, y, isNone ? Text.Body : style, isNone ? Palette.Clay : Palette.Ink, Align.Center);
        // Measured from the number's real width, so longer numbers push the rest along. For a
        // number 40 wide at x = 220 this is 252; the sign is then drawn at 262 and the detail at
        // 282.
        float right = x + Text.Width(score.Value, style) / 2 + 12;
        if (score.Sign is { } sign) Icons.Draw(canvas, sign, right + 10, y, 26, TableSigns.Ink(sign));
        Text.Draw(canvas, score.Detail, score.Sign == null ? right : right + 30, y, Text.Small, Palette.Clay);
    }

    void DrawExplanation(SKCanvas canvas, SKRect area)
    {
        Surfaces.Plate(canvas, area with { Top = 4 });
        Text.Draw(canvas, "Your team ...", area.MidX - 34, 46, Text.Heading, Palette.Ink);
        for (int i = 0; i < Sentences.Count; i++)
        {
            // Lines are 47 apart. RoundExplanation gives at most six sentences, so the last one is
            // at 112 + 5 * 47 = 347.
            float y = 112 + i * 47;
            SuitSigns.Draw(canvas, Suit.Diamonds, area.MidX - 272, y, 20, Palette.Amber);
            Prose.Lines(canvas, Sentences[i], area.MidX - 248, y, Text.Message, Palette.Ink, Align.Left, Palette.Leaf.Darker(0.3f));
        }
    }
}
