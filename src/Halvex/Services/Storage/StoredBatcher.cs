using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

enum JobOutcome
{
    Delivered,

    /// <summary>Another attempt may succeed.</summary>
    Failed,

    /// <summary>Another attempt would fail, too.</summary>
    Refused
}

/// <summary>Sends a batch. The callback receives the result of each job, in the order of the batch.</summary>
delegate void SendJobs<TJob>(IReadOnlyList<TJob> jobs, Action<IReadOnlyList<JobOutcome>> end);

/// <summary>Keeps jobs in memory and on the disk until they were sent.</summary>
sealed class StoredBatcher<TJob> : IDisposable where TJob : class
{
    readonly MainLoop loop = MainLoop.Current;
    readonly SendJobs<TJob> send;
    readonly JobStorageBase<TJob>? storage;
    readonly List<TJob> early = [];

    public StoredBatcher(IHeartBeat heartBeat, BatcherSettings settings, JobStorageBase<TJob>? storage, SendJobs<TJob> send)
    {
        this.send = send;
        this.storage = storage;
        Batcher = new(heartBeat, Run, settings);
        Batcher.OnJobDropped += (_, args) => Drop(args);
        if (storage != null) storage.Loaded += AddEarly;
    }

    public event EventHandler<JobDroppedEventArgs<TJob>>? Dropped;
    public event Action<IReadOnlyList<TJob>>? Delivered;

    public Batcher<TJob> Batcher { get; }

    /// <summary>Jobs of an earlier run are sent first.</summary>
    public void Add(TJob job)
    {
        if (storage?.HasOlderJobs == true)
        {
            early.Add(job);
            return;
        }
        storage?.Store(job);
        Batcher.Add(job);
    }

    /// <inheritdoc cref="JobStorageBase{TJob}.Update"/>
    public void Update(Action<TJob> change)
    {
        early.ForEach(change);
        storage?.Update(change);
    }

    /// <summary>Waits until everything is stored on the disk.</summary>
    public void Dispose()
    {
        AddEarly();
        Batcher.Dispose();
        storage?.Dispose();
    }

    void AddEarly()
    {
        if (early.Count == 0) return;
        foreach (var job in early) storage!.Store(job);
        Batcher.Add(early);
        early.Clear();
    }

    void Run(IReadOnlyList<TJob> jobs, Action<IReadOnlyCollection<int>> retry)
    {
        int batchId = storage?.BeginBatch() ?? 0;
        try { send(jobs, outcomes => loop.Do(() => End(jobs, outcomes, batchId, retry))); }
        catch (Exception e)
        {
            Log<StoredBatcher<TJob>>.Error(e, "A batch could not be sent.");
            End(jobs, [.. jobs.Select(_ => JobOutcome.Failed)], batchId, retry);
        }
    }

    void End(IReadOnlyList<TJob> jobs, IReadOnlyList<JobOutcome> outcomes, int batchId, Action<IReadOnlyCollection<int>> retry)
    {
        if (storage?.IsDisposed == true) return;
        var results = jobs.Zip(outcomes).ToLookup(result => result.Second, result => result.First);
        foreach (var job in results[JobOutcome.Delivered].Concat(results[JobOutcome.Refused])) storage?.Finish(job);
        retry([.. outcomes.Index().Where(outcome => outcome.Item == JobOutcome.Failed).Select(outcome => outcome.Index)]);
        storage?.EndBatch(batchId);
        foreach (var job in results[JobOutcome.Refused]) Report(new(job, JobDroppedCause.Canceled, null));
        if (results.Contains(JobOutcome.Delivered)) Delivered?.Invoke([.. results[JobOutcome.Delivered]]);
    }

    void Drop(JobDroppedEventArgs<TJob> args)
    {
        if (args.Cause == JobDroppedCause.MaxRetriesReached) storage?.KeepForNextStart(args.Job);
        else storage?.Finish(args.Job);
        Report(args);
    }

    void Report(JobDroppedEventArgs<TJob> args) => EventsUtil.SafeInvoke(Dropped, this, args, Log<StoredBatcher<TJob>>.Instance);
}
