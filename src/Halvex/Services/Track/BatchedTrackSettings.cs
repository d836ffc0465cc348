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

    public int FloodTimeInMilliseconds { get => (int)FloodTime.TotalMilliseconds; set => FloodTime = TimeSpan.FromMilliseconds(value); }

    /// <summary>Logs all errors, not only the first.</summary>
    internal bool Check()
    {
        var checks = new MultiPreconditions();
        checks.NotNull(NormalPrioritySettings, "NormalPrioritySettings");
        checks.NotNull(HighPrioritySettings, "HighPrioritySettings");
        checks.True(MaxBatchesSentBeforeFlood >= 0, "MaxBatchesSentBeforeFlood >= 0");
        checks.True(MaxCallsSentBeforeFlood >= 0, "MaxCallsSentBeforeFlood >= 0");
        checks.True(MaxCallsQueuedBeforeFlood >= 0, "MaxCallsQueuedBeforeFlood >= 0");
        checks.True(FloodTime >= TimeSpan.Zero, "FloodTime >= 0");
        return checks.IsSuccessful;
    }

    void Change<T>(ref T current, T value)
    {
        if (Equals(current, value)) return;
        current = value;
        SettingsChanged?.Invoke(this, EventArgs.Empty);
    }
}
