/*
 * Follows one played card through the protocol: the request is turned into bytes, and the response
 * is written, found by a Framer and read again.
 */
using System.Buffers;

namespace Quellin.Protocol.Tests;

public class MessageTests
{
    [Fact]
    public void A_played_card_goes_both_ways()
    {
        Assert.Equal([0x93, 0x0E, 0x1B, 0x03], new ThrowCardRequest(27, 3).ConvertToByteArray());
        var bytes = new ArrayBufferWriter<byte>();
        Wire.Write(bytes, new ThrowCardResponse { position = 2, cardID = 27, turnNumber = 3 });
        // The last three bytes are the delimiter, which the framer needs to find the end.
        Assert.Equal([0x95, 0x0E, 0x00, 0x02, 0x1B, 0x03, 0xC1, 0xC1, 0x00], bytes.WrittenSpan.ToArray());

        var framer = Framer.OfResponses();
        framer.Add(bytes.WrittenSpan);
        Assert.True(framer.TryRead(out var message));
        Assert.Equal(27, Assert.IsType<ThrowCardResponse>(Wire.ReadResponse(message, TimeProvider.System)).cardID);
        Assert.False(framer.TryRead(out _));
    }
}
