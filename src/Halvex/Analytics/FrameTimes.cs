/*
 * Counts frame times in one histogram per phase and user data, and reports averages and
 * percentiles. Add files a time under its rounded millisecond, then asks the schedule whether
 * SendAll is due, which reports the histograms and lengthens the next interval. Restart has to
 * come first, because an unstarted schedule counts as long overdue.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Quellin.Halvex.Analytics;

/// <summary>Reports how long frames take, at growing intervals, but sooner while they are slow.</summary>
sealed class FrameTimes(SharedState state)
{
    // Frames at exactly these rates are slightly longer than a whole number of milliseconds.
    const float FrameTime60 = 1000f / 60, FrameTime30 = 1000f / 30, FrameTime15 = 1000f / 15;

    readonly AnalyticsSettings settings = state.Settings;
    readonly Dictionary<MeasureKey, Histogram> times = [];
    readonly BackOff schedule = new(state.Settings.FrameRateLimiterMultiplier);
    int frames;
    double sum;

    public void Restart() => schedule.Restart(state.UtcNow);

    /// <summary>Allocates nothing unless a summary is due.</summary>
    public void Add(GamePhase phase, string userData, double milliseconds)
    {
        var key = new MeasureKey(phase, userData, "", "");
        if (!times.TryGetValue(key, out var histogram)) times[key] = histogram = new(settings.MaxFrameTimeStored);
        histogram.Add(Math.Min(GroupOf(milliseconds), histogram.LastGroup), milliseconds);
        frames++;
        sum += milliseconds;
        // The average over all keys since the last summary picks the interval: 20 and 40 ms give
        // 30. Both intervals share one start time and factor, so a switch can make a summary due
        // at once.
        bool isSlow = sum / frames >= settings.LowFrameRateInMs;
        var interval = isSlow ? settings.SendFpsToBackendForLowFrameRatesTimeSpan : settings.SendFpsToBackendForHighFrameRatesTimeSpan;
        if (schedule.IsDue(interval, state.UtcNow)) SendAll();
    }

    void SendAll()
    {
        foreach (var (key, histogram) in times.Sort()) Send(key, histogram);
        frames = 0;
        sum = 0;
        schedule.Next(state.UtcNow);
    }

    void Send(MeasureKey key, Histogram histogram)
    {
        int total = histogram.Total;
        // Histograms are emptied after a report but stay in the dictionary, so a key without new
        // frames arrives here with 0, which would break the division below.
        if (total == 0) return;
        long milliseconds = Enumerable.Range(0, histogram.LastGroup + 1).Sum(group => (long)group * histogram[group]);
        state.Report("performance", key, total, histogram.Summarize((int)(milliseconds / total), group => group, firstRank: 1).Select(Describe));
        histogram.Clear();
    }

    static Measure Describe((string Name, double Value) value) =>
        new($"fps_{value.Name}", value.Name == "average" ? "fps" : $"fps_{value.Name}", value.Name, value.Value);

    static int GroupOf(double milliseconds)
    {
        double group = Math.Ceiling(Math.Round(milliseconds, 3)); // 50 ms in a float are slightly longer
        // 16.5 ms is rounded up to 17 but is shorter than a frame at 60 per second, so it goes to
        // group 16, while 16.667 ms stays in 17.
        bool isJustBelow = (group == 17 && milliseconds < FrameTime60)
            || (group == 34 && milliseconds < FrameTime30)
            || (group == 67 && milliseconds < FrameTime15);
        return (int)Math.Min(isJustBelow ? group - 1 : group, int.MaxValue);
    }
}
