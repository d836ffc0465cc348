/*
 * Builds the popup at the end of an event game, in one form for teams and one for solo players.
 * The base class draws the piece of the path and the Continue button, and offers AddPlayer, with
 * which the subclasses fill their cards. Continue raises Continued, through which the owner makes
 * the player leave the table. The subclass constructors run after the base one, so what they
 * compute, such as WinnersX, is first used in OnEnable.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Who has won, and what that means for the player's way to the treasure.</summary>
public abstract class TreasureHuntResultPopup : Popup
{
    const int ShownSteps = 5;
    const float GlowDelay = 2, BeforeNextTry = 5; // seconds

    protected const float CardHeight = 272;

    readonly GameResultData data;
    readonly bool isWinner;
    readonly ProfilePictureHelper pictures;
    /// <summary>
    /// Its Usable flag is also the lock that Continue checks.
    /// </summary>
    readonly Button goOn;
    readonly ButtonGlow glow = new() { Size = new(270, 66) };

    protected TreasureHuntResultPopup(GameResultData data, bool isWinner, TreasureHuntModel hunt, ProfilePictureHelper pictures) :
        base(isWinner ? "YOU WIN" : "YOU LOST", 980, 528, closes: false)
    {
        this.data = data;
        this.isWinner = isWinner;
        this.pictures = pictures;
        // Copied now, so that the strip keeps showing this game's step even if the model moves on
        // while the popup is open.
        int step = hunt.User.CurrentStep, steps = hunt.TotalSteps;
        // Leaves 290 at the right for the button, which is 270 wide.
        Paper.Add(new Drawing(Paper.Size.X - 290, 104, (canvas, area) => DrawProgress(canvas, area, step, steps)),
            Place.BottomLeft(0, 0).ByEdge);
        Paper.Add(glow, Place.BottomRight(0, 0).ByEdge);
        goOn = Paper.Add(new Button("Continue", Kind.Go, Continue) { Size = glow.Size }, Place.BottomRight(0, 0).ByEdge);
    }

    /// <summary>The player leaves the table.</summary>
    public event Action? Continued;

    /// <summary>Where the rays of a victory come from, counted from the middle.</summary>
    protected virtual float WinnersX => 0;

    /// <summary>Works again after some seconds, in case the server has refused the request.</summary>
    public void Continue()
    {
        // The back button calls this method too, so the check has to be here and not only in the
        // button. A second press within five seconds does nothing.
        if (!goOn.Usable) return;
        goOn.Usable = false;
        After(BeforeNextTry, () => goOn.Usable = true);
        Continued?.Invoke();
    }

    protected override void OnEnable()
    {
        // WinnersX is virtual and has its value only after the subclass constructor, so it can't
        // be read in the constructor above.
        if (isWinner) Celebration.Behind(this, Place.Center(WinnersX, 220));
        After(GlowDelay, glow.Glow);
    }

    /// <param name="place">From the card's top left corner.</param>
    protected void AddPlayer(Node card, Vector2 place, int seat, SKColor color)
    {
        bool isOwn = seat == data.playerPosition;
        var player = data.PlayerAt(seat);
        var picture = new ProfilePicture(96);
        pictures.RequestProfilePicture(player, picture);
        picture.Add(new Drawing((canvas, area) => Avatars.Ring(canvas, area.MidX, area.MidY, 48, color)), Place.All());
        card.Add(picture, Place.TopLeft(place.X, place.Y));
        // Only the player's own name is coloured, by whether he has won.
        var ink = !isOwn ? Palette.Ink : isWinner ? Palette.Leaf.Darker(0.35f) : Palette.Loss.Darker(0.1f);
        string name = isOwn ? "YOU" : TextUtil.GetShortName(player.FirstName());
        var label = new Label(name, Text.Heading, ink, width: 190, align: Align.Center) { MaxLines = 1 };
        card.Add(label, Place.TopLeft(place.X, place.Y + 74));
    }

    /// <summary>A piece of the path with the player's place after the game.</summary>
    void DrawProgress(SKCanvas canvas, SKRect strip, int step, int steps)
    {
        // The model still holds the step that was just played, so a victory counts one further
        // here.
        int here = isWinner ? step + 1 : step;
        // Shows up to three steps before the current one. After a victory on step 5 of 10, here is
        // 6 and the steps 3 to 7 are shown. After one on step 10, here is 11, and 6 to 10 are all
        // complete with none active. The inner Max is for paths shorter than five steps:
        // Math.Clamp throws if its upper limit is below the lower one.
        int first = Math.Clamp(here - 3, 1, Math.Max(1, steps - ShownSteps + 1));
        // The 148 are the margins of 74 at both ends. The distance is the same for a shorter path,
        // which then fills only the left part.
        float gap = (strip.Width - 148) / (ShownSteps - 1);
        Felt.Swatch(canvas, strip, 18, Felt.Colors[5]);
        canvas.DrawLine(strip.Left + 30, strip.MidY + 16, strip.Right - 30, strip.MidY + 16,
            Brush.Line(Palette.Mix(Palette.Earth, Palette.Sand, 0.5f), 24));
        for (int i = 0; i < Math.Min(steps, ShownSteps); i++)
        {
            int number = first + i;
            var state = number < here ? StepState.Complete : number == here ? StepState.Active : StepState.Normal;
            float x = strip.Left + 74 + i * gap;
            HuntPieces.Step(canvas, new(x, strip.MidY + 14, 0.62f), number, state, 0.2f);
            if (!isWinner && number == here) DrawLoss(canvas, x, strip.Top + 25);
        }
    }

    static void DrawLoss(SKCanvas canvas, float x, float y)
    {
        var plate = Brush.Box(x + 36, y - 17, 84, 34);
        Surfaces.Glass(canvas, plate, 17);
        Amounts.Draw(canvas, Token.Heart, "-1", plate.MidX, plate.MidY, Text.Label, Palette.Paper);
    }
}

/// <summary>Two teams side by side, the player's own at the left.</summary>
public sealed class TreasureHuntTeamResult : TreasureHuntResultPopup
{
    const float Half = 446;

    readonly float winnersX;

    public TreasureHuntTeamResult(GameResultData data, bool isWinner, TreasureHuntModel hunt, ProfilePictureHelper pictures) :
        base(data, isWinner, hunt, pictures)
    {
        // The middle of the winning card, from the middle of the paper. At a paper width of 980 it
        // is 267, negative if the player's team at the left has won.
        winnersX = (isWinner ? -1 : 1) * (Paper.Size.X - Half) / 2;
        int own = data.playerPosition % 2;
        AddTeam(data, own, isWinner, Place.TopLeft(0, 16).ByEdge);
        AddTeam(data, 1 - own, !isWinner, Place.TopRight(0, 16).ByEdge);
        Paper.Add(new WinnersCup(), WinnersCup.Above(winnersX));
    }

    protected override float WinnersX => winnersX;

    /// <returns>0 for the even seats, 1 for the odd ones.</returns>
    public static int WinnersOf(GameResultData data)
    {
        var teams = data.response.latestRoundResult?.roundScoreTeam;
        // The pattern needs two teams that aren't null. If one is missing, or the totals are
        // equal, the result is 1.
        return teams is [{ } even, { } odd, ..] && even.totalPoints > odd.totalPoints ? 0 : 1;
    }

    void AddTeam(GameResultData data, int team, bool wins, Place place)
    {
        // A team's points are read from the entry whose position equals the team's number, 0 or 1.
        // Without such an entry 0 is shown.
        int points = Array.Find(data.Results, result => result.position == team)?.totalPoints ?? 0;
        var card = Paper.Add(new Drawing(Half, CardHeight, (canvas, area) => DrawTeam(canvas, area, points, wins)), place);
        // Puts the two players 104 to the left and right of the card's middle, at 119 and 327.
        for (int i = 0; i < 2; i++) AddPlayer(card, new(Half / 2 + (i - 0.5f) * 208, 96), OwnFirst(data, team, i), Palette.Players[team]);
    }

    /// <summary>
    /// For a player on seat 3, his own team gives the seats 3 and 1, the other team 0 and 2.
    /// </summary>
    static int OwnFirst(GameResultData data, int team, int index) =>
        data.playerPosition % 2 == team ? (data.playerPosition + 2 * index) % 4 : team + 2 * index;

    static void DrawTeam(SKCanvas canvas, SKRect card, int points, bool wins)
    {
        Surfaces.Plate(canvas, card, 20, gold: wins);
        Text.Draw(canvas, $"Points: {points}", card.MidX, card.Bottom - 40, Text.Title, Palette.Ink, Align.Center);
    }
}

/// <summary>Four players, the best one first.</summary>
public sealed class TreasureHuntSoloResult : TreasureHuntResultPopup
{
    const float Gap = 14;

    public TreasureHuntSoloResult(GameResultData data, bool isWinner, TreasureHuntModel hunt, ProfilePictureHelper pictures) :
        base(data, isWinner, hunt, pictures)
    {
        // Four cards with three gaps between them fill the paper: at a width of 980 each is 234.5
        // wide.
        float width = (Paper.Size.X - 3 * Gap) / 4;
        int place = 0;
        // OrderBy is stable, so players of equal rank stay in the order of the results.
        foreach (var result in data.Results.OrderBy(result => result.rank))
        {
            var card = Paper.Add(new Drawing(width, CardHeight, (canvas, area) => DrawPlayer(canvas, area, result)),
                Place.TopLeft(place++ * (width + Gap), 16).ByEdge);
            // The mask keeps the colour's index between 0 and 3.
            AddPlayer(card, new(width / 2, 130), result.position, Palette.Players[result.position & 3]);
        }
    }

    static void DrawPlayer(SKCanvas canvas, SKRect card, GameResult result)
    {
        Surfaces.Plate(canvas, card, 20, gold: result.rank == 1);
        // A rank below 1 gets the medal for 1, but its plate isn't gold.
        Medals.Draw(canvas, card.MidX, card.Top + 38, 25, Math.Max(1, result.rank));
        Text.Draw(canvas, $"Points: {result.totalPoints}", card.MidX, card.Bottom - 30, Text.Heading, Palette.Ink, Align.Center);
    }
}
