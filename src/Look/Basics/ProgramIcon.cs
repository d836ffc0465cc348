using SkiaSharp;

namespace Quellin.Look;

/// <summary>
/// The game's icon on the desktop: a chip. After a change write Windows' copy of it again, by <c>dotnet run --project tools/Gallery -- --icon src/Desktop</c>.
/// </summary>
public static class ProgramIcon
{
    public static SKBitmap Draw(int size = 128)
    {
        var icon = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(icon);
        canvas.Clear();
        Tokens.Draw(canvas, Token.Chip, size / 2f, size / 2f, size);
        return icon;
    }
}
