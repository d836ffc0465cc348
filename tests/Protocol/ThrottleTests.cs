/*
 * Checks when ThrottleService lets a command be sent again: after its answer, after about a
 * second, or at once for bids. A Clock moved by hand replaces the real time.
 */
namespace Quellin.Protocol.Tests;

public class ThrottleTests
{
    readonly Clock clock = new();
    readonly ThrottleService throttle;

    public ThrottleTests() => throttle = new(clock);

    [Fact]
    public void A_second_card_waits_for_the_answer_to_the_first()
    {
        Assert.True(TrySend(ProtocolConstants.throwCardCommand));
        // Well under a second, so only the answer can free the command below.
        clock.Pass(0.2);
        Assert.False(TrySend(ProtocolConstants.throwCardCommand));
        throttle.ResponseReceived(ProtocolConstants.throwCardCommand);
        Assert.True(TrySend(ProtocolConstants.throwCardCommand));
    }

    [Fact]
    public void A_throttled_request_can_be_sent_again_after_a_second()
    {
        Assert.True(TrySend(ProtocolConstants.sitCommand));
        // After exactly one second the command is still held back; after 1.1 it is free.
        clock.Pass(1);
        Assert.False(TrySend(ProtocolConstants.sitCommand));
        clock.Pass(0.1);
        Assert.True(TrySend(ProtocolConstants.sitCommand));
    }

    [Fact]
    public void Bids_are_never_throttled() => Assert.True(TrySend(ProtocolConstants.makeBidCommand) && TrySend(ProtocolConstants.makeBidCommand));

    bool TrySend(int command)
    {
        // Only a request that is really sent may be reported, since that starts the wait.
        if (!throttle.IsEnabled(command)) return false;
        throttle.RequestSent(command);
        return true;
    }
}
