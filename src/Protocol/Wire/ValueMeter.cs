using System.Buffers.Binary;

namespace Quellin.Protocol;

/// <summary>
/// Finds the end of a MessagePack value without decoding it. When more bytes have arrived, it continues where it stopped.
/// </summary>
/// <param name="maxLength">The maximum number of bytes. A value that announces more is rejected at once.</param>
/// <param name="maxDepth">How deeply arrays can be nested.</param>
/// <param name="maxValues">The maximum number of values in an array.</param>
sealed class ValueMeter(int maxLength, int maxDepth, int maxValues)
{
    /// <summary>
    /// In one message. An empty array takes a single byte, but up to 176 when it is decoded, so their number has to be limited.
    /// </summary>
    const int MaxArrays = 1 << 14;

    /// <summary>How many values are missing in the innermost open array, and in those that contain it.</summary>
    long left = 1;
    readonly long[] around = new long[maxDepth];
    int depth, arrays;

    public int MaxLength => maxLength;

    /// <summary>Where the next value begins. This may be beyond the received bytes, because the contents of strings are skipped.</summary>
    public int Length { get; private set; }

    public void Restart()
    {
        Length = 0;
        depth = 0;
        left = 1;
        arrays = 0;
    }

    /// <param name="bytes">All bytes that were received since the value began.</param>
    public Measured Measure(ReadOnlySpan<byte> bytes)
    {
        PassSmall(bytes);
        while (left > 0)
        {
            var state = PassOne(bytes);
            if (state != Measured.Whole) return state;
            PassSmall(bytes);
        }
        if (arrays > MaxArrays) return Measured.TooMany;
        return Length <= bytes.Length ? Measured.Whole : Measured.Unfinished;
    }

    /// <summary>Nearly all values are small numbers and short arrays, so these have a faster method.</summary>
    void PassSmall(ReadOnlySpan<byte> bytes)
    {
        var (place, depth, left) = (Length, this.depth, this.left);
        while (true)
        {
            for (; left > 0 && (uint)place < (uint)bytes.Length && (sbyte)bytes[place] >= -32; place++) left--;
            if (left == 0)
            {
                if (depth == 0) break;
                left = around[--depth];
            }
            else
            {
                if ((uint)place >= (uint)bytes.Length || bytes[place] is < 0x90 or > 0x9F || depth == around.Length) break;
                around[depth++] = left - 1;
                arrays++;
                left = bytes[place++] & 0x0F;
            }
        }
        Length = place;
        this.depth = depth;
        this.left = left;
    }

    Measured PassOne(ReadOnlySpan<byte> bytes)
    {
        if (Length >= bytes.Length) return Measured.Unfinished;
        var value = bytes[Length..];
        if (value[0] == 0xC1) return Measured.Broken;
        if (value.Length <= CountBytes(value[0])) return Measured.Unfinished;
        var (size, values) = Size(value);
        if (Length + size + values > maxLength || values > maxValues) return Measured.TooLong;
        if (depth == maxDepth && values > 0) return Measured.TooDeep;
        if (value[0] is (>= 0x80 and <= 0x9F) or >= 0xDC and <= 0xDF) arrays++;
        Length += (int)size;
        left--;
        if (values > 0) (around[depth++], left) = (left, values);
        return Measured.Whole;
    }

    /// <summary>How many bytes after the first one contain the value's length.</summary>
    static int CountBytes(byte code) => code switch
    {
        0xC4 or 0xC7 or 0xD9 => 1,
        0xC5 or 0xC8 or 0xDA or 0xDC or 0xDE => 2,
        0xC6 or 0xC9 or 0xDB or 0xDD or 0xDF => 4,
        _ => 0
    };

    /// <summary>The size of the value itself, and how many values it contains.</summary>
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

/// <summary>The result of measuring a value.</summary>
enum Measured { Unfinished, Whole, Broken, TooLong, TooDeep, TooMany }
