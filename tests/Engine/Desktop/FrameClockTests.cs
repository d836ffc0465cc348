/*
 * Checks how FrameClock tells sleep of the computer from a slow frame. It reads two clocks, the
 * stage's and a second one that stands still during sleep; the tests set both by hand. What the
 * first gains on the second is reported through Resumed and left out of the frame's time.
 */
namespace Quellin.Engine.Tests;

public class FrameClockTests
{
    sealed class Clock : TimeProvider
    {
        public double Seconds;
        public override long TimestampFrequency => 1000;
        public override long GetTimestamp() => (long)(Seconds * 1000);
    }

    [Fact]
    public void Sleep_of_the_computer_is_reported_as_a_pause_but_a_long_frame_is_not()
    {
        Clock real = new(), awake = new();
        using var stage = new Stage { Clock = real };
        var pauses = new List<double>();
        stage.Resumed += time => pauses.Add(time.TotalSeconds);
        var clock = new FrameClock(stage, awake);

        (real.Seconds, awake.Seconds) = (4, 4);
        Assert.Equal(4, clock.Next());
        Assert.Empty(pauses);

        (real.Seconds, awake.Seconds) = (304, 4.1);
        // The stage's clock went on by 300 seconds and the other by 0.1, so the pause is 299.9.
        Assert.InRange(clock.Next(), 0.001f, 0.02f);
        Assert.Equal([299.9], pauses);

        (real.Seconds, awake.Seconds) = (304.5, 4.6);
        // Both clocks gain 0.5 seconds, which is a long frame and no second pause.
        Assert.Equal(0.5f, clock.Next(), 3);
        Assert.Single(pauses);
    }

    [Fact]
    public void Waking_from_sleep_does_not_end_another_pause()
    {
        Clock real = new(), awake = new();
        using var stage = new Stage { Clock = real };
        var clock = new FrameClock(stage, awake);
        stage.Pause();
        real.Seconds = 60;
        clock.Next();
        Assert.True(stage.Paused);
    }

    [Fact]
    public void The_systems_two_clocks_advance()
    {
        foreach (var clock in new[] { SystemClock.Real, SystemClock.Awake })
        {
            long start = clock.GetTimestamp();
            Assert.True(SpinWait.SpinUntil(() => clock.GetElapsedTime(start) > TimeSpan.FromMilliseconds(5), 2000));
        }
        // Awake is read first, since in the other order the time between the two readings could
        // put it ahead.
        long awake = SystemClock.Awake.GetTimestamp();
        Assert.True(SystemClock.Real.GetTimestamp() >= awake);
    }
}
