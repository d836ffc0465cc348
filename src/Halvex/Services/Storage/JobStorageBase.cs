using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Turns a job into a line of text and back.</summary>
public interface IJobSerializer<TJob>
{
    /// <summary>What follows the last comma comes back on its own.</summary>
    string Serialize(TJob job);

    /// <exception cref="FormatException">The line is damaged.</exception>
    TJob Deserialize(string data, string additional);
}

/// <summary>
/// Keeps jobs that still have to be sent, so that they survive the end of the program. A job stays until its owner has finished with it.
/// All calls come from the main thread.
/// </summary>
public abstract class JobStorageBase<TJob>(IJobSerializer<TJob> serializer) : IDisposable where TJob : class
{
    /// <summary>No batch: what waits for the next start.</summary>
    protected const int Later = -1;

    /// <summary>As many jobs without a use may stand in a batch that doesn't end.</summary>
    const int MaxFinished = 5000;

    readonly Dictionary<int, List<TJob>> batches = new() { [0] = [] };
    readonly HashSet<TJob> finished = new(ReferenceEqualityComparer.Instance);
    int currentBatchId;
    bool initialized, isLoading, isRaising;

    /// <summary>A job of an earlier run is back. Its owner stores it again.</summary>
    public event Action<TJob>? OnJobLoaded;

    /// <summary>They are all back.</summary>
    public event Action? Loaded;

    public bool IsDisposed { get; private set; }

    /// <summary>Older jobs are still to come, so a new one should wait for them.</summary>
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

    /// <summary>Begins a new batch, and returns the number of the one that has all jobs until now.</summary>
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

    /// <summary>What isn't finished moves on to the current batch.</summary>
    public void EndBatch(int batchId)
    {
        if (!IsReady() || !batches.Remove(batchId, out var jobs)) return;
        Log<JobStorageBase<TJob>>.Trace("Ending batch #{0}", batchId);
        jobs.RemoveAll(finished.Remove);
        if (jobs.Count > 0) Add(jobs); // first, so that they are always somewhere
        Delete(batchId);
    }

    /// <summary>The job was delivered or is given up. It goes with the end of its batch.</summary>
    public void Finish(TJob job)
    {
        finished.Add(job);
        if (finished.Count > MaxFinished) EndBatch(BeginBatch());
    }

    /// <summary>Given up for now: the next start brings it back.</summary>
    public void KeepForNextStart(TJob job)
    {
        if (!IsReady()) return;
        Write(Later, [job]);
        Finish(job);
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Brings back what an earlier run has left, and calls <see cref="EndLoading"/>.</summary>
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

    /// <summary>Nothing for a damaged line. Logs get no word of it, for it may hold what proves a player.</summary>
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

    void Add(IReadOnlyCollection<TJob> jobs)
    {
        batches[currentBatchId].AddRange(jobs);
        Write(currentBatchId, jobs);
    }

    bool IsReady() => Preconditions.True(initialized && !IsDisposed, "initialized && !disposed");
}
