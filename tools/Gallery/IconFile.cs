/*
 * Packs the program icon, drawn at eight sizes and encoded as PNG, into a single ICO file: a
 * header, a table of entries, then the pictures. The pictures are encoded first because the
 * entries need their lengths.
 */
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Gallery;

/// <summary>Writes the icon that Windows shows for the program's file.</summary>
static class IconFile
{
    const int EntryLength = 16;

    static readonly int[] Sizes = [16, 20, 24, 32, 40, 48, 64, 256];

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        using var output = new BinaryWriter(File.Create(Path.Combine(folder, "Quellin.ico")));
        byte[][] pictures = [.. Sizes.Select(Encode)];
        output.Write((ushort)0);
        output.Write((ushort)1); // icons, not mouse pointers
        output.Write((ushort)Sizes.Length);
        // Offset of the first picture: 6 bytes of header and 8 entries of 16 bytes give 134.
        int place = (int)output.BaseStream.Position + EntryLength * Sizes.Length;
        foreach (var (size, picture) in Sizes.Zip(pictures))
        {
            output.Write((byte)size); // 0 stands for 256
            output.Write((byte)size);
            output.Write((ushort)0);
            output.Write((ushort)1);
            output.Write((ushort)32);
            output.Write(picture.Length);
            output.Write(place);
            place += picture.Length;
        }
        // Same order as the entries and nothing in between, or the offsets would be wrong.
        foreach (byte[] picture in pictures) output.Write(picture);
    }

    static byte[] Encode(int size)
    {
        using var icon = ProgramIcon.Draw(size);
        using var picture = icon.Encode(SKEncodedImageFormat.Png, quality: 100);
        return picture.ToArray();
    }
}
