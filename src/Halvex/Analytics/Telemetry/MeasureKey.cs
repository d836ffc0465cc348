using System;
using System.Collections.Generic;
using System.Linq;

namespace Quellin.Halvex.Analytics;

/// <summary>What was measured, and in which phase of the game.</summary>
readonly record struct MeasureKey(GamePhase Phase, string UserData, string Name, string ItemUserData)
{
    public MeasureKey(SharedState state, string name, string? itemUserData) : this(state.CurrentGamePhase, state.CurrentUserData, name, itemUserData ?? "") { }
}

/// <summary>A number of a report.</summary>
/// <param name="Category">The name for the remote log.</param>
/// <param name="Kingdom">Together with <paramref name="Class"/>, the name for the tracking service.</param>
readonly record struct Measure(string Category, string Kingdom, string Class, double Value);

static class Measures
{
    /// <summary>Sorts by key, so that reports are always in the same order.</summary>
    public static IEnumerable<KeyValuePair<MeasureKey, T>> Sort<T>(this Dictionary<MeasureKey, T> values) => values
        .OrderBy(pair => pair.Key.Phase)
        .ThenBy(pair => pair.Key.UserData, StringComparer.Ordinal)
        .ThenBy(pair => pair.Key.Name, StringComparer.Ordinal)
        .ThenBy(pair => pair.Key.ItemUserData, StringComparer.Ordinal);

    /// <summary>Reports several numbers to the remote log, or as counts if there is no remote log.</summary>
    public static void Report(this SharedState state, string counter, MeasureKey key, int samples, IEnumerable<Measure> measures)
    {
        if (state.Settings.LogServiceFacade is { } log) ReportTo(log, state, key, samples, measures);
        else ReportCounts(state, counter, key, samples, measures);
    }

    static void ReportCounts(SharedState state, string counter, MeasureKey key, int samples, IEnumerable<Measure> measures)
    {
        string phase = SharedState.Describe(key.Phase, key.UserData);
        string? genus = key.ItemUserData == "" ? null : key.ItemUserData;
        foreach (var measure in measures)
            state.Track.LogCount(counter, (int)measure.Value, new(measure.Kingdom, phase, measure.Class, $"{samples}", genus), state.SessionId);
    }

    static void ReportTo(LogFacadeBase log, SharedState state, MeasureKey key, int samples, IEnumerable<Measure> measures)
    {
        log.StartBatch();
        foreach (var measure in measures)
        {
            var builder = state.Fill(new LogPerformanceBuilder(), key.Phase, key.UserData);
            if (key.ItemUserData != "") builder.GamePhase += $"-{key.ItemUserData}";
            builder.Category = measure.Category;
            builder.FrameTime = measure.Value;
            builder.NumberOfSamples = samples;
            log.LogPerformance(builder);
        }
        log.EndBatch();
    }
}
