using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>How many calls are queued and sent. 0 means no limit.</summary>
public sealed class BatchedTrackSettings
{
    public event EventHandler? SettingsChanged;

    /// <summary>These calls aren't repeated after a failure, until the next start.</summary>
    public BatcherSettings NormalPrioritySettings { get; init; } =
        new(maxQueuedJobs: 2000, maxConcurrentBatches: 1, maxBatchSize: 1000, interval: 5, maxRetries: 0);

    public BatcherSettings HighPrioritySettings { get; init; } =
        new(maxQueuedJobs: 10000, maxConcurrentBatches: 1, maxBatchSize: 1000, interval: 5, maxRetries: 5);

    public int MaxBatchesSentBeforeFlood { get; set => Change(ref field, value); } = 100;
    public int MaxCallsSentBeforeFlood { get; set => Change(ref field, value); } = 50000;
    public int MaxCallsQueuedBeforeFlood { get; set => Change(ref field, value); } = 50000;

    /// <summary>The period for these limits. Zero disables them.</summary>
    public TimeSpan FloodTime { get; set => Change(ref field, value); } = TimeSpan.FromSeconds(60);

    void Change<T>(ref T current, T value)
    {
        if (Equals(current, value)) return;
        current = value;
        SettingsChanged?.Invoke(this, EventArgs.Empty);
    }
}
