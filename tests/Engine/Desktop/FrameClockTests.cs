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
    public void A_sleep_is_a_pause_and_a_long_frame_is_none()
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
        Assert.InRange(clock.Next(), 0.001f, 0.02f);
        Assert.Equal([299.9], pauses);

        (real.Seconds, awake.Seconds) = (304.5, 4.6);
        Assert.Equal(0.5f, clock.Next(), 3);
        Assert.Single(pauses);
    }

    [Fact]
    public void A_sleep_does_not_end_the_pause_of_somebody_else()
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
    public void Both_clocks_of_the_computer_run()
    {
        foreach (var clock in new[] { SystemClock.Real, SystemClock.Awake })
        {
            long start = clock.GetTimestamp();
            Assert.True(SpinWait.SpinUntil(() => clock.GetElapsedTime(start) > TimeSpan.FromMilliseconds(5), 2000));
        }
        long awake = SystemClock.Awake.GetTimestamp();
        Assert.True(SystemClock.Real.GetTimestamp() >= awake);
    }
}
