using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The round picture of a player: a photograph, or a face of the kit as long as there is none.</summary>
public sealed class ProfilePicture : Picture
{
    static readonly SKRect Whole = new(0, 0, 100, 100);

    public ProfilePicture(float size) => Size = new(size);

    public Avatar Avatar { get; private set { if (Set(ref field, value)) Redraw(); } } = Avatar.Blank;

    /// <summary>A photograph that is on its way doesn't come any more.</summary>
    public void Show(Avatar avatar) => (Image, Avatar) = (null, avatar);

    protected override void Draw(SKCanvas canvas)
    {
        float radius = Size.X / 2;
        if (Image is { } photograph) Avatars.Draw(canvas, radius, radius, radius, inside => inside.DrawImage(photograph.Image, Whole, Smooth));
        else Avatars.Draw(canvas, Avatar, radius, radius, radius);
    }
}
