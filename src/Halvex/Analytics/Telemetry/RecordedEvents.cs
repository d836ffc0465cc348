/*
 * Collects how long events last and reports a summary for each key. An event waits as a Begun in
 * Open until it ends or RemoveOverdue discards it. Add takes a finished duration, files it in the
 * Samples of its key and, when Schedule is due, goes through the keys in sorted order, sending and
 * clearing those with new durations. There is no timer here, so a report leaves only during an
 * Add.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>The durations of events, counted in groups with growing ranges.</summary>
sealed class RecordedEvents(SharedState state)
{
    readonly AnalyticsSettings settings = state.Settings;
    readonly Dictionary<MeasureKey, Samples> samples = [];

    public OpenItems<Begun> Open { get; } = new();
    public BackOff Schedule { get; } = new(state.Settings.SentRecordedEventLimiterMultiplier);

    public Begun? RemoveOverdue(TimeSpan now)
    {
        var limit = settings.DiscardRecordedEventTimeSpan;
        // Only the oldest event is examined, so one call discards at most one. The values travel
        // as a tuple because a static lambda can't capture them.
        var begun = Open.RemoveOldest((now, limit), static (item, at) => item.DurationAt(at.now) >= at.limit);
        if (begun != null)
            Log<AnalyticsTelemetry>.Warn("Recorded event '{0}' was begun but not ended after {1} seconds. Presumed leaking. Discarding.",
                begun.Key.Name, settings.DiscardRecordedEventTimeSpan.TotalSeconds);
        return begun;
    }

    public void Add(MeasureKey key, double milliseconds)
    {
        if (!Preconditions.True(samples.Count < settings.TelemetryRecordEventLimit, "The TelemetryRecordEventLimit of {0} has been reached",
            settings.TelemetryRecordEventLimit)) return;
        if (!samples.TryGetValue(key, out var known)) samples[key] = known = new(GroupOf(double.MaxValue) + 1);
        known.Add(GroupOf(milliseconds), milliseconds);
        var now = state.UtcNow;
        if (!Schedule.IsDue(settings.SendRecordedEventEveryTimeSpan, now)) return;
        // Moved on before sending, so that an Add caused by the sending itself meets the new
        // schedule.
        Schedule.Next(now);
        foreach (var (measured, times) in samples.Sort()) Send(measured, times);
    }

    /// <summary>
    /// The group is the whole part of the logarithm of the clamped time. With base 2 and a maximum
    /// of 1000 ms, 0.5 ms gives 0, 100 ms gives 6 and anything from 1000 ms up gives 9, so Add
    /// creates 10 groups.
    /// </summary>
    int GroupOf(double milliseconds) =>
        (int)Math.Log(Math.Clamp(milliseconds, 1, settings.MaxRecordedEventTime.TotalMilliseconds), settings.RecordedEventTimePowerBase);

    void Send(MeasureKey key, Samples times)
    {
        int total = times.Histogram.Total;
        if (total == 0) return;
        // Turned into an array at once, because it is computed from counts and totals that Clear
        // resets.
        Measure[] summary = [.. times.Histogram.Summarize((int)(times.Sum / total), times.MeanOf, firstRank: 0)
            .Select(value => new Measure($"event_{key.Name}_{value.Name}", key.Name, value.Name, value.Value))];
        times.Clear(); // cleared first, because sending the report may be measured
        state.Report("event", key, total, summary);
    }

    /// <summary>An event that hasn't ended. Pauses don't count.</summary>
    public sealed class Begun(MeasureKey key, TimeSpan begin)
    {
        public MeasureKey Key => key;

        /// <summary>An event can begin during a pause.</summary>
        public TimeSpan PausedAt { get; set; } = begin;

        /// <summary>The start time, moved forward by the length of all pauses.</summary>
        TimeSpan Begin { get; set; } = begin;

        /// <summary>
        /// Begun at 10 s, paused at 14 s and resumed at 20 s, an event gets 16 s as its start, so
        /// at 25 s it has lasted 9 s. PausedAt must be set at each pause before this is called.
        /// </summary>
        public void Resume(TimeSpan now) => Begin += now - PausedAt;
        public TimeSpan DurationAt(TimeSpan now) => now - Begin;
    }

    sealed class Samples(int groups)
    {
        readonly float[] totals = new float[groups];

        public Histogram Histogram { get; } = new(groups);
        public float Sum => totals.Sum();

        public double MeanOf(int group) => totals[group] / Histogram[group];

        public void Add(int group, double milliseconds)
        {
            // When the histogram halves its counts, the totals are halved too, so that the means
            // still fit. The new time is then added in full.
            bool wasHalved = Histogram.Add(group, milliseconds);
            for (int i = 0; wasHalved && i < totals.Length; i++) totals[i] /= 2;
            totals[group] += (float)milliseconds;
        }

        public void Clear()
        {
            Histogram.Clear();
            Array.Clear(totals);
        }
    }
}
