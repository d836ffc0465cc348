using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>Writes the kit's faces to files, which the local server uses as photographs of its computer players.</summary>
static class Faces
{
    const int Side = 128;

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        for (var avatar = Avatar.Nora; avatar <= Avatar.Rabbit; avatar++) Save(avatar, Path.Combine(folder, $"{(int)avatar}.jpg"));
    }

    static void Save(Avatar avatar, string file)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        surface.Canvas.Clear(Palette.Paper);
        Avatars.Draw(surface.Canvas, avatar, Side / 2f, Side / 2f, Side * 0.535f); // slightly too large, so that the avatar's rim is cut off
        using var image = surface.Snapshot();
        using var pixels = image.PeekPixels();
        using var photograph = pixels.Encode(new SKJpegEncoderOptions(90, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore));
        using var output = File.Create(file);
        photograph!.SaveTo(output);
    }
}
