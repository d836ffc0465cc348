/*
 * Tests the ticks and the end of a Countdown. Pass moves the clock and the stage together in
 * frames of 0.05 seconds, while Clock.Sleep moves only the clock.
 */
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public sealed class CountdownTests : IDisposable
{
    readonly Clock clock = new();
    readonly Stage stage;
    readonly Countdown countdown = new();
    readonly List<long> ticks = [];
    int completions;

    public CountdownTests()
    {
        stage = new() { Clock = clock };
        countdown.Ticked += ticks.Add;
        countdown.Completed += () => completions++;
    }

    public void Dispose() => stage.Dispose();

    void Pass(double seconds)
    {
        for (int frame = 0; frame < Math.Round(seconds * 20); frame++)
        {
            clock.Pass(0.05);
            stage.Step(0.05f);
        }
    }

    [Fact]
    public void A_countdown_reports_each_second_and_one_end()
    {
        // The seconds left are rounded up, so 3.5 is reported as 4, and the 1.5 left after two
        // seconds as 2.
        countdown.Start(3.5); // before it is on a stage
        stage.Root.Add(countdown);
        Pass(2);
        Assert.Equal([4, 3, 2], ticks);
        Assert.Equal(1.5, countdown.SecondsLeft, 1);
        Pass(3);
        Assert.Equal([4, 3, 2, 1, 0], ticks);
        Assert.Equal((1, false), (completions, countdown.IsRunning));
    }

    [Fact]
    public void A_countdown_includes_the_time_of_sleep_and_inactivity()
    {
        stage.Root.Add(countdown);
        countdown.Start(100);
        clock.Sleep(40);
        Pass(1);
        Assert.Equal(59, ticks[^1]);
        countdown.Active = false;
        // Now 111 of 100 seconds are over, but an inactive countdown reports nothing. It catches
        // up as soon as it is active, without another frame.
        Pass(70);
        Assert.Equal(0, completions);
        countdown.Active = true;
        Assert.Equal((0, 1), (ticks[^1], completions));
    }

    [Fact]
    public void Restarting_a_countdown_cancels_the_previous_one()
    {
        stage.Root.Add(countdown);
        countdown.Start(2);
        countdown.Start(5);
        Pass(3);
        countdown.Stop();
        Pass(5);
        // Each start reports its own first value, 2 and then 5. The first countdown would have
        // ended during the 3 seconds, and Stop doesn't count as an end.
        Assert.Equal([2, 5, 4, 3, 2], ticks);
        Assert.Equal(0, completions);
    }
}
