/*
 * Paints a chip that fills a square bitmap, on a transparent ground. The caller owns the bitmap
 * and has to dispose of it.
 */
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Desktop;

/// <summary>The icon for the task bar: a chip.</summary>
static class ProgramIcon
{
    const int Size = 128;

    public static SKBitmap Draw()
    {
        var icon = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(icon);
        canvas.Clear();
        Tokens.Draw(canvas, Token.Chip, Size / 2, Size / 2, Size);
        return icon;
    }
}
