/*
 * Holds what the scoreboard's cells share: four pictures, the trump's sign and a drawing for the
 * numbers, while derived cells supply colours, places and the drawing of the scores. SetData
 * stores the round, requests the pictures, places everything and redraws; it can be called again
 * with another round, because cells are reused. The pictures and the sign are children of Scores,
 * so they move along with it.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One round on the scoreboard: players, trump and points.</summary>
public abstract class RoundResultCellView : Node
{
    const int Seats = 4;

    readonly ProfilePicture[] faces;
    readonly TrumpSign trump;

    /// <param name="face">Radius of a player's picture.</param>
    /// <param name="sign">Radius of the trump's sign.</param>
    protected RoundResultCellView(GameModel gameModel, ProfilePictureHelper pictures, float face, float sign)
    {
        GameModel = gameModel;
        Pictures = pictures;
        Scores = Add(new Drawing((canvas, area) => DrawScores(canvas, area)), Place.All());
        trump = Scores.Add(new TrumpSign(sign));
        faces = [.. Enumerable.Range(0, Seats).Select(seat => Scores.Add(new ProfilePicture(2 * face)))];
        for (int seat = 0; seat < Seats; seat++)
        {
            // ColorOf is called before the derived constructor's body has run, so an override must
            // not use fields that are set there.
            var color = ColorOf(seat);
            faces[seat].Add(new Drawing((canvas, area) => Avatars.Ring(canvas, area.MidX, area.MidY, face, color)), Place.All());
        }
    }

    /// <summary>
    /// Starts as an empty result, so that drawing before the first SetData finds no null.
    /// </summary>
    public RoundResult Result { get; private set; } = new();

    protected GameModel GameModel { get; }
    protected ProfilePictureHelper Pictures { get; }
    protected Drawing Scores { get; }

    public virtual void SetData(RoundResult result)
    {
        Result = result;
        bool isBidding = result.bidOwnerPosition < 0 && !GameModel.IsPlain;
        bool isBeingChosen = result == GameModel.currentRoundResult && !GameModel.IsTrumpDecided;
        // A trump of 0 is ambiguous: it is also a value that can be converted. It counts as open
        // only while nobody owns the bid in a game with bidding, or while the current round's
        // trump is undecided.
        bool isOpen = result.trump == 0 && (isBidding || isBeingChosen);
        trump.Trump = isOpen ? null : Trumps.ConvertIntegerToTrump(result.trump);
        for (int seat = 0; seat < Seats; seat++) Pictures.RequestProfilePicture(GameModel.players?[seat], faces[seat]);
        LayOut(); // the player may have taken another seat since the cell was used last
        Scores.Redraw();
    }

    protected abstract SKColor ColorOf(int seat);

    protected abstract (float X, float Y) PlaceOf(int seat);

    protected abstract (float X, float Y) PlaceOfTrump { get; }

    protected abstract void DrawScores(SKCanvas canvas, SKRect area);

    protected override void OnResize() => LayOut();

    /// <summary>
    /// A player without a row gets an empty one, so callers need no null check.
    /// </summary>
    protected RoundResult.RoundScorePlayer PlayerAt(int seat) =>
        Array.Find(Result.roundScorePlayer ?? [], row => row.position == seat) ?? new();

    protected string NameOf(int seat) => GameModel.players?[seat] is { } player ? player.ShortName() : "";

    /// <summary>
    /// The three formats are for positive, negative and zero: 12 gives "+12", -5 gives "-5" and 0
    /// gives "0".
    /// </summary>
    protected static string Signed(int points) => $"{points:+0;-0;0}";

    void LayOut()
    {
        for (int seat = 0; seat < faces.Length; seat++)
        {
            var (x, y) = PlaceOf(seat);
            faces[seat].Place = Place.TopLeft(x, y);
        }
        trump.Place = Place.TopLeft(PlaceOfTrump.X, PlaceOfTrump.Y);
    }
}
