/*
 * Wraps a task so that its duration and outcome are measured through BeginTelemetry and
 * FinishTelemetry; without active telemetry the caller gets the same task back.
 */
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Analytics;

/// <summary>Measures tasks.</summary>
public sealed class AnalyticsTelemetryWrapper(AnalyticsTelemetry analyticsTelemetry, string? telemetryUserData = null)
{
    /// <returns>A task with the same result, which completes after the measurement.</returns>
    public Task<T> WrapWithTelemetry<T>(string methodId, Task<T> task) where T : Result
    {
        if (!analyticsTelemetry.IsActive) return task;
        var data = analyticsTelemetry.BeginTelemetry(methodId, telemetryUserData);
        var source = new TaskCompletionSource<T>();
        task.ContinueWith(ended =>
        {
            // The telemetry may have been disposed while the task ran, so this is asked again.
            // MarshalResults has to run either way, or the returned task would never complete.
            if (analyticsTelemetry.IsActive) analyticsTelemetry.FinishTelemetry(ended, data);
            source.MarshalResults(ended);
        });
        return source.Task;
    }

    /// <inheritdoc cref="WrapWithTelemetry{T}"/>
    public Task WrapWithTelemetry(string methodId, Task task) => WrapWithTelemetry(methodId, task.CallbackOrForwardErrors(_ => Result.Success()));
}
