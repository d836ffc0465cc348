/*
 * Draws each gift into a PNG in the given folder: one picture of 200 by 200, or for the kinds in
 * Permanent a sheet of 800 by 400 with eight frames in reading order.
 */
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>Writes the kit's gifts to files for the local server. Permanent gifts are animated.</summary>
static class GiftSheets
{
    const int Side = 200, Columns = 4, Rows = 2;
    const float Tilt = 7; // degrees

    static readonly GiftKind[] Permanent = [GiftKind.Teddy, GiftKind.Ring, GiftKind.Horseshoe, GiftKind.Ladybird];

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        // The number in the name is the enum value plus one, so value 0 gives gift_1_200_1.png.
        foreach (var gift in Enum.GetValues<GiftKind>()) Save(gift, Path.Combine(folder, $"gift_{(int)gift + 1}_{Side}_1.png"));
    }

    static void Save(GiftKind gift, string file)
    {
        var (columns, rows) = Permanent.Contains(gift) ? (Columns, Rows) : (1, 1);
        using var surface = SKSurface.Create(new SKImageInfo(columns * Side, rows * Side));
        for (int frame = 0; frame < columns * rows; frame++)
        {
            float x = (frame % columns + 0.5f) * Side, y = (frame / columns + 0.5f) * Side;
            surface.Canvas.Save();
            // One full sine wave over the frames lets the loop close; frame 2 of 8 tilts by the
            // full 7 degrees, a lone frame by none.
            surface.Canvas.RotateDegrees(Tilt * MathF.Sin(MathF.Tau * frame / (columns * rows)), x, y + 0.4f * Side);
            Gifts.Draw(surface.Canvas, gift, x, y, 0.86f * Side);
            surface.Canvas.Restore();
        }
        using var image = surface.Snapshot();
        using var output = File.Create(file);
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(output);
    }
}
