/*
 * Checks the summaries of frame times that the analytics send: their numbers, their intervals and
 * their cost per frame. Draw reports a frame, Pass moves the clock, and Take returns the lines
 * sent so far. A summary goes out with the first frame drawn after its interval has passed.
 */
namespace Quellin.Halvex.Analytics.Tests;

public sealed class FrameTimeTests : IDisposable
{
    readonly TrackedProgram program = new();

    public FrameTimeTests()
    {
        program.SignIn(7);
        program.Take();
    }

    public void Dispose() => program.Dispose();

    /// <summary>
    /// The first five numbers are the average and the percentiles 50, 90, 95 and 99, taken from
    /// coarse steps that end at 249. The sixth is the longest frame, rounded but not limited. So
    /// frames of 12.3 give 13 five times and then 12. In the first row 95 frames of 16 and 5 of 40
    /// average 17.2, and only the 99th percentile reaches 40.
    /// </summary>
    [Theory]
    [InlineData("17 16 16 16 40 40", 16, 95, 40, 5)]
    [InlineData("18 16 16 16 16 40", 16, 9, 40, 1)]
    [InlineData("13 13 13 13 13 12", 12.3, 1)]
    [InlineData("16 16 16 16 16 17", 16.5, 10)]
    [InlineData("17 17 17 17 17 17", 16.7, 10)]
    [InlineData("33 33 33 33 33 33", 33.2, 10)]
    [InlineData("50 50 50 50 50 50", 50, 10)]
    [InlineData("67 67 67 67 67 67", 66.7, 10)]
    [InlineData("0 0 0 0 0 0", 0, 10)]
    [InlineData("249 249 249 249 249 1000", 1000, 10)]
    [InlineData("249 249 249 249 249 3600000", 3_600_000, 2)]
    public void A_summary_has_the_average_four_percentiles_and_the_longest_frame(string summary, double first, int count, double second = 0, int more = 0)
    {
        double[] times = [.. Enumerable.Repeat(first, count), .. Enumerable.Repeat(second, more)];
        foreach (double time in times[..^1]) program.Draw(time);
        // The last frame is held back until the interval is over. It sets off the summary and is
        // counted in it.
        program.Pass(60);
        program.Draw(times[^1]);
        string[] lines = program.Take("performance");
        Assert.Equal(summary, string.Join(' ', lines.Select(line => line.Split(' ')[3])));
        Assert.Equal($"7: count performance {summary.Split(' ')[2]} fps_p90/InGame/p90/{count + more}", lines[2]);
    }

    [Theory]
    [InlineData(16, "60 120 240")]
    [InlineData(70, "15 30 60 120")]
    public void Summaries_come_at_longer_and_longer_intervals_and_sooner_while_frames_are_slow(double frame, string seconds)
    {
        program.Start();
        program.SignIn(7);
        for (int i = 0; i < 430; i++)
        {
            program.Pass(1);
            program.Draw(frame);
        }
        // With one frame a second, the frame count at the end of a line equals the seconds it
        // covers. 60 + 120 + 240 = 420 fit into 430; for slow frames 15 + 30 + 60 + 120 = 225 fit,
        // and the next 240 would not.
        Assert.Equal(seconds, string.Join(' ', program.Take("average").Select(line => line.Split('/')[^1])));
    }

    [Fact]
    public void An_ordinary_frame_makes_no_garbage_and_a_senseless_time_does_no_harm()
    {
        for (int i = 0; i < 2; i++) program.Draw(16); // only the second one finds a frame to compare itself with
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 999; i++) program.Draw(16);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        program.Draw(-1);
        program.Draw(double.NaN);
        program.Pass(60);
        program.Draw(16);
        // 2 + 999 + 1 = 1002: the negative time and NaN are not counted.
        Assert.EndsWith("/1002", program.Take("performance")[0]);
    }
}
