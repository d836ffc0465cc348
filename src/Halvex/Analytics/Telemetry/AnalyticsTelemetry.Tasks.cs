/*
 * Measures tasks by pairing a code flow, which records the outcome, with a recorded event, which
 * records the duration. BeginTelemetry opens both and returns their ids; FinishTelemetry closes
 * both once the task has ended. Follow connects this to the calls of the remote log, and Leave
 * undoes it.
 */
using Quellin.Halvex.Core;
using Quellin.Halvex.Services.RemoteLog;

namespace Quellin.Halvex.Analytics;

/// <summary>The ids of a measured task.</summary>
public readonly record struct TelemetryData(CodeFlowId CodeFlowId, RecordedEventId RecordedEventId);

// A task is measured as a code flow and as a recorded event.
public sealed partial class AnalyticsTelemetry
{
    /// <summary>Added to the measured calls of the remote log.</summary>
    public string? LogServiceUserData { get; set; }

    public TelemetryData BeginTelemetry(string methodId, string? userData)
    {
        BeginCodeFlow(methodId, out var flow, userData);
        BeginRecordedEvent(methodId, out var recorded, userData);
        return new(flow, recorded);
    }

    public void FinishTelemetry<T>(Task<T> task, TelemetryData data) where T : Result
    {
        if (!task.IsCompleted) Log<AnalyticsTelemetry>.Error("Task is not completed in FinishTelemetry callback");
        // The order matters: Result would block on an unfinished task and throw for a faulted or
        // cancelled one, so it is read after these cases are excluded. The fallback "unknown" is
        // needed because null means success here.
        string? failure = task switch
        {
            { IsCompleted: false } => "TaskNotCompleted",
            { IsFaulted: true } => "TaskFaulted",
            { IsCanceled: true } => "TaskCanceled",
            _ when task.Result.IsSuccessful => null,
            _ => task.Result.ErrorInfo?.Error?.ToString() ?? "unknown"
        };
        if (failure is null) EndCodeFlowWithSuccess(data.CodeFlowId, "success");
        else EndCodeFlowWithFailure(data.CodeFlowId, failure);
        EndRecordedEvent(data.RecordedEventId);
    }

    void BeginLog<T>(object? sender, LogEventArgs<T> args) where T : Result
    {
        var data = BeginTelemetry(args.MethodName, LogServiceUserData);
        args.LogTask.Callback(ended => FinishTelemetry(ended, data));
    }

    void Follow(LogFacadeBase log)
    {
        log.BeginLog += BeginLog;
        log.BeginLogBatch += BeginLog;
    }

    /// <summary>
    /// Has to mirror Follow, or the log would go on calling a disposed object.
    /// </summary>
    void Leave(LogFacadeBase log)
    {
        log.BeginLog -= BeginLog;
        log.BeginLogBatch -= BeginLog;
    }
}
