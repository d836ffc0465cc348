namespace Quellin.Protocol;

/// <summary>
/// Splits the received data into messages. After each message of the server there is a delimiter, but numbers may contain the same three
/// bytes. So a message ends where its value ends; only a broken one ends at the next delimiter.
/// </summary>
public sealed class Framer
{
    /// <summary>How many bytes may be searched without finding a message. Correct streams never get near this.</summary>
    const int MaxWaste = 1 << 24;

    readonly bool isDelimited;
    readonly ValueMeter meter, other;

    byte[] bytes = new byte[4096];
    int start, end, previous;

    /// <summary>
    /// Delimiters since the start of the message: how far they were searched for, and where the first and the last of them end.
    /// </summary>
    int searched, first, last;
    long wasted;

    Framer(bool isDelimited, Func<ValueMeter> meter)
    {
        this.isDelimited = isDelimited;
        this.meter = meter();
        other = meter();
    }

    /// <summary>For the game, which receives messages with delimiters.</summary>
    public static Framer OfResponses() => new(isDelimited: true, () => new(maxLength: 1 << 20, Wire.MaxDepth, maxValues: 1 << 20));

    /// <summary>For the server, which receives requests. As they have no delimiters, nothing can be read after a broken one.</summary>
    public static Framer OfRequests() => new(isDelimited: false, () => new(maxLength: 1 << 14, maxDepth: 4, maxValues: 16));

    ReadOnlySpan<byte> Unread => bytes.AsSpan(start, end - start);

    /// <summary>Adds received bytes. Messages that were read before become invalid.</summary>
    public void Add(ReadOnlySpan<byte> received)
    {
        if (end + received.Length > bytes.Length) MakeRoom(received.Length);
        received.CopyTo(bytes.AsSpan(end));
        end += received.Length;
    }

    /// <summary>Reads the next message without its delimiter. It is valid until more bytes are added, and it may be broken.</summary>
    /// <exception cref="BrokenStreamException">No further messages can be found, so the connection has to be closed.</exception>
    public bool TryRead(out ReadOnlyMemory<byte> message)
    {
        while (start < end)
        {
            var state = Measure();
            if (state != Measured.Whole && !IsOver(state)) break;
            var length = state == Measured.Whole ? meter.Length : first - Wire.Delimiter.Length;
            message = new(bytes, start, length);
            previous = start;
            Begin(start + length + (isDelimited ? Wire.Delimiter.Length : 0));
            if (length > 0) return true;
        }
        message = default;
        return false;
    }

    /// <summary>
    /// Must be called if the last message couldn't be decoded. It may have been cut off, so that its own delimiter and the following
    /// messages were taken for its fields. Those messages are read next.
    /// </summary>
    public void Reject()
    {
        if (!isDelimited) return;
        Begin(previous);
        TryFindDelimiter();
        Begin(start + first);
    }

    Measured Measure()
    {
        var unread = Unread;
        var state = meter.Measure(unread);
        if (state != Measured.Whole || !isDelimited) return state;
        var behind = unread[meter.Length..];
        if (behind is [0xC1, 0xC1, 0x00, ..]) return Measured.Whole;
        return Wire.Delimiter.StartsWith(behind) ? Measured.Unfinished : Measured.Broken;
    }

    /// <summary>Whether an incomplete message is broken and its delimiter has arrived.</summary>
    bool IsOver(Measured state)
    {
        if (state == Measured.TooLong) throw new BrokenStreamException($"A message wants to be longer than {meter.MaxLength} bytes.");
        if (state == Measured.TooDeep) throw new BrokenStreamException("A message has too many arrays in each other.");
        if (state == Measured.TooMany) throw new BrokenStreamException("A message has too many arrays.");
        if (state == Measured.Broken && !isDelimited)
            throw new BrokenStreamException("A request is broken, and nothing says where the next one begins.");
        var isOver = state == Measured.Broken ? first > 0 || TryFindDelimiter() : IsOvertaken();
        if (isOver) wasted += searched + Math.Min(meter.Length, end - start);
        if (wasted > MaxWaste) throw new BrokenStreamException("There are hardly any whole messages.");
        if (!isOver && end - start > meter.MaxLength) throw new BrokenStreamException($"No message has ended for {end - start} bytes.");
        return isOver;
    }

    /// <summary>
    /// Whether there is a complete message after a delimiter, while the current one is still incomplete. Then the current one was cut off.
    /// Otherwise a string with a wrong length would block the game until that many bytes have arrived.
    /// </summary>
    bool IsOvertaken()
    {
        var behind = last;
        while (isDelimited && TryFindDelimiter())
        {
            if (behind > 0 && IsMessage(Unread[behind..(last - Wire.Delimiter.Length)])) return true;
            behind = last;
        }
        return false;
    }

    bool IsMessage(ReadOnlySpan<byte> value)
    {
        other.Restart();
        return other.Measure(value) == Measured.Whole && other.Length == value.Length && Wire.Find(value)?.Response != null;
    }

    bool TryFindDelimiter()
    {
        var place = Unread[searched..].IndexOf(Wire.Delimiter);
        if (place < 0)
        {
            searched = Math.Max(searched, end - start - Wire.Delimiter.Length + 1);
            return false;
        }
        searched = last = searched + place + Wire.Delimiter.Length;
        if (first == 0) first = last;
        return true;
    }

    void Begin(int place)
    {
        if (wasted > 0) wasted = Math.Max(0, wasted - 32L * (place - start));
        start = place;
        if (searched > 0) searched = first = last = 0;
        meter.Restart();
    }

    void MakeRoom(int more)
    {
        var unread = Unread;
        var room = unread.Length + more <= bytes.Length ? bytes : new byte[Math.Max(2 * bytes.Length, unread.Length + more)];
        unread.CopyTo(room);
        bytes = room;
        start = 0;
        end = unread.Length;
    }
}
