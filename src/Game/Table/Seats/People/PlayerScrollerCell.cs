/*
 * Draws one person as a clickable plate with picture, name, chips and level. UpdateCell fills the
 * cell and can be called again for another person, so it sets visibility, position and usability
 * anew each time. Draw then picks the mark at the right edge from the same user and from whether
 * the cell is usable.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>
/// A person at the table; spectators are marked with an eye. A click opens the profile, which computer players don't have.
/// </summary>
public sealed class PlayerScrollerCell : Control
{
    const float PlateHeight = 108;

    readonly Action<long> openProfile;
    readonly ProfilePicture picture = new(80);
    readonly Label userName = new("", Text.Heading, Palette.Paper), level = new("", Text.Small, Palette.Mist);
    readonly Label coins = new("", Text.Body, Palette.Glow) { Signs = [Signs.Of(Token.Chip)] };
    User? user;

    public PlayerScrollerCell(Action<long> openProfile)
    {
        this.openProfile = openProfile;
        Add(picture, Place.TopLeft(56, PlateHeight / 2));
        Add(userName);
        Add(coins, Place.TopLeft(114, PlateHeight / 2 + 3) with { Pivot = new(0, 0.5f) });
        Add(level, Place.TopLeft(114, PlateHeight / 2 + 29) with { Pivot = new(0, 0.5f) });
    }

    /// <summary>
    /// Computer players make the cell unusable, but their plates shouldn't look paler than the
    /// others.
    /// </summary>
    protected override float AlphaWhenOff => 1;

    public void UpdateCell(User user, ProfilePictureHelper pictures)
    {
        this.user = user;
        Subject = user.uid;
        Name = user.ShortName();
        pictures.RequestProfilePicture(user, picture);
        userName.Text = user.ShortName();
        coins.Show("<sprite=0> {0}", user.Chips());
        level.Text = $"Level: {user.level}";
        coins.Active = level.Active = !user.isBot;
        // A computer player has no chips or level below his name, so it moves to the middle of the
        // plate: 108 / 2 = 54, instead of 54 - 24 = 30.
        userName.Place = Place.TopLeft(114, PlateHeight / 2 - (user.isBot ? 0 : 24)) with { Pivot = new(0, 0.5f) };
        // Somebody who isn't a computer player can still be ruled out by his id. He keeps his
        // chips and level, but a click does nothing.
        Usable = !user.isBot && !Utils.IsFakeUser(user.longUID);
        Redraw();
    }

    protected override void Click() => openProfile(user!.longUID);

    protected override void Draw(SKCanvas canvas)
    {
        var plate = new SKRect(0, 0, Size.X, PlateHeight);
        Surfaces.Veil(canvas, plate);
        if (State is Press.Hover or Press.Pressed) canvas.DrawRoundRect(plate, 14, 14, Brush.Fill(Palette.Paper.Fade(0.1f)));
        // The eye is tested first, so a spectator gets no arrow even if his profile can be opened.
        if (user?.IsSpectator == true) Icons.Draw(canvas, Icon.Eye, plate.Right - 30, plate.MidY, 24, Palette.Glow);
        else if (Usable) Icons.Draw(canvas, Icon.Forward, plate.Right - 30, plate.MidY, 24, Palette.Mist.Fade(0.6f));
    }
}
