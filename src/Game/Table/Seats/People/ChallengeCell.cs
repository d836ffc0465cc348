/*
 * Shows one player with picture, name, chips and level, and a button that invites him. The cell is
 * built empty and gets its player from UpdateCell, which a list calls again to use the cell for
 * somebody else. Each update therefore has to overwrite whatever the previous player left behind.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A player who can be invited.</summary>
public sealed class ChallengeCell : Node
{
    readonly ProfilePictureHelper pictures;
    readonly ProfilePicture picture = new(80);
    readonly Label userName = new("", Text.Heading, width: 170) { MaxLines = 1 };
    readonly Label coins = new("", Text.Body) { Signs = [Signs.Of(Token.Chip)] };
    readonly Label level = new("", Text.Small, Palette.Clay);
    readonly Button inviteButton;
    User? user;

    public ChallengeCell(ProfilePictureHelper pictures, Action<User> invite)
    {
        this.pictures = pictures;
        Add(new Drawing((canvas, area) => Surfaces.Plate(canvas, area)), Place.All());
        Add(picture, Place.Left(60));
        Add(userName, Place.Left(118, 28).ByEdge);
        Add(coins, Place.Left(118, -1).ByEdge);
        Add(level, Place.Left(118, -28).ByEdge);
        // The field is read at the click, not here, so a reused cell invites the player it shows
        // now. UpdateCell has to run before anybody can click.
        inviteButton = Add(new Button("Invite", Kind.Secondary, () => invite(user!)) { Size = new(124, 50) }, Place.Right(78));
    }

    /// <param name="isInvited">True while his invitation waits to be sent.</param>
    public void UpdateCell(User user, bool isInvited)
    {
        this.user = user;
        Subject = user.uid;
        pictures.RequestProfilePicture(user, picture);
        KillMotions(); // the cell may show another player now, while the previous one is still fading
        Alpha = 1;
        inviteButton.Usable = !isInvited;
        userName.Text = user.ShortName();
        coins.Show("<sprite=0> {0}", user.Chips());
        level.Text = $"Level: {user.level}";
    }
}
