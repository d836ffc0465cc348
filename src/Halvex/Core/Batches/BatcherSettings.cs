using System;

namespace Quellin.Halvex.Core;

/// <param name="interval">Seconds between two rounds, unless a batch is full earlier.</param>
/// <param name="maxRetries">Uncounted retries aren't limited.</param>
public sealed class BatcherSettings(int maxQueuedJobs, int maxConcurrentBatches, int maxBatchSize, float interval, int maxRetries)
{
    public int MaxQueuedJobs { get; set; } = maxQueuedJobs;
    public int MaxConcurrentBatches { get; set; } = maxConcurrentBatches;
    public int MaxBatchSize { get; set; } = maxBatchSize;
    public int MaxRetries { get; set; } = maxRetries;
    public TimeSpan IntervalTimeSpan { get; set; } = TimeSpan.FromSeconds(interval);

    public float Interval
    {
        get => (float)IntervalTimeSpan.TotalSeconds;
        set => IntervalTimeSpan = TimeSpan.FromSeconds(value);
    }
}
