/*
 * Shows the player's picture, platform and id in one line and passes a click on the logout button
 * on as an event. The owner calls Show to fill in the texts and supplies the picture through
 * Picture; the line itself signs nobody out.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The platform with which the player is signed in, and the logout button.</summary>
public sealed class AccountLine : Node
{
    readonly Label platform = new("", Text.Label), id = new("", Text.Small, Palette.Clay);

    public AccountLine()
    {
        Add(Picture, Place.Left(42));
        Add(new Label("Account:", Text.Body, Palette.Clay), Place.Left(86, 13).ByEdge);
        Add(platform, Place.Left(164, 13).ByEdge);
        Add(id, Place.Left(86, -14).ByEdge);
        Add(new Button("Log out", Kind.Secondary, () => LogoutClicked?.Invoke(), Icon.Leave) { Size = new(158, 52) }, Place.Right(14).ByEdge);
    }

    public event Action? LogoutClicked;

    public ProfilePicture Picture { get; } = new(56);

    /// <param name="id">The player's id, which the support asks for.</param>
    public void Show(LoginPlatform platform, long id)
    {
        // There is no default case, so a platform without an entry throws an exception here. NONE
        // and LOGOUT are shown as a guest.
        this.platform.Text = platform switch
        {
            LoginPlatform.FACEBOOK => "Facebook",
            LoginPlatform.APPLE => "Apple",
            LoginPlatform.NONE or LoginPlatform.GUEST or LoginPlatform.LOGOUT => "Guest"
        };
        // Only Facebook gets its own colour; Apple and guests share the other.
        this.platform.Color = (platform == LoginPlatform.FACEBOOK ? Palette.Sky : Palette.Leaf).Darker(0.2f);
        this.id.Text = $"ID: {id}";
    }

    protected override void Draw(SKCanvas canvas) => Surfaces.Plate(canvas, new(0, 0, Size.X, Size.Y), 18);
}
