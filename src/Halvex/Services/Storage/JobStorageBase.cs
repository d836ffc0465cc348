using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Converts a job to a line of text and back.</summary>
public interface IJobSerializer<TJob>
{
    /// <summary>The text after the last comma is passed to <see cref="Deserialize"/> as a separate argument.</summary>
    string Serialize(TJob job);

    /// <exception cref="FormatException">The line is damaged.</exception>
    TJob Deserialize(string data, string additional);
}

/// <summary>
/// Stores jobs that haven't been sent yet, so that they survive the end of the program. A job is stored until its owner has finished it.
/// Must be used on the main thread.
/// </summary>
public abstract class JobStorageBase<TJob>(IJobSerializer<TJob> serializer) : IDisposable where TJob : class
{
    /// <summary>The batch of jobs that wait for the next start.</summary>
    protected const int Later = -1;

    /// <summary>How many finished jobs may be kept in a batch that hasn't ended.</summary>
    const int MaxFinished = 5000;

    readonly Dictionary<int, List<TJob>> batches = new() { [0] = [] };
    readonly Dictionary<TJob, int> finished = new(ReferenceEqualityComparer.Instance); // how often: an object can be stored several times
    int currentBatchId;
    bool initialized, isLoading, isRaising;

    /// <summary>A job of an earlier run was loaded. Its owner must store it again.</summary>
    public event Action<TJob>? OnJobLoaded;

    /// <summary>All jobs of earlier runs were loaded.</summary>
    public event Action? Loaded;

    public bool IsDisposed { get; private set; }

    /// <summary>Jobs of earlier runs are still being loaded, so new ones should wait.</summary>
    public bool HasOlderJobs => isLoading && !isRaising;

    public void Init()
    {
        if (!Preconditions.True(!initialized && !IsDisposed, "!initialized && !disposed")) return;
        Log<JobStorageBase<TJob>>.Trace("Initialized called.");
        initialized = true;
        isLoading = true;
        Load();
    }

    public void Store(TJob job)
    {
        if (!IsReady()) return;
        Log<JobStorageBase<TJob>>.Trace("Storing job call: {0}", job);
        Add([job]);
    }

    /// <summary>Starts a new batch.</summary>
    /// <returns>The number of the previous batch, which has all jobs until now.</returns>
    public int BeginBatch()
    {
        if (!IsReady()) return 0;
        int begun = currentBatchId;
        while (batches.ContainsKey(currentBatchId)) currentBatchId = (currentBatchId + 1) % (batches.Count + 1);
        batches[currentBatchId] = [];
        Log<JobStorageBase<TJob>>.Trace("Beginning batch #{0}", begun);
        Log<JobStorageBase<TJob>>.Trace("Current batch switched to #{0}", currentBatchId);
        return begun;
    }

    /// <summary>Moves the unfinished jobs to the current batch.</summary>
    public void EndBatch(int batchId)
    {
        if (!IsReady() || !batches.Remove(batchId, out var jobs)) return;
        Log<JobStorageBase<TJob>>.Trace("Ending batch #{0}", batchId);
        jobs.RemoveAll(TakeFinished);
        if (jobs.Count > 0) Add(jobs); // before the old batch is deleted, so that they are always stored
        Delete(batchId);
    }

    /// <summary>The job was sent or dropped. It is deleted at the end of its batch.</summary>
    public void Finish(TJob job)
    {
        finished[job] = finished.GetValueOrDefault(job) + 1;
        if (finished.Count > MaxFinished) EndBatch(BeginBatch());
    }

    /// <summary>The job is loaded again at the next start.</summary>
    public void KeepForNextStart(TJob job)
    {
        if (!IsReady()) return;
        Write(Later, [job]);
        Finish(job);
    }

    /// <summary>Changes the jobs that wait in the current batch.</summary>
    public void Update(Action<TJob> change)
    {
        if (!IsReady()) return;
        batches[currentBatchId].ForEach(change);
        EndBatch(BeginBatch());
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Loads the jobs of earlier runs, and calls <see cref="EndLoading"/> at the end.</summary>
    protected abstract void Load();

    protected void EndLoading()
    {
        isLoading = false;
        Loaded?.Invoke();
    }

    protected abstract void Write(int batchId, IReadOnlyCollection<TJob> jobs);
    protected abstract void Delete(int batchId);
    protected virtual void Dispose(bool disposing) { }

    protected void RaiseLoaded(TJob job)
    {
        isRaising = true;
        EventsUtil.SafeInvoke(OnJobLoaded, job, Log<JobStorageBase<TJob>>.Instance);
        isRaising = false;
    }

    protected string Serialize(IEnumerable<TJob> jobs) => string.Concat(jobs.Select(job => $"{serializer.Serialize(job)}\n"));

    /// <returns>Null if the line is damaged. The line isn't logged, because it may contain credentials.</returns>
    protected TJob? Deserialize(string line, string source, int number)
    {
        int comma = line.LastIndexOf(',');
        try { return serializer.Deserialize(line[..comma], line[(comma + 1)..]); }
        catch (Exception e)
        {
            object?[] facts = [number, source, line.Length, e.GetType().Name];
            Log<JobStorageBase<TJob>>.ErrorParams("Line {0} of {1} is damaged and left out: {2} letters, {3}", facts);
            return null;
        }
    }

    bool TakeFinished(TJob job)
    {
        if (!finished.Remove(job, out int times)) return false;
        if (times > 1) finished[job] = times - 1;
        return true;
    }

    void Add(IReadOnlyCollection<TJob> jobs)
    {
        batches[currentBatchId].AddRange(jobs);
        Write(currentBatchId, jobs);
    }

    bool IsReady() => Preconditions.True(initialized && !IsDisposed, "initialized && !disposed");
}
