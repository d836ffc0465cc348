/*
 * Checks that PracticeTimeKeeper keeps a separate start time for Bid, Kitty and Trump.
 */
using static Quellin.Game.PracticeTimeKeeper.Type;

namespace Quellin.Game.Tests;

public class TimeKeeperTests
{
    [Fact]
    public void Each_kind_of_decision_is_timed_separately()
    {
        var clock = new Clock();
        var times = new PracticeTimeKeeper(clock);
        times.RecordTime(Bid);
        times.RecordTime(Kitty);
        clock.Pass(70);
        times.RecordTime(Kitty);
        clock.Pass(5);
        // Bid was recorded 75 seconds ago, Kitty again 5 seconds ago, Trump not at all.
        Assert.Equal(("15", "5", "-"), (times.GetTime(Bid), times.GetTime(Kitty), times.GetTime(Trump)));
    }
}
