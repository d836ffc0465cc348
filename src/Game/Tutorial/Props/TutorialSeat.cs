using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A player at the tutorial's table. His chips aren't shown, because the tutorial doesn't explain them.</summary>
sealed class TutorialSeat : Node
{
    readonly SeatPicture picture = new();
    readonly SeatLight light;
    readonly Drawing plate;

    public TutorialSeat(ProfilePosition seat, string name, Avatar avatar)
    {
        var color = Palette.Players[(int)seat % 2];
        picture.Face.Show(avatar);
        picture.SetColoredImages(color);
        light = Add(new SeatLight { Color = () => color });
        Bid = Add(new BidTag { Alpha = 0 }, Place.Center(97, 35)); // it looks out from behind the plate, as at a real table
        Bid.Write(4, RankRule.UPTOWN);
        bool isBeside = seat == ProfilePosition.BOTTOM; // the plate is beside the picture, because the cards are below it
        plate = isBeside ? Add(Plate(170, 50, 40, name), Place.Center(97)) : Add(Plate(132, 48, 0, name), Place.Center(0, -56));
        Add(picture);
        Book = picture.Add(new TutorialScoreBook(color), Place.Center(-33, 30));
        Bubble = Add(new SeatBubble());
        Bubble.PutAt(seat, isNarrow: false);
    }

    public TutorialScoreBook Book { get; }
    public SeatBubble Bubble { get; }

    /// <summary>The bid that the tutorial explains. It is invisible until the player has made it.</summary>
    public BidTag Bid { get; }

    /// <summary>The picture slides in from this distance. Then the name and the light in the team's colour appear.</summary>
    public Timeline Reveal(Vector2 from)
    {
        picture.Position = new(from, 0);
        plate.Alpha = 0;
        return new Timeline(this).Append(picture.MoveTo(Vector2.Zero, 1)).Append(light.FadeTo(1, 1)).Join(plate.FadeTo(1, 1, Ease.SineOut));
    }

    static Drawing Plate(float width, float height, float covered, string name) => new(width, height, (canvas, area) =>
    {
        Surfaces.Glass(canvas, area, 14);
        area.Left += covered;
        Text.Center(canvas, name, area, Text.Label, Palette.Paper);
    });
}
