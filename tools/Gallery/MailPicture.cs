using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>Writes the picture for inbox messages from the game, which the local server sends.</summary>
static class MailPicture
{
    const int Width = 1280, Height = 680;

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        Draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var pixels = image.PeekPixels();
        using var picture = pixels.Encode(new SKJpegEncoderOptions(88, SKJpegEncoderDownsample.Downsample420, SKJpegEncoderAlphaOption.Ignore));
        using var output = File.Create(Path.Combine(folder, "message.jpg"));
        picture!.SaveTo(output);
    }

    static void Draw(SKCanvas canvas)
    {
        var all = SKRect.Create(Width, Height);
        Felt.Swatch(canvas, SKRect.Inflate(all, 80, 80), 0, Felt.Colors[4]); // larger than the picture, so that the rim is cut off
        Tokens.Draw(canvas, Token.OpenChest, 370, all.MidY + 30, 440);
        Text.Draw(canvas, "Quellin", 910, all.MidY - 20, new TextStyle(128, Weight.Black), Palette.Gold, Align.Center);
        Text.Draw(canvas, "Four players, one good evening", 910, all.MidY + 84, Text.Title, Palette.Paper, Align.Center);
    }
}
