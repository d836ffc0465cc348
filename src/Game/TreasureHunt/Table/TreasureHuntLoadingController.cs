/*
 * Covers the change between map and table with a screen that shows the four players.
 * TreasureHuntCurtains builds one cover for solo tables and one for partner tables, hands both to
 * the director and feeds both from the same signal. OnOpponentsFound turns the server's list so
 * that the player comes first, then fills the four UserVisual slots. Cover fades in and notes the
 * time at which the screen is closed; Uncover needs that time to keep the screen up long enough
 * before it fades out.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The scene transitions between the map and a table.</summary>
public sealed class TreasureHuntCurtains
{
    public TreasureHuntCurtains(KeltraDirector director, TreasureHuntModel hunt, UserModel userModel, ProfilePictureHelper pictures,
        OpponentsFoundSignal found)
    {
        // Both curtains get the players of any game that is found, so whichever one the director
        // uses is already filled.
        Add(KeltraDirector.LoadingType.TreasureHuntSolo, isSolo: true);
        Add(KeltraDirector.LoadingType.TreasureHuntPartner, isSolo: false);

        void Add(KeltraDirector.LoadingType type, bool isSolo)
        {
            var curtain = new TreasureHuntLoadingController(isSolo, hunt, pictures);
            // A response without a list counts as an empty one, which clears the slots. The user's
            // id is read when the signal arrives, not when the curtain is built.
            found.Add(answer => curtain.OnOpponentsFound(answer.Opponents ?? [], userModel.user.longUID));
            director.CoverWith(type, curtain);
        }
    }
}

/// <summary>Shows the players before a game of the event.</summary>
public sealed class TreasureHuntLoadingController : LoadingController
{
    const float FadeTime = 0.4f, ClosedTime = 2.5f, Radius = 84, WidestStep = 260;
    const int Players = 4;

    // The partner stands beside the player.
    static readonly int[] partnerOrder = [0, 2, 1, 3];

    readonly bool isSolo;
    readonly TreasureHuntModel hunt;
    readonly ProfilePictureHelper pictures;
    readonly Label step = new("", Text.Heading, Palette.Glow);
    readonly UserVisual[] slots;
    /// <summary>
    /// Stage time at which the fade-in ended. Uncover counts ClosedTime from here.
    /// </summary>
    double closedAt;

    public TreasureHuntLoadingController(bool isSolo, TreasureHuntModel hunt, ProfilePictureHelper pictures)
    {
        this.isSolo = isSolo;
        this.hunt = hunt;
        this.pictures = pictures;
        Alpha = 0;
        Add(new Drawing(DrawGround), Place.Ground);
        // A slot's index is its place on the screen from left to right, not a seat at the table.
        slots = [.. Enumerable.Range(0, Players).Select(AddSlot)];
        if (!isSolo) Add(new Drawing(88, 88, DrawVersus), Place.Center(0, 50));
        Add(new Label("Opponents found", Text.Display, Palette.Paper), Place.Center(0, 224));
        Add(step, Place.Center(0, -160));
    }

    /// <summary>
    /// The player's own picture comes first, whatever his seat. If he isn't among them, the pictures are in the server's order.
    /// </summary>
    public void OnOpponentsFound(IReadOnlyList<OpponentsFoundResponse.OpponentsPrint?> opponents, long ownId)
    {
        int own = Math.Max(0, opponents.ToList().FindIndex(opponent => opponent?.UserId == ownId));
        // Clearing first matters because the curtain is used again: a null or missing opponent
        // must leave an empty ring, not the player of an earlier game.
        foreach (var slot in slots) slot.Empty();
        for (int i = 0; i < Math.Min(opponents.Count, Players); i++)
        {
            // Turns the list so that the own entry gets seat 0. With own = 2, the entries 2, 3, 0,
            // 1 get the seats 0, 1, 2, 3; entry 0 gives (0 - 2 + 4) % 4 = 2.
            int seat = (i - own + Players) % Players;
            // The partner sits two seats on. Looking up seat 2 in partnerOrder gives place 1, next
            // to the player, while the opponents' seats 1 and 3 get the places 2 and 3.
            int place = isSolo ? seat : Array.IndexOf(partnerOrder, seat);
            if (opponents[i] is { } opponent) slots[place].Show(opponent, opponent.UserId == ownId, pictures);
        }
    }

    protected override Motion Cover()
    {
        // Set at each cover, since the same curtain serves later games in which the step has
        // changed.
        step.Text = $"Step {hunt.User.CurrentStep} of {hunt.TotalSteps}";
        return FadeTo(1, FadeTime).Then(() => closedAt = Stage!.Time);
    }

    protected override Motion Uncover()
    {
        // Only the rest of the 2.5 seconds is waited. If the screen closed at 10.0 and may open at
        // 11.0, 1.5 seconds are left; from 12.5 on it fades at once.
        float left = Math.Max(0, ClosedTime - (float)(Stage!.Time - closedAt));
        return new Timeline(this).Wait(left).Append(FadeTo(0, FadeTime));
    }

    UserVisual AddSlot(int index)
    {
        // Solo players have a colour each. With partners, the places 0 and 1 share the first
        // colour and 2 and 3 the second.
        var color = Palette.Players[isSolo ? index : index / 2];
        return Add(new UserVisual(color), size =>
        {
            // The distance between neighbours shrinks with the window: a width of 1000 gives 200,
            // and from 1264 on it stays at 260.
            float step = Math.Min(WidestStep, (size.X - 120) / 4.4f);
            // Pushes the two pairs apart to make room for the "VS" disc. The centres then lie at
            // -1.84, -0.84, 0.84 and 1.84 steps from the middle.
            float gap = isSolo ? 0 : (index < 2 ? -1 : 1) * step * 0.34f;
            return Place.Center((index - 1.5f) * step + gap, 50);
        });
    }

    static void DrawGround(SKCanvas canvas, SKRect window)
    {
        Scenery.Terrace(canvas, window);
        float top = window.MidY - 400;
        Felt.Foreground(canvas, window, top + 610, Felt.Colors[0]);
        Tokens.Stack(canvas, window.MidX - 190, top + 716, 74, 4);
        Tokens.Stack(canvas, window.MidX + 196, top + 716, 74, 5);
        for (int i = 0; i < Players; i++)
        {
            canvas.Save();
            // Turns each card about a point 250 below its centre, by -10.5, -3.5, 3.5 and 10.5
            // degrees, which makes a fan. Save and Restore keep the turns from adding up.
            canvas.RotateDegrees((i - 1.5f) * 7, window.MidX, top + 980);
            Cards.Shadow(canvas, Cards.At(window.MidX, top + 730, 150));
            Cards.Back(canvas, Cards.At(window.MidX, top + 730, 150));
            canvas.Restore();
        }
        Surfaces.Mask(canvas, window, 0.3f);
    }

    static void DrawVersus(SKCanvas canvas, SKRect area)
    {
        Brush.Shadow(canvas, area, 44, 10);
        Brush.Disc(canvas, area.MidX, area.MidY, 44, Palette.Gold.Lighter(0.15f), Palette.Amber);
        Text.Draw(canvas, "VS", area.MidX, area.MidY, Text.Title with { Size = 34 }, Palette.Cocoa, Align.Center);
    }

    /// <summary>One player. Until he is known there is an empty ring.</summary>
    sealed class UserVisual : Node
    {
        readonly ProfilePicture image = new(2 * Radius) { Active = false };
        readonly Node plate;
        readonly Label name = new("", Text.Heading, Palette.Paper, width: 152, align: Align.Center) { MaxLines = 1 };
        readonly Drawing tag;

        /// <summary>
        /// The glow and the ring are never switched off, so they alone remain for an unknown
        /// player. The name needs no switch because it belongs to the plate.
        /// </summary>
        public UserVisual(SKColor color)
        {
            Size = new(2 * Radius);
            Add(new Drawing((canvas, area) => Avatars.Glow(canvas, area.MidX, area.MidY, Radius, color, 0.5f)), Place.All());
            Add(image, Place.Center());
            Add(new Drawing((canvas, area) => Avatars.Ring(canvas, area.MidX, area.MidY, Radius, color)), Place.All());
            plate = Add(new Drawing(176, 48, (canvas, area) => Surfaces.Glass(canvas, area, 16)) { Active = false }, Place.Center(0, -98));
            plate.Add(name);
            tag = Add(new Drawing(60, 28, DrawTag) { Active = false }, Place.Center(0, 90));
        }

        static void DrawTag(SKCanvas canvas, SKRect area) =>
            Badges.Tag(canvas, area.MidX, area.MidY, "YOU", Palette.Gold, Palette.Cocoa);

        public void Empty() => image.Active = plate.Active = tag.Active = false;

        public void Show(OpponentsFoundResponse.OpponentsPrint opponent, bool isOwn, ProfilePictureHelper pictures)
        {
            image.Active = plate.Active = true;
            tag.Active = isOwn;
            // A missing first or last name leaves a blank at one end, which Trim removes before
            // the name is shortened.
            name.Text = TextUtil.GetShortName($"{opponent.FirstName} {opponent.LastName}".Trim());
            pictures.RequestProfilePicture($"{opponent.UserId}", opponent.PlatformId, opponent.PlatformType, image);
        }
    }
}
