namespace Quellin.Protocol.Tests;

public class ThrottleTests
{
    readonly Clock clock = new();
    readonly ThrottleService throttle;

    public ThrottleTests() => throttle = new(clock);

    [Fact]
    public void A_card_waits_for_the_answer_to_the_last_one()
    {
        Assert.True(TrySend(ProtocolConstants.throwCardCommand));
        clock.Pass(0.2);
        Assert.False(TrySend(ProtocolConstants.throwCardCommand));
        throttle.ResponseReceived(ProtocolConstants.throwCardCommand);
        Assert.True(TrySend(ProtocolConstants.throwCardCommand));
    }

    [Fact]
    public void It_waits_a_second_at_most_however_often_it_is_tried()
    {
        Assert.True(TrySend(ProtocolConstants.sitCommand));
        clock.Pass(1);
        Assert.False(TrySend(ProtocolConstants.sitCommand));
        clock.Pass(0.1);
        Assert.True(TrySend(ProtocolConstants.sitCommand));
    }

    [Fact]
    public void Bids_never_wait() => Assert.True(TrySend(ProtocolConstants.makeBidCommand) && TrySend(ProtocolConstants.makeBidCommand));

    bool TrySend(int command)
    {
        if (!throttle.IsEnabled(command)) return false;
        throttle.RequestSent(command);
        return true;
    }
}
