/*
 * Builds what the results with and without partners share. The constructor adds the two buttons
 * and places the countdown on Continue, because its end closes the popup just as that button does.
 * GameResultController starts the countdown once the popup is shown. Subclasses call AddPlayer
 * while they build their cards, and DrawCoins from their drawing code.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The common parts of both results: players with their chips, and the buttons to continue or leave.</summary>
public abstract class GameResultPopup : Popup
{
    readonly ProfilePictureHelper pictures;

    protected GameResultPopup(string title, float width, float height, ProfilePictureHelper pictures, CountDownTimer timer, Action close,
        Action leave) :
        base(title, width, height)
    {
        this.pictures = pictures;
        Paper.Add(new Button("Leave", Kind.Secondary, leave, Icon.Leave) { Size = new(180, 66) }, Place.Bottom(-190, 33));
        var goOn = Paper.Add(new Button("Continue", Kind.Go, close) { Size = new(368, 66) }, Place.Bottom(96, 33));
        timer.Size = new(40);
        goOn.Add(timer, Place.Right(36, 2.5f));
    }

    /// <summary>
    /// The place is the middle of the picture, measured from the card's top left corner.
    /// </summary>
    protected void AddPlayer(Node card, Vector2 place, float radius, User? player, SKColor color)
    {
        var picture = new ProfilePicture(2 * radius);
        pictures.RequestProfilePicture(player, picture);
        picture.Add(new Drawing((canvas, area) => Avatars.Ring(canvas, area.MidX, area.MidY, radius, color)), Place.All());
        card.Add(picture, Place.TopLeft(place.X, place.Y));
    }

    /// <summary>
    /// An amount of 0 or less reads "No coins", so a loss never appears as a number.
    /// </summary>
    protected static void DrawCoins(SKCanvas canvas, float x, float y, long amount)
    {
        if (amount > 0) Amounts.Draw(canvas, Token.Chip, TextUtil.GetFormattedChipString(amount), x, y, Text.Heading, Palette.Ink);
        else Text.Draw(canvas, "No coins", x, y, Text.Small, Palette.Clay, Align.Center);
    }
}
