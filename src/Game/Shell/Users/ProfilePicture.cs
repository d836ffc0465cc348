using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>A player's round picture: his photograph, or one of the game's avatars if he has none.</summary>
public sealed class ProfilePicture : Picture
{
    static readonly SKRect Whole = new(0, 0, 100, 100);

    public ProfilePicture(float size) => Size = new(size);

    public Avatar Avatar { get; private set { if (Set(ref field, value)) Redraw(); } } = Avatar.Blank;

    /// <summary>Shows an avatar, and ignores a photograph that is still being loaded.</summary>
    public void Show(Avatar avatar) => (Image, Avatar) = (null, avatar);

    protected override void Draw(SKCanvas canvas)
    {
        float radius = Size.X / 2;
        if (Image is { } photograph) Avatars.Draw(canvas, radius, radius, radius, inside => inside.DrawImage(photograph.Image, Whole, Smooth));
        else Avatars.Draw(canvas, Avatar, radius, radius, radius);
    }
}
