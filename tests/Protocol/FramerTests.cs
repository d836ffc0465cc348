/*
 * Checks that a Framer cuts a stream of bytes into the right messages, however the bytes arrive
 * and whatever is broken between them. Read does the work for most tests: it adds the pieces one
 * by one, takes out the messages found so far and calls Reject for those that cannot be read.
 * Responses are followed by a delimiter, requests are not, so the two kinds have framers of their
 * own.
 */
using Quellin.Trials;

namespace Quellin.Protocol.Tests;

public class FramerTests
{
    static readonly byte[] card = [0x95, 0x0E, 0x00, 0x02, 0x1B, 0x03];
    static readonly byte[] end = [.. Wire.Delimiter];

    /// <summary>The number 12,697,856 contains the bytes of a delimiter.</summary>
    static readonly byte[] chips = [0x95, 0x2C, 0x00, 0xCE, 0x00, 0xC1, 0xC1, 0x00, 0x01, 0x05];

    /// <summary>
    /// A5 announces a text of five bytes.
    /// </summary>
    static readonly byte[] chat = [0x94, 0x1C, 0x00, 0x02, 0xA5, .. "Hello"u8];

    [Fact]
    public void Messages_are_found_wherever_the_stream_is_split()
    {
        // The two delimiters in a row have nothing between them and must not give an empty
        // message.
        byte[] stream = [.. chips, .. end, .. card, .. end, .. end, .. chat, .. end];
        byte[][] messages = [chips, card, chat];
        // The first and the last cut leave one piece empty, so adding no bytes is covered too.
        for (var cut = 0; cut <= stream.Length; cut++) Assert.Equal(messages, Read(Framer.OfResponses(), stream[..cut], stream[cut..]));
        Assert.Equal(messages, Read(Framer.OfResponses(), [.. stream.Select(one => new[] { one })]));
    }

    /// <summary>Each message was cut off or changed, so that the following delimiter can be taken for a part of it.</summary>
    [Theory]
    [InlineData("95 0E 00 02")]
    [InlineData("94 1C 00 02 A7 48")]
    [InlineData("94 1C 00 02 DA 7F FF 48 69")]
    [InlineData("95 0E 00 02 1B CE 00")]
    [InlineData("95 0E 00 CE 00")]
    [InlineData("95 C1 0E")]
    [InlineData("C1 C1")]
    [InlineData("A5")]
    public void A_broken_message_does_not_affect_the_next_one(string broken)
    {
        // For example, A7 announces seven bytes but only 48 follows. The text then takes in the
        // three bytes of the delimiter and the first three of chips, and yet chips must be found.
        byte[] stream = [.. Convert.FromHexString(broken.Replace(" ", "")), .. end, .. chips, .. end, .. card, .. end, .. card, .. end];
        // The framer may hand out the broken bytes as messages of their own, so only the readable
        // ones are compared.
        Assert.Equal([chips, card, card], Read(Framer.OfResponses(), stream).Where(IsReadable));
        Assert.Equal([chips, card, card], Read(Framer.OfResponses(), [.. stream.Select(one => new[] { one })]).Where(IsReadable));
    }

    [Fact]
    public void A_stream_that_cannot_become_a_message_is_rejected()
    {
        (Func<Framer> Framer, byte[] Stream)[] streams =
        [
            (Framer.OfResponses, [.. Enumerable.Repeat((byte)0x91, 65), 0x01]),
            (Framer.OfResponses, [0xDD, 0x7F, 0xFF, 0xFF, 0xFF]),
            (Framer.OfResponses, [0x92, 0x1C, 0xDB, 0x00, 0x20, 0x00, 0x00]),
            (Framer.OfResponses, [0xC1, .. new byte[1 << 20]]),
            (Framer.OfResponses, [.. Enumerable.Repeat<byte[]>([0xD9, 0x06, 0xC1, 0xC1, 0x00, 0xDC, 0xFF, 0xFF], 130_000).SelectMany(block => block)]),
            (Framer.OfResponses, [0x92, 0x0D, 0xDC, 0x75, 0x30, .. Enumerable.Repeat((byte)0x90, 30_000), .. end]), // a byte each, but much memory
            (Framer.OfRequests, [0x91, 0x91, 0x91, 0x91, 0x91, 0x01]),
            (Framer.OfRequests, [0x92, 0x2B, 0xDC, 0x00, 0x11]),
            (Framer.OfRequests, [0x92, 0x1C, 0xDA, 0x40, 0x00]),
            (Framer.OfRequests, [0x92, 0xC1]),
        ];
        // Announced sizes must be refused before the data comes: DD 7F FF FF FF claims over two
        // billion elements, DB 00 20 00 00 a text of 2,097,152 bytes. Requests have limits as
        // well, which an array of 17 (DC 00 11) or a text of 16,384 bytes (DA 40 00) breaks.
        Assert.All(streams, one => Assert.Throws<BrokenStreamException>(() => Read(one.Framer(), one.Stream)));
    }

    /// <summary>
    /// The first request is split between its two bytes, and the second begins in the same piece in
    /// which the first ends.
    /// </summary>
    [Fact]
    public void Requests_need_no_separator() =>
        Assert.Equal([[0x91, 0x01], [0x93, 0x0E, 0x1B, 0x03]], Read(Framer.OfRequests(), [0x91], [0x01, 0x93, 0x0E, 0x1B], [0x03]));

    /// <summary>The trial "hostile" does the same a million times.</summary>
    [Fact]
    public void No_whole_message_is_lost_among_broken_ones()
    {
        var streams = new HostileStreams(seed: 1);
        streams.Run(10_000);
        // The run would prove little if hardly any message in it were broken.
        Assert.True(streams.Broken > 1000);
    }

    /// <summary>
    /// Reject must follow the unreadable message directly, before the next TryRead, so that the
    /// framer can look for messages inside it. ToArray makes a copy that does not depend on the
    /// framer's memory.
    /// </summary>
    static List<byte[]> Read(Framer framer, params byte[][] pieces)
    {
        List<byte[]> messages = [];
        foreach (var piece in pieces)
        {
            framer.Add(piece);
            while (framer.TryRead(out var message))
            {
                messages.Add(message.ToArray());
                if (!IsReadable(messages[^1])) framer.Reject();
            }
        }
        return messages;
    }

    /// <summary>
    /// A message with an unknown id is read as null and counts as unreadable too.
    /// </summary>
    static bool IsReadable(byte[] message)
    {
        try { return Wire.ReadResponse(message, TimeProvider.System) != null; }
        catch (BrokenMessageException) { return false; }
    }
}
