using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Somebody at the table. Who watches has an eye.</summary>
public sealed class PlayerScrollerCell : Node
{
    readonly ProfilePicture picture = new(80);
    readonly Label userName = new("", Text.Heading, Palette.Paper), level = new("", Text.Small, Palette.Mist);
    readonly Label coins = new("", Text.Body, Palette.Glow) { Signs = [Signs.Of(Token.Chip)] };
    readonly Drawing iconSpectator = new(24, 24, (canvas, area) => Icons.Draw(canvas, Icon.Eye, area.MidX, area.MidY, 24, Palette.Glow));

    public PlayerScrollerCell()
    {
        var plate = Add(new Drawing(1, 108, (canvas, area) => Surfaces.Veil(canvas, area)), Place.Top(0).ByEdge with { Fill = new(1, 0) });
        plate.Add(picture, Place.Left(56));
        plate.Add(userName, Place.Left(114, 24).ByEdge);
        plate.Add(coins, Place.Left(114, -3).ByEdge);
        plate.Add(level, Place.Left(114, -29).ByEdge);
        plate.Add(iconSpectator, Place.Right(30));
    }

    public void UpdateCell(User user, ProfilePictureHelper pictures)
    {
        pictures.RequestProfilePicture(user, picture);
        userName.Text = user.ShortName();
        coins.Show("<sprite=0> {0}", user.Chips());
        level.Text = $"Level: {user.level}";
        iconSpectator.Active = user.IsSpectator;
    }
}
