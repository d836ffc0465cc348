/*
 * Lets callers read and change the limits of a batcher while it is in use. Getters return zero
 * once it is disposed, and setters do nothing then or if the value is out of range. Batcher reads
 * the settings afresh wherever it needs them, so a change affects the next decision without a
 * restart.
 */
using System;

namespace Quellin.Halvex.Core;

// These properties change the settings object, which may be shared.
public sealed partial class Batcher<T>
{
    public int MaxQueuedJobs
    {
        get => IsAlive() ? settings.MaxQueuedJobs : 0;
        // Zero is refused because Enqueue makes room by dequeuing until the count is below the
        // limit, which an empty queue could never reach.
        set => Set(value > 0, "value > 0", () => settings.MaxQueuedJobs = value);
    }

    public int MaxConcurrentBatches
    {
        get => IsAlive() ? settings.MaxConcurrentBatches : 0;
        set => Set(value > 0, "value > 0", () => settings.MaxConcurrentBatches = value);
    }

    public int MaxBatchSize
    {
        get => IsAlive() ? settings.MaxBatchSize : 0;
        set => Set(value > 0, "value > 0", () => settings.MaxBatchSize = value);
    }

    public int MaxRetries
    {
        get => IsAlive() ? settings.MaxRetries : 0;
        set => Set(value >= 0, "value >= 0", () => settings.MaxRetries = value);
    }

    public TimeSpan IntervalTimeSpan
    {
        get => IsAlive() ? settings.IntervalTimeSpan : TimeSpan.Zero;
        set => Set(value >= TimeSpan.Zero, "value >= TimeSpan.Zero", () => settings.IntervalTimeSpan = value);
    }

    public float Interval
    {
        get => (float)IntervalTimeSpan.TotalSeconds;
        set => IntervalTimeSpan = TimeSpan.FromSeconds(value);
    }

    bool IsAlive() => Preconditions.False(disposed, "disposed");

    /// <summary>
    /// The assignment comes as an action so that it runs only after both checks have passed.
    /// </summary>
    void Set(bool valid, string condition, Action set)
    {
        if (IsAlive() && Preconditions.True(valid, condition)) set();
    }
}
