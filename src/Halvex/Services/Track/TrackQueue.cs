using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>The calls of one priority: they wait in memory and on the disk until they have arrived.</summary>
sealed class TrackQueue : IDisposable
{
    readonly MainLoop loop = MainLoop.Current;
    readonly TrackServiceJson trackService;
    readonly ServiceClientBase serviceClient;
    readonly JobStorageBase<JsonTrackCall> storage;
    readonly Batcher<JsonTrackCall> batcher;

    public TrackQueue(
        TrackServiceJson trackService, ServiceClientBase serviceClient, JobStorageBase<JsonTrackCall> storage, IHeartBeat heartBeat, BatcherSettings settings)
    {
        this.trackService = trackService;
        this.serviceClient = serviceClient;
        this.storage = storage;
        batcher = new(heartBeat, Send, settings);
        batcher.OnJobDropped += (_, args) => Drop(args);
    }

    /// <summary>With the reason, if somebody has canceled it.</summary>
    public event Action<JsonTrackCall, JobDroppedCause, string?>? Dropped;

    public event Action<IReadOnlyList<JsonTrackCall>>? Delivered;

    public event EventHandler<JobBatchEventArgs<JsonTrackCall>>? BeforeBatch
    {
        add => batcher.OnBeforeBatch += value;
        remove => batcher.OnBeforeBatch -= value;
    }

    public void Add(JsonTrackCall call)
    {
        storage.Store(call);
        batcher.Add(call);
    }

    public void SendImmediately() => batcher.SendBatchImmediately();

    public void Dispose()
    {
        batcher.Dispose();
        storage.Dispose();
    }

    void Send(IReadOnlyList<JsonTrackCall> calls, Action<IReadOnlyCollection<int>> retry)
    {
        var session = serviceClient.Session!;
        // Who is signed in takes over what happened before anybody was.
        foreach (var call in calls.Where(call => call.Hvid == 0)) call.Credentials = session.Credentials;
        var batch = new Batch(calls, storage.BeginBatch());
        var users = calls.Index().GroupBy(place => place.Item.Hvid, place => place.Index).ToList();
        int open = users.Count;
        foreach (var places in users)
        {
            var group = places.ToList();
            var sender = places.Key == session.Hvid.Value ? session : ServiceSession.Create(FindCredentials(group.ConvertAll(place => calls[place])));
            trackService.LogMulti(group.Select(place => calls[place]), sender).ContinueWith(sent => loop.Do(() =>
            {
                batch.Sort(group, sent);
                if (--open == 0) End(batch, retry);
            }));
        }
    }

    /// <summary>The newest, for a key that was lost has made older ones useless.</summary>
    static SessionCredentialData FindCredentials(List<JsonTrackCall> calls) => (calls.FindLast(call => call.Token is not (null or "0")) ?? calls[^1]).Credentials;

    void End(Batch batch, Action<IReadOnlyCollection<int>> retry)
    {
        foreach (var call in batch.Delivered.Concat(batch.Refused)) storage.Finish(call);
        retry(batch.Failed);
        storage.EndBatch(batch.Id);
        foreach (var call in batch.Refused) Dropped?.Invoke(call, JobDroppedCause.Canceled, null);
        if (batch.Delivered.Count > 0) Delivered?.Invoke(batch.Delivered);
    }

    void Drop(JobDroppedEventArgs<JsonTrackCall> args)
    {
        if (args.Cause == JobDroppedCause.MaxRetriesReached) storage.KeepForNextStart(args.Job);
        else storage.Finish(args.Job);
        Dropped?.Invoke(args.Job, args.Cause, args.CancelReason);
    }

    /// <summary>Calls that are on their way, and what became of them.</summary>
    sealed class Batch(IReadOnlyList<JsonTrackCall> calls, int id)
    {
        public int Id => id;
        public List<JsonTrackCall> Delivered { get; } = [];

        /// <summary>They wouldn't go better another time.</summary>
        public List<JsonTrackCall> Refused { get; } = [];

        /// <summary>Their places.</summary>
        public List<int> Failed { get; } = [];

        public void Sort(List<int> group, Task<TrackMultiResult> sent)
        {
            var result = sent.Status == TaskStatus.RanToCompletion ? sent.Result : null;
            if (result is null or { IsSuccessful: false, IsRetryable: true }) Failed.AddRange(group);
            else (result.IsSuccessful ? Delivered : Refused).AddRange(group.Select(place => calls[place]));
            var refused = result?.CallResults.Zip(group).Where(pair => !pair.First).Select(pair => calls[pair.Second].TrackType).ToList() ?? [];
            if (refused.Count > 0) Log<TrackQueue>.Warn("The service has refused {0} calls: {1}", refused.Count, string.Join(", ", refused.Distinct()));
        }
    }
}
