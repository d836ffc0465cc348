using System.Buffers.Binary;

namespace Quellin.Protocol;

/// <summary>
/// Finds the end of one MessagePack value, however deep, without making anything of it. When more bytes have come it goes on where it stopped.
/// </summary>
sealed class ValueMeter
{
    public const int MaxDepth = 64;

    /// <summary>Bytes of the longest value. A promise of more is broken before it is believed.</summary>
    public const int MaxLength = 1 << 20;

    /// <summary>How many values each array still lacks; the first entry stands for the value itself.</summary>
    readonly long[] missing = new long[MaxDepth + 1];
    int depth;

    public ValueMeter() => Restart();

    /// <summary>Where the next value begins. It may lie beyond what has come, for a text's bytes are passed over.</summary>
    public int Length { get; private set; }

    public void Restart() => (Length, depth, missing[0]) = (0, 0, 1);

    /// <param name="bytes">All that has come since the value began.</param>
    public Measured Measure(ReadOnlySpan<byte> bytes)
    {
        while (missing[depth] > 0)
        {
            if (Length >= bytes.Length) return Measured.Unfinished;
            var value = bytes[Length..];
            if (value[0] == 0xC1) return Measured.Broken;
            if (value.Length <= CountBytes(value[0])) return Measured.Unfinished;
            var (size, values) = Size(value);
            if (Length + size + values > MaxLength) return Measured.TooLong;
            if (values > 0 && depth == MaxDepth) return Measured.TooDeep;
            Pass((int)size, values);
        }
        return Length <= bytes.Length ? Measured.Whole : Measured.Unfinished;
    }

    void Pass(int size, long values)
    {
        Length += size;
        missing[depth]--;
        if (values > 0) missing[++depth] = values;
        while (depth > 0 && missing[depth] == 0) depth--;
    }

    /// <summary>How many bytes behind the first one say how long the value is.</summary>
    static int CountBytes(byte code) => code switch
    {
        0xC4 or 0xC7 or 0xD9 => 1,
        0xC5 or 0xC8 or 0xDA or 0xDC or 0xDE => 2,
        0xC6 or 0xC9 or 0xDB or 0xDD or 0xDF => 4,
        _ => 0
    };

    /// <summary>The bytes of the value itself, and how many values lie in it.</summary>
    static (long Bytes, long Values) Size(ReadOnlySpan<byte> value) => value[0] switch
    {
        <= 0x7F or >= 0xE0 or 0xC0 or 0xC2 or 0xC3 => (1, 0),
        <= 0x8F => (1, 2 * (value[0] & 0x0F)),
        <= 0x9F => (1, value[0] & 0x0F),
        <= 0xBF => (1 + (value[0] & 0x1F), 0),
        0xCC or 0xD0 => (2, 0),
        0xCD or 0xD1 => (3, 0),
        0xCA or 0xCE or 0xD2 => (5, 0),
        0xCB or 0xCF or 0xD3 => (9, 0),
        0xC4 or 0xD9 => (2 + value[1], 0),
        0xC5 or 0xDA => (3 + Short(value), 0),
        0xC6 or 0xDB => (5L + Long(value), 0),
        0xC7 => (3 + value[1], 0),
        0xC8 => (4 + Short(value), 0),
        0xC9 => (6L + Long(value), 0),
        <= 0xD8 => (2 + (1 << (value[0] - 0xD4)), 0),
        0xDC => (3, Short(value)),
        0xDD => (5, Long(value)),
        0xDE => (3, 2 * Short(value)),
        0xDF => (5, 2L * Long(value))
    };

    static int Short(ReadOnlySpan<byte> value) => BinaryPrimitives.ReadUInt16BigEndian(value[1..]);
    static uint Long(ReadOnlySpan<byte> value) => BinaryPrimitives.ReadUInt32BigEndian(value[1..]);
}

enum Measured { Unfinished, Whole, Broken, TooLong, TooDeep }
