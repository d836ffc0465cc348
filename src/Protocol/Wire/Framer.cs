namespace Quellin.Protocol;

/// <summary>
/// Cuts what comes over the connection into messages, in whatever pieces it comes. Behind each message of the server stands a delimiter,
/// and numbers may contain the same three bytes. So a message ends where its value ends; delimiters are looked for only when it is broken.
/// </summary>
public sealed class Framer
{
    /// <summary>Bytes that may be looked at in vain. Honest streams never come near it.</summary>
    const int MaxWaste = 16 * ValueMeter.MaxLength;

    readonly bool isDelimited;
    readonly ValueMeter meter = new(), other = new();

    byte[] bytes = new byte[4096];
    int start, end, previous;

    /// <summary>Delimiters that have come since the message began: how far they were looked for, and where the first and the last of them ended.</summary>
    int searched, first, last;
    long wasted;

    Framer(bool isDelimited) => this.isDelimited = isDelimited;

    /// <summary>For the game: what the server says.</summary>
    public static Framer OfResponses() => new(isDelimited: true);

    /// <summary>For the server: what the game asks. There is no delimiter, so nothing can be read behind a broken request.</summary>
    public static Framer OfRequests() => new(isDelimited: false);

    ReadOnlySpan<byte> Delimiter => isDelimited ? Wire.Delimiter : [];
    ReadOnlySpan<byte> Unread => bytes.AsSpan(start..end);

    /// <summary>Takes bytes as they come. Messages that were read before are no longer valid.</summary>
    public void Add(ReadOnlySpan<byte> received)
    {
        if (end + received.Length > bytes.Length) MakeRoom(received.Length);
        received.CopyTo(bytes.AsSpan(end));
        end += received.Length;
    }

    /// <summary>The next whole message without its delimiter, valid until more bytes are added.</summary>
    /// <exception cref="BrokenStreamException">No more messages can be found: the connection has to end.</exception>
    public bool TryRead(out ReadOnlyMemory<byte> message)
    {
        while (start < end)
        {
            var state = Measure();
            if (state == Measured.Whole)
            {
                message = bytes.AsMemory(start, meter.Length);
                previous = start;
                Begin(start + meter.Length + Delimiter.Length);
                return true;
            }
            if (state is Measured.TooLong) throw new BrokenStreamException($"A message wants to be longer than {ValueMeter.MaxLength} bytes.");
            if (state is Measured.TooDeep) throw new BrokenStreamException($"A message has more than {ValueMeter.MaxDepth} arrays in each other.");
            if (state == Measured.Unfinished && !IsOvertaken()) break;
            if (!TrySkip()) break;
        }
        if (end - start > ValueMeter.MaxLength) throw new BrokenStreamException($"No message has ended for {end - start} bytes.");
        message = default;
        return false;
    }

    /// <summary>
    /// Says that the message read last makes no sense. If it was cut off and took its own delimiter and others' bytes for its fields,
    /// those others come next.
    /// </summary>
    public void Reject()
    {
        if (!isDelimited) return;
        Begin(previous);
        TrySkip();
    }

    Measured Measure()
    {
        var state = meter.Measure(Unread);
        if (state != Measured.Whole) return state;
        var behind = Unread[meter.Length..];
        return behind.StartsWith(Delimiter) ? Measured.Whole : Delimiter.StartsWith(behind) ? Measured.Unfinished : Measured.Broken;
    }

    /// <summary>
    /// Whether a whole message stands behind a delimiter while the current one still waits for bytes. Then that one was cut off.
    /// Otherwise a text with a wrong length would hold the game up until as many bytes have come.
    /// </summary>
    bool IsOvertaken()
    {
        var behind = last;
        while (isDelimited && TryFindDelimiter())
        {
            if (behind > 0 && IsMessage(Unread[behind..(last - Delimiter.Length)])) return true;
            behind = last;
        }
        return false;
    }

    bool IsMessage(ReadOnlySpan<byte> value)
    {
        other.Restart();
        return other.Measure(value) == Measured.Whole && other.Length == value.Length && Wire.IsResponse(value);
    }

    /// <summary>Leaves a broken message behind, up to its first delimiter if that has come.</summary>
    bool TrySkip()
    {
        if (!isDelimited) throw new BrokenStreamException("A request is broken, and nothing says where the next one begins.");
        if (first == 0 && !TryFindDelimiter()) return false;
        wasted += searched + Math.Min(meter.Length, end - start);
        if (wasted > MaxWaste) throw new BrokenStreamException("There are hardly any whole messages.");
        Begin(start + first);
        return true;
    }

    bool TryFindDelimiter()
    {
        var place = Unread[searched..].IndexOf(Delimiter);
        if (place < 0)
        {
            searched = Math.Max(searched, end - start - Delimiter.Length + 1);
            return false;
        }
        searched = last = searched + place + Delimiter.Length;
        if (first == 0) first = last;
        return true;
    }

    void Begin(int place)
    {
        wasted = Math.Max(0, wasted - 32L * (place - start));
        start = place;
        searched = first = last = 0;
        meter.Restart();
    }

    void MakeRoom(int more)
    {
        var unread = Unread;
        var room = unread.Length + more <= bytes.Length ? bytes : new byte[Math.Max(2 * bytes.Length, unread.Length + more)];
        unread.CopyTo(room);
        (bytes, start, end) = (room, 0, unread.Length);
    }
}
