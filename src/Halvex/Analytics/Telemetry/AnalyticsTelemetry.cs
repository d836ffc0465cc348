/*
 * Times recorded events and tracks how code flows end, for callers that hold an id between begin
 * and end. The Begin methods check state and limits, then put a key and a start time into the open
 * items of events or flows; the End methods take the item out, count it and raise a hook. Counting
 * there goes through Operation.Try, so an exception becomes a result of false. BeginProcessing
 * starts the report schedules, and OnHeartBeat clears items that were left open too long.
 * Durations are based on state.Elapsed, schedules on state.UtcNow.
 */
using System;
using System.Runtime.CompilerServices;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

// After the largest id follows the smallest one again. They are still sorted by age.
public readonly record struct RecordedEventId(uint Id) : IComparable<RecordedEventId>
{
    public static RecordedEventId InvalidId => default;

    /// <summary>
    /// The unsigned difference wraps, so id 1 compared with 4294967295 gives 2 and counts as newer.
    /// The order holds while the compared ids lie less than 2^31 apart.
    /// </summary>
    public int CompareTo(RecordedEventId other) => (int)(Id - other.Id);
}

public readonly record struct CodeFlowId(uint Id) : IComparable<CodeFlowId>
{
    public static CodeFlowId InvalidId => default;

    public int CompareTo(CodeFlowId other) => (int)(Id - other.Id);
}

/// <summary>
/// Measures the program itself: how long events take, and how code flows end. Measurements are collected and reported at
/// growing intervals.
/// </summary>
public sealed partial class AnalyticsTelemetry : IDisposable
{
    readonly SharedState state;
    readonly AnalyticsHooks hooks;
    readonly AnalyticsSettings settings;
    readonly RecordedEvents events;
    readonly CodeFlows flows;
    bool disposed;

    internal AnalyticsTelemetry(SharedState state, AnalyticsHooks hooks)
    {
        this.state = state;
        this.hooks = hooks;
        settings = state.Settings;
        events = new(state);
        flows = new(state);
        if (settings is { LogServiceAnalyticsRequired: true, LogServiceFacade: { } log }) Follow(log);
    }

    /// <summary>
    /// Unlike IsReady, this logs nothing, so it suits a caller that just wants to know whether to
    /// measure.
    /// </summary>
    public bool IsActive => !disposed && state.HasStarted;

    /// <returns>False if the event can't be measured. Then it needn't be ended.</returns>
    public bool BeginRecordedEvent(string eventName, out RecordedEventId eventId, string? eventUserData = null)
    {
        // The single & runs all three checks even if one fails, so one call can report several
        // problems. The count is taken before adding: with a limit of 10, the tenth open event is
        // accepted and the eleventh refused.
        bool canBegin = IsReady()
            & Preconditions.NotNullOrEmpty(eventName, "EventName can't be null or empty.")
            & HasRoom(events.Open.Count, settings.TelemetryRecordEventLimit, "TelemetryRecordEventLimit");
        if (canBegin) Log<AnalyticsTelemetry>.Trace("Analytics Telemetry: BeginRecordedEvent('{0}')", eventName);
        eventId = canBegin ? new(events.Open.Add(new(new(state, eventName, eventUserData), state.Elapsed))) : RecordedEventId.InvalidId;
        return canBegin;
    }

    public bool EndRecordedEvent(RecordedEventId eventId)
    {
        if (!IsReady()) return false;
        var begun = events.Open.Remove(eventId.Id);
        if (!Preconditions.NotNull(begun, "Analytics Telemetry: EndRecordedEvent('unknown')")) return false;
        Log<AnalyticsTelemetry>.Trace("Analytics Telemetry: EndRecordedEvent('{0}')", begun!.Key.Name);
        return Record(begun.Key, begun.DurationAt(state.Elapsed));
    }

    /// <summary>For events whose duration the caller has measured.</summary>
    public bool OnRecordedEvent(string eventName, TimeSpan eventDuration, string? eventUserData = null) =>
        IsReady() && Record(new(state, eventName, eventUserData), eventDuration);

    /// <inheritdoc cref="BeginRecordedEvent"/>
    public bool BeginCodeFlow(string codeFlowName, out CodeFlowId codeFlowId, string? codeFlowUserData = null)
    {
        bool canBegin = IsReady()
            & Preconditions.NotNullOrEmpty(codeFlowName, "CodeFlowName can't be null or empty.")
            & HasRoom(flows.Open.Count, settings.TelemetryCodeFlowLimit, "TelemetryCodeFlowLimit");
        if (canBegin) Log<AnalyticsTelemetry>.Trace("Analytics Telemetry: BeginCodeFlow('{0}')", codeFlowName);
        codeFlowId = canBegin ? new(flows.Open.Add(new(new(state, codeFlowName, codeFlowUserData), state.Elapsed))) : CodeFlowId.InvalidId;
        return canBegin;
    }

    public bool EndCodeFlowWithSuccess(CodeFlowId codeFlowId, string? codeFlowSuccessInfo = null) =>
        EndCodeFlow(codeFlowId, CodeFlowState.Success, codeFlowSuccessInfo);

    /// <summary>
    /// An empty error is refused before the flow is touched, so the flow stays open until it is
    /// ended with a text or OnHeartBeat counts it as missing.
    /// </summary>
    public bool EndCodeFlowWithFailure(CodeFlowId codeFlowId, string codeFlowErrorInfo) =>
        Preconditions.NotNullOrEmpty(codeFlowErrorInfo, "CodeFlowError can't be null or empty.")
        && EndCodeFlow(codeFlowId, CodeFlowState.Failure, codeFlowErrorInfo);

    public void Dispose()
    {
        disposed = true;
        if (settings.LogServiceFacade is { } log) Leave(log);
    }

    internal void BeginProcessing()
    {
        events.Schedule.Restart(state.UtcNow);
        flows.Schedule.Restart(state.UtcNow);
    }

    /// <summary>Discards events and flows that began too long ago. Called in each frame.</summary>
    internal void OnHeartBeat()
    {
        // One reading of the time serves both loops, so HasOverdue and RemoveOverdue agree on what
        // is overdue. With three overdue flows, the first two are counted with maySend false and
        // the third with true. Discarded events reach the hook with a zero duration and aren't
        // added to the measurements here.
        var now = state.Elapsed;
        while (events.RemoveOverdue(now) is { } leak) hooks.RaiseDiscardedRecordedEvent(Describe(leak.Key, default) with { Discarded = true });
        while (flows.RemoveOverdue(now) is { } missing)
        {
            // The report is sent with the last of them.
            flows.Count(missing.Key, CodeFlowState.Missing, null, maySend: !flows.HasOverdue(now));
            hooks.RaiseMissingCodeFlow(Describe(missing.Key, CodeFlowState.Missing, null));
        }
    }

    internal void OnAppPaused()
    {
        // Flows are left out, since their reports contain no duration. Elapsed is the moment at
        // which the pause began, even if it was noticed later.
        foreach (var begun in events.Open.All) begun.PausedAt = state.Elapsed;
    }

    internal void OnAppResumed()
    {
        foreach (var begun in events.Open.All) begun.Resume(state.Elapsed);
    }

    /// <summary>
    /// The caller's name is passed on, so a failure is logged under EndRecordedEvent or
    /// OnRecordedEvent. The time is added before the hook is raised, so it stays counted even if
    /// the hook throws and false is returned.
    /// </summary>
    bool Record(MeasureKey key, TimeSpan duration, [CallerMemberName] string operation = "") => Operation.Try<AnalyticsTelemetry>(operation, () =>
    {
        events.Add(key, duration.TotalMilliseconds);
        hooks.RaiseRecordedEvent(Describe(key, duration));
    });

    bool EndCodeFlow(CodeFlowId id, CodeFlowState outcome, string? info, [CallerMemberName] string operation = "")
    {
        if (!IsReady(operation)) return false;
        // OnHeartBeat may already have taken the flow out as missing, so an unknown id is logged
        // as information and not as an error.
        if (flows.Open.Remove(id.Id) is not { } begun)
        {
            Log<AnalyticsTelemetry>.Info("Analytics Telemetry: {0}('unknown') was already removed", operation);
            return false;
        }
        Log<AnalyticsTelemetry>.Trace("Analytics Telemetry: {0}('{1}')", operation, begun.Key.Name);
        return Operation.Try<AnalyticsTelemetry>(operation, () =>
        {
            flows.Count(begun.Key, outcome, info, maySend: true);
            hooks.RaiseCodeFlow(Describe(begun.Key, outcome, info));
        });
    }

    bool IsReady([CallerMemberName] string operation = "") =>
        Operation.IsAlive<AnalyticsTelemetry>(disposed, operation) & state.CheckStarted(operation);

    static bool HasRoom(int count, int limit, string name) => Preconditions.True(count < limit, "The {0} of {1} has been reached", name, limit);

    static RecordedEventArgs Describe(MeasureKey key, TimeSpan duration) => new(key.Phase, key.UserData, key.Name, key.ItemUserData, duration);

    static CodeFlowEventArgs Describe(MeasureKey key, CodeFlowState outcome, string? info) =>
        new(key.Phase, key.UserData, key.Name, key.ItemUserData, outcome, info);
}
