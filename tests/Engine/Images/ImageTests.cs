/*
 * Checks SharedImage.Decode with files that Draw makes on the spot: PNG and JPEG files that
 * decode, a large image that must shrink, and bad files that must throw an InvalidDataException
 * naming the reason.
 */
using SkiaSharp;

namespace Quellin.Engine.Tests;

public class ImageTests
{
    static byte[] Draw(int width, int height, SKEncodedImageFormat format = SKEncodedImageFormat.Png)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height));
        // Changing colours in every seventh pixel keep the files from compressing to almost
        // nothing, so that 900 bytes can be cut off their ends. The OR makes these pixels opaque.
        for (int i = 0; i < width * height; i += 7) bitmap.SetPixel(i % width, i / width, new((uint)i * 40503 | 0xFF000000));
        return bitmap.Encode(format, 100).ToArray();
    }

    /// <summary>
    /// Each entry pairs words that the message must contain with the file that causes it.
    /// </summary>
    public static TheoryData<string, byte[]> BadFiles => new()
    {
        { "cut off", Draw(60, 60)[..^900] },
        { "cut off", Draw(60, 60, SKEncodedImageFormat.Jpeg)[..^900] },
        { "Neither PNG nor JPEG", Draw(60, 60, SKEncodedImageFormat.Webp) },
        { "Neither PNG nor JPEG", [.. "GIF89a"u8] },
        { "Neither PNG nor JPEG", [] },
        { "cut off", [0x89, 0x50, 0x4E, 0x47] },
        { "4097 x 1 pixels", Draw(4097, 1) },
        { "10 MB", [.. Draw(60, 60), .. new byte[10 << 20]] },
    };

    [Theory, MemberData(nameof(BadFiles), DisableDiscoveryEnumeration = true)]
    public void An_invalid_image_throws_with_the_reason(string words, byte[] file) =>
        Assert.Contains(words, Assert.Throws<InvalidDataException>(() => SharedImage.Decode(file)).Message);

    [Theory]
    [InlineData(SKEncodedImageFormat.Png), InlineData(SKEncodedImageFormat.Jpeg)]
    public void PNG_and_JPEG_images_can_be_decoded(SKEncodedImageFormat format) =>
        Assert.Equal(60, SharedImage.Decode(Draw(60, 50, format)).Image.Width);

    [Fact]
    public void A_large_image_is_scaled_down()
    {
        var image = SharedImage.Decode(Draw(4096, 2048)).Image;
        // Both sides shrink to 5/16, which brings the longer one from 4096 to 1280.
        Assert.Equal((1280, 640), (image.Width, image.Height));
    }
}
