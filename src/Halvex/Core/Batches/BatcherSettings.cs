using System;

namespace Quellin.Halvex.Core;

/// <param name="interval">Seconds between two rounds of batches, unless a full batch is ready before.</param>
/// <param name="maxRetries">Only retries that count.</param>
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
