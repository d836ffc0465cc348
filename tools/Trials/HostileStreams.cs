using System.Buffers;
using Quellin.Protocol;

namespace Quellin.Trials;

/// <summary>
/// Streams in which half of all messages are cut off, changed, repeated or random, and which arrive in parts of any length. Every complete
/// message must be read, unless the connection ends with a clear error.
/// </summary>
sealed class HostileStreams(int seed)
{
    const int MessagesInOne = 20;

    readonly Random random = new(seed);
    readonly byte[][] values = [.. new Samples(seed).Responses().Select(Written)];

    public int Messages { get; private set; }

    /// <summary>The number of messages that couldn't be decoded.</summary>
    public int Broken { get; private set; }

    /// <summary>The number of streams that have ended the connection.</summary>
    public int Ended { get; private set; }

    /// <summary>Complete messages that were taken for the fields of a broken one, so that both together form a valid message. This can't be detected.</summary>
    public int Swallowed { get; private set; }

    /// <summary>Allocated bytes for each received byte, in the worst stream.</summary>
    public long MostMemory { get; private set; }

    public void Run(int messages)
    {
        while (Messages < messages) RunOne();
    }

    void RunOne()
    {
        var stream = new ArrayBufferWriter<byte>();
        var whole = new Queue<byte[]>();
        for (var i = 0; i < MessagesInOne; i++)
        {
            var value = values[random.Next(values.Length)];
            if (random.Next(2) == 0) whole.Enqueue(value);
            else value = Damaged(value);
            stream.Write(value);
            stream.Write(Wire.Delimiter);
        }
        Messages += MessagesInOne;
        var before = GC.GetAllocatedBytesForCurrentThread();
        if (!Read(stream.WrittenSpan, whole)) Ended++;
        else if (whole.Count > 0) throw new InvalidOperationException($"Seed {seed}, after {Messages} messages: {Convert.ToHexString(whole.Peek())} was lost.");
        MostMemory = Math.Max(MostMemory, (GC.GetAllocatedBytesForCurrentThread() - before) / stream.WrittenCount);
    }

    byte[] Damaged(byte[] value)
    {
        var place = random.Next(value.Length);
        switch (random.Next(4))
        {
            case 0: return value[..place];
            case 1: return [.. value[..place], .. value[random.Next(place + 1)..]];
            case 2:
                value = [.. value];
                for (var flips = random.Next(1, 4); flips > 0; flips--) value[random.Next(value.Length)] ^= (byte)(1 << random.Next(8));
                return value;
            default:
                random.NextBytes(value = new byte[random.Next(60)]);
                return value;
        }
    }

    /// <summary>Reads the stream and removes its messages from the queue.</summary>
    /// <returns>False if the connection has ended.</returns>
    bool Read(ReadOnlySpan<byte> stream, Queue<byte[]> whole)
    {
        var framer = Framer.OfResponses();
        var longest = random.Next(3) switch { 0 => 1, 1 => 30, _ => 5000 };
        try
        {
            while (stream.Length > 0)
            {
                var piece = Math.Min(random.Next(1, longest + 1), stream.Length);
                framer.Add(stream[..piece]);
                stream = stream[piece..];
                while (framer.TryRead(out var message)) Read(message, framer, whole);
            }
            return true;
        }
        catch (BrokenStreamException)
        {
            return false;
        }
    }

    void Read(ReadOnlyMemory<byte> message, Framer framer, Queue<byte[]> whole)
    {
        try
        {
            Wire.ReadResponse(message, TimeProvider.System);
            if (whole.TryPeek(out var next) && message.Span.SequenceEqual(next)) whole.Dequeue();
            else
                for (; whole.TryPeek(out next) && message.Span.IndexOf(next) > 0; Swallowed++) whole.Dequeue();
        }
        catch (BrokenMessageException)
        {
            Broken++;
            framer.Reject();
        }
    }

    static byte[] Written(Response message)
    {
        var bytes = new ArrayBufferWriter<byte>();
        Wire.Write(bytes, message);
        return bytes.WrittenSpan[..^Wire.Delimiter.Length].ToArray();
    }
}
