/*
 * Keeps the open code flows and tallies their outcomes until a report is due. AnalyticsTelemetry
 * adds and removes items in Open, then passes the key to Count, which sends the tallies of all
 * keys together when Schedule allows it. RemoveOverdue hands out flows that weren't ended in time,
 * oldest first, for the caller to count as missing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>Counts how often code flows succeeded, failed or weren't ended.</summary>
sealed class CodeFlows(SharedState state)
{
    readonly AnalyticsSettings settings = state.Settings;
    readonly Dictionary<MeasureKey, OrderedDictionary<(CodeFlowState State, string Info), int>> outcomes = [];

    public OpenItems<Begun> Open { get; } = new();
    public BackOff Schedule { get; } = new(state.Settings.SentCodeFlowLimiterMultiplier);

    public bool HasOverdue(TimeSpan now) => Open.All.FirstOrDefault() is { } oldest && IsOverdue(oldest, now);

    public Begun? RemoveOverdue(TimeSpan now)
    {
        // The values are passed as a tuple to a static lambda, so no closure is allocated,
        // although this is called in each frame.
        var begun = Open.RemoveOldest((flows: this, now), static (item, at) => at.flows.IsOverdue(item, at.now));
        if (begun != null)
            Log<AnalyticsTelemetry>.Warn("Code flow '{0}' was begun but not ended after {1} seconds. State will be marked as missing.",
                begun.Key.Name, settings.MissingCodeFlowTimeSpan.TotalSeconds);
        return begun;
    }

    public void Count(MeasureKey key, CodeFlowState outcome, string? info, bool maySend)
    {
        if (!Preconditions.True(outcomes.Count < settings.TelemetryCodeFlowLimit, "The TelemetryCodeFlowLimit of {0} has been reached",
            settings.TelemetryCodeFlowLimit)) return;
        if (!outcomes.TryGetValue(key, out var counts)) outcomes[key] = counts = [];
        counts[(outcome, info ?? "")] = counts.GetValueOrDefault((outcome, info ?? "")) + 1;
        var now = state.UtcNow;
        if (!maySend || !Schedule.IsDue(settings.SendCodeFlowEveryTimeSpan, now)) return;
        // The schedule moves on before anything is sent, so a Count that is called during the
        // sending isn't due again at once and starts fresh tallies.
        Schedule.Next(now);
        var due = outcomes.Sort().ToList();
        outcomes.Clear(); // cleared first, because sending the report may be measured
        foreach (var (measured, records) in due) Send(measured, records);
    }

    bool IsOverdue(Begun begun, TimeSpan now) => begun.BeginTime + settings.MissingCodeFlowTimeSpan <= now;

    void Send(MeasureKey key, OrderedDictionary<(CodeFlowState State, string Info), int> records) =>
        state.Report("code_flow", key, records.Values.Sum(), records.Select(record =>
        {
            var (outcome, info) = record.Key;
            // For a flow "login" without info, the first text is codeFlow_login_Success_ with a
            // closing underscore, while the last one is just Success.
            return new Measure($"codeFlow_{key.Name}_{outcome}_{info}", key.Name, info == "" ? $"{outcome}" : $"{outcome}_{info}", record.Value);
        }));

    public sealed record Begun(MeasureKey Key, TimeSpan BeginTime);
}
