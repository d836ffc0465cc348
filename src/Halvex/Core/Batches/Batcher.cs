/*
 * Queues jobs and hands them in batches to a delegate that sends them. Add leads to Enqueue; each
 * heart beat calls Update, which takes batches when IsDue allows it, lets handlers cancel jobs and
 * passes the rest to Run. The delegate's callback leads through End to Complete, which frees the
 * running slot and queues or drops the jobs to be retried. Queue, counters and flags have no lock:
 * Add, SendBatchImmediately and the callbacks reach them through loop.Do.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>
/// Collects jobs and sends them in batches when the heart beats. All work is done on the main thread, but
/// jobs can be added and batches can be completed on any thread.
/// </summary>
public sealed partial class Batcher<T> : IDisposable
{
    readonly IHeartBeat? heartBeat;
    /// <summary>
    /// At most one of the two delegates is set, so Run can invoke both with a null check.
    /// </summary>
    readonly RunJobRetryTypeDelegate<T>? runJob;
    readonly RunJobRetrySomeDelegate<T>? runJobAndRetrySome;
    readonly BatcherSettings settings;
    readonly MainLoop loop = MainLoop.Current;
    Queue<QueuedJob> queuedJobs = new();
    /// <summary>
    /// Null means that the next round needn't wait, as at the start and after SendBatchImmediately.
    /// </summary>
    long? timeOfLastBatch;
    /// <summary>
    /// Batches handed to the delegate whose end Complete hasn't processed yet.
    /// </summary>
    int numRunning;
    /// <summary>
    /// Keeps a handler or delegate that calls SendBatchImmediately from starting a second round
    /// while Update has the queue swapped out.
    /// </summary>
    bool updating;
    bool disposed;

    public Batcher(IHeartBeat heartBeat, RunJobRetryTypeDelegate<T> runJob, BatcherSettings? settings = null) : this(heartBeat, runJob, null, settings) { }

    public Batcher(IHeartBeat heartBeat, RunJobRetrySomeDelegate<T> runJob, BatcherSettings? settings = null) : this(heartBeat, null, runJob, settings) { }

    /// <summary>
    /// Calling end with a BatchRetryType is what makes the compiler choose the
    /// RunJobRetryTypeDelegate constructor here.
    /// </summary>
    public Batcher(IHeartBeat heartBeat, RunJobRetryDelegate<T> runJob, BatcherSettings? settings = null)
        : this(heartBeat, (jobs, end) => runJob(jobs, retry => end(retry ? BatchRetryType.CountedRetry : BatchRetryType.None)), settings) { }

    public Batcher(IHeartBeat heartBeat, RunJobDelegate<T> runJob, BatcherSettings? settings = null)
        : this(heartBeat, (jobs, end) => runJob(jobs, () => end(BatchRetryType.None)), settings) { }

    Batcher(IHeartBeat heartBeat, RunJobRetryTypeDelegate<T>? runJob, RunJobRetrySomeDelegate<T>? runJobAndRetrySome, BatcherSettings? settings)
    {
        this.runJob = runJob;
        this.runJobAndRetrySome = runJobAndRetrySome;
        // Without settings, nothing limits size or number, so a round takes the whole queue as one
        // batch.
        this.settings = settings ?? new(int.MaxValue, int.MaxValue, int.MaxValue, interval: 5, maxRetries: 3);
        if (!Preconditions.NotNull(heartBeat, "heartBeat") || !Preconditions.NotNull((Delegate?)runJob ?? runJobAndRetrySome, "runJob")) return;
        this.heartBeat = heartBeat;
        heartBeat.HeartBeat += Update;
    }

    /// <summary>A job was removed without being done.</summary>
    public event EventHandler<JobDroppedEventArgs<T>>? OnJobDropped;

    /// <summary>Raised before a batch is sent. Handlers can cancel jobs.</summary>
    public event EventHandler<JobBatchEventArgs<T>>? OnBeforeBatch;

    public int QueuedJobs => IsAlive() ? queuedJobs.Count : 0;

    public void Add(T job) => Add([job]);

    public void Add(IEnumerable<T> jobs)
    {
        if (!IsAlive() || !Preconditions.NotNull(jobs, "jobs")) return;
        // Enumerated now, on the caller's thread, so later changes to the source don't matter when
        // the main thread runs the action.
        var added = jobs.Select(job => new QueuedJob(job)).ToList();
        loop.Do(() => added.ForEach(Enqueue));
    }

    /// <summary>Sends the queued jobs without waiting for the interval.</summary>
    public void SendBatchImmediately()
    {
        if (!IsAlive()) return;
        loop.Do(() =>
        {
            // Only the waiting time is lifted; the limit of concurrent batches still holds. If
            // nothing can be sent now, the null stays and the next possible round goes without
            // delay.
            timeOfLastBatch = null;
            Update();
        });
    }

    /// <summary>Removes the jobs without running them.</summary>
    public IEnumerator<IEnumerable<T>> DrainBatches()
    {
        // An iterator runs nothing until it is advanced. Each batch leaves the queue when it is
        // fetched, without OnJobDropped and without counting as running.
        if (!IsAlive()) yield break;
        while (queuedJobs.Count > 0 && numRunning < settings.MaxConcurrentBatches) yield return Values(Take(queuedJobs));
    }

    /// <summary>Queued jobs aren't run any more.</summary>
    public void Dispose()
    {
        // Running batches may still end afterwards. Complete then drops their counted retries with
        // an event, while Enqueue ignores uncounted ones silently.
        disposed = true;
        if (heartBeat != null) heartBeat.HeartBeat -= Update;
    }

    void Update()
    {
        if (!IsAlive() || updating || queuedJobs.Count == 0 || numRunning >= settings.MaxConcurrentBatches || !IsDue()) return;
        var now = loop.Clock.GetTimestamp();
        // Jobs that are added during this round, for example by a batch that completes at once, wait for the next one.
        var pending = queuedJobs;
        queuedJobs = new();
        updating = true;
        try
        {
            // With 25 jobs, a batch size of 10 and three free slots, batches of 10, 10 and 5 leave
            // in one round. With two slots, the last 5 stay queued.
            while (pending.Count > 0 && numRunning < settings.MaxConcurrentBatches)
            {
                // Also set if handlers cancel the whole batch, so that starts a new interval too.
                timeOfLastBatch = now;
                if (WithoutCanceled(Take(pending)) is { Count: > 0 } batch) Run(batch);
            }
        }
        finally
        {
            // Jobs that weren't sent go before those added meanwhile, which keeps the order. The
            // finally block restores the queue even after an exception.
            foreach (var job in queuedJobs) pending.Enqueue(job);
            queuedJobs = pending;
            updating = false;
        }
    }

    /// <summary>
    /// With a batch size of 10 and an interval of 5 s, 10 queued jobs go at the next beat, but 9
    /// wait until 5 s after the last round.
    /// </summary>
    bool IsDue() => queuedJobs.Count >= settings.MaxBatchSize
        || timeOfLastBatch is not { } last || loop.Clock.GetElapsedTime(last) >= settings.IntervalTimeSpan;

    List<QueuedJob> Take(Queue<QueuedJob> queue)
    {
        var batch = new List<QueuedJob>();
        while (batch.Count < settings.MaxBatchSize && queue.TryDequeue(out var job)) batch.Add(job);
        return batch;
    }

    List<QueuedJob> WithoutCanceled(List<QueuedJob> batch)
    {
        if (OnBeforeBatch is null) return batch;
        var offered = batch.ConvertAll(job => new CancelableJob<T>(job.Job));
        EventsUtil.SafeInvoke(OnBeforeBatch, this, new(offered), Log<Batcher<T>>.Instance);
        foreach (var job in offered.Where(job => job.IsCanceled)) Drop(job.Job, JobDroppedCause.Canceled, job.CancelReason);
        // Both lists share their positions. The survivors come from the original batch, so they
        // keep their retry counts.
        return [.. batch.Where((_, i) => !offered[i].IsCanceled)];
    }

    void Run(List<QueuedJob> batch)
    {
        // The first end wins. A second callback, or an exception after the callback, would
        // otherwise lower numRunning twice; Interlocked is needed because callbacks may come from
        // any thread.
        var ended = 0;
        numRunning++;
        try
        {
            runJob?.Invoke(Values(batch), retry => End(retry, batch));
            // Positions refer to the batch as it was handed over and must lie within it. Jobs that
            // aren't named count as done.
            runJobAndRetrySome?.Invoke(Values(batch), positions => End(BatchRetryType.CountedRetry, positions.Select(i => batch[i])));
        }
        catch (Exception e)
        {
            Log<Batcher<T>>.Error(e, "A batch could not be sent.");
            End(BatchRetryType.CountedRetry, batch);
        }

        void End(BatchRetryType retry, IEnumerable<QueuedJob> jobs)
        {
            if (Interlocked.Exchange(ref ended, 1) == 0) loop.Do(() => Complete(jobs, retry));
        }
    }

    void Complete(IEnumerable<QueuedJob> jobs, BatchRetryType retry)
    {
        numRunning--;
        if (retry == BatchRetryType.None) return;
        foreach (var job in jobs)
        {
            // The count is compared before it is raised: with MaxRetries 3, a job is sent up to
            // four times, then dropped. Uncounted retries leave it unchanged.
            if (retry == BatchRetryType.CountedRetry && (disposed || job.Retries++ >= settings.MaxRetries)) Drop(job.Job, JobDroppedCause.MaxRetriesReached);
            else Enqueue(job);
        }
    }

    /// <summary>
    /// Retried jobs join at the end. In a full queue the oldest jobs make room for the new one.
    /// </summary>
    void Enqueue(QueuedJob job)
    {
        if (disposed) return;
        while (queuedJobs.Count >= settings.MaxQueuedJobs) Drop(queuedJobs.Dequeue().Job, JobDroppedCause.QueueSizeExceeded);
        queuedJobs.Enqueue(job);
    }

    void Drop(T job, JobDroppedCause cause, string? reason = null) =>
        EventsUtil.SafeInvoke(OnJobDropped, this, new(job, cause, reason), Log<Batcher<T>>.Instance);

    static List<T> Values(List<QueuedJob> batch) => batch.ConvertAll(job => job.Job);

    /// <summary>
    /// A class, so that the retry count stays with the job on its way through queue and batches.
    /// </summary>
    sealed class QueuedJob(T job)
    {
        public T Job => job;
        public int Retries { get; set; }
    }
}
