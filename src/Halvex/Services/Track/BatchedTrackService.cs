using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Collects calls and sends them in batches, separately for each user. Unsent calls are stored on the disk.</summary>
public sealed class BatchedTrackService : TrackServiceBase, IDisposable
{
    const string Disposed = "BatchedTrackService is disposed", Fault = "Exception has been thrown in BatchedTrackService.";
    const string LoadedTooLate = "Loaded a track call from disk, but when dispatched, service was disposed.";
    const string TooManyBatches = "BatchesSentMaxFloodControl", TooManyCalls = "CallsSentMaxFloodControl";

    static readonly ErrorInfo disposedError = new ErrorInfo<TrackCallDroppedCause>(TrackCallDroppedCause.ServiceDisposed, Disposed);
    static readonly Task<Result> success = Task.FromResult(Result.Success());
    static readonly Task<Result> serviceDisposed = Task.FromResult(Result.Error(disposedError));

    readonly TrackServiceJson trackService;
    readonly ServiceClientBase serviceClient;
    readonly INetStatus netStatus;
    readonly IHeartBeat heartBeat;
    readonly BatchedTrackSettings settings;
    readonly Predicate<JsonTrackCall> checkHighPriority;
    readonly ManualHeartBeat sending = new();
    readonly StoredBatcher<JsonTrackCall> normalPriority, highPriority;
    readonly FloodWindow sentBatches = new(), sentCalls = new(), queuedCalls = new();
    bool disposed, hasCallsWithoutUser;

    public BatchedTrackService(
        TrackServiceJson trackService, ServiceClientBase serviceClient, INetStatus netStatus, IHeartBeat heartBeat,
        BatchedTrackSettings batchedTrackSettings, JobStorageBase<JsonTrackCall> normalPriorityStorage,
        JobStorageBase<JsonTrackCall> highPriorityStorage, Predicate<JsonTrackCall> checkHighPriority)
    {
        this.trackService = trackService;
        this.serviceClient = serviceClient;
        this.netStatus = netStatus;
        this.heartBeat = heartBeat;
        this.checkHighPriority = checkHighPriority;
        settings = batchedTrackSettings;
        normalPriority = MakeQueue(normalPriorityStorage, settings.NormalPrioritySettings, isHighPriority: false);
        highPriority = MakeQueue(highPriorityStorage, settings.HighPrioritySettings, isHighPriority: true);
        heartBeat.HeartBeat += SendIfPossible;
        serviceClient.SessionIsSet += AssignCalls;
        normalPriorityStorage.Init();
        highPriorityStorage.Init();
    }

    /// <summary>Raised before calls are sent. Handlers can cancel them.</summary>
    public event EventHandler<CancelableTrackBatchEventArgs>? OnBeforeSend;

    /// <summary>A call was dropped, at least until the next start.</summary>
    public event EventHandler<TrackCallDroppedEventArgs>? OnCallDropped;

    /// <summary>Raised when calls were sent successfully.</summary>
    public event EventHandler<TrackBatchEventArgs>? OnAfterSent;

    /// <summary>A call of an earlier run was loaded.</summary>
    public event EventHandler<TrackCallEventArgs>? OnTrackCallLoaded;

    bool CanSend => netStatus.IsOnline && serviceClient.HasUserAuth;

    public override JsonTrackCallFactory? GetTrackCallFactory() => IsAlive() ? trackService.GetTrackCallFactory() : null;

    /// <summary>Sends the queued calls without waiting for the interval.</summary>
    public void SendImmediately()
    {
        if (!IsAlive() || !CanSend) return;
        highPriority.Batcher.SendBatchImmediately();
        normalPriority.Batcher.SendBatchImmediately();
    }

    public override Task<TrackMultiResult> LogMulti(IEnumerable<JsonTrackCall> trackCalls)
    {
        bool canAdd = IsAlive() & Preconditions.NotNull(trackCalls, "trackCalls");
        return Task.FromResult(canAdd ? Try(AddAll, error => new TrackMultiResult(error)) : new(disposedError));

        TrackMultiResult AddAll()
        {
            var calls = trackCalls.ToList();
            calls.ForEach(call => Add(call?.Copy(), null)); // the caller may log the same object again, for another user
            Log<BatchedTrackService>.Trace("LogMulti called with {0} calls.", calls.Count);
            return new(calls.ConvertAll(_ => true));
        }
    }

    public override Task<TrackMultiResult> LogMultiCount(IEnumerable<JsonTrackCall> trackCalls) => LogMulti(trackCalls);

    public override Task<Result> SetDeferredTrack(string batchKey, IEnumerable<JsonTrackCall> trackCalls) =>
        IsAlive() ? trackService.SetDeferredTrack(batchKey, trackCalls) : serviceDisposed;

    public override Task<DeferredTrackResult> InitDeferredTrack(int batchUpdateFrequency, int batchFlushFrequency) =>
        IsAlive()
            ? trackService.InitDeferredTrack(batchUpdateFrequency, batchFlushFrequency)
            : Task.FromResult(new DeferredTrackResult(disposedError));

    public override Task<AnalyticsFlowResult> GetAnalyticsFlow(string appId) =>
        IsAlive() ? trackService.GetAnalyticsFlow(appId) : Task.FromResult(new AnalyticsFlowResult(disposedError));

    public override Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string appId) =>
        IsAlive() ? trackService.GetSandboxAndAnalyticsFlow(appId) : Task.FromResult(new AnalyticsFlowResult(disposedError));

    /// <summary>Waits until all queued calls are stored on the disk.</summary>
    public void Dispose()
    {
        if (disposed) return;
        disposed = true;
        heartBeat.HeartBeat -= SendIfPossible;
        serviceClient.SessionIsSet -= AssignCalls;
        normalPriority.Dispose();
        highPriority.Dispose();
    }

    protected override Task<Result> Take(JsonTrackCall call, SessionCredentialData? sessionOverride)
    {
        if (!IsAlive()) return serviceDisposed;
        return Try(() =>
        {
            Log<BatchedTrackService>.Trace("{0} called{1}", call.Operation, new TrackCallDetails(call));
            Add(call, sessionOverride);
            return success;
        }, error => Task.FromResult(new Result(error)));
    }

    internal override Task<SendKeyResult> AskForSendKey(string operation, TrackPayload payload) =>
        IsAlive() ? trackService.AskForSendKey(operation, payload) : Task.FromResult(new SendKeyResult(disposedError));

    /// <summary>Tracking must never stop what is tracked.</summary>
    static T Try<T>(Func<T> work, Func<ErrorInfo, T> fail)
    {
        try { return work(); }
        catch (Exception e)
        {
            Log<BatchedTrackService>.Error(e, Fault);
            return fail(new(null, Fault));
        }
    }

    StoredBatcher<JsonTrackCall> MakeQueue(JobStorageBase<JsonTrackCall> storage, BatcherSettings batcherSettings, bool isHighPriority)
    {
        var queue = new StoredBatcher<JsonTrackCall>(sending, batcherSettings, storage, new TrackSender(trackService, serviceClient).Send);
        queue.Batcher.OnBeforeBatch += (_, args) => Check(args.Jobs, isHighPriority);
        queue.Dropped += (_, args) => ReportDrop(args, isHighPriority);
        queue.Delivered += calls => EventsUtil.SafeInvoke(OnAfterSent, this, new(calls, isHighPriority), Log<BatchedTrackService>.Instance);
        storage.OnJobLoaded += Reload;
        return queue;
    }

    void SendIfPossible()
    {
        if (CanSend) sending.Pump();
    }

    void Add(JsonTrackCall? call, SessionCredentialData? sessionOverride)
    {
        if (!IsValid(call)) return;
        bool isHighPriority = checkHighPriority(call);
        if (queuedCalls.Add(1, settings.MaxCallsQueuedBeforeFlood, settings.FloodTime) > 0)
        {
            ReportDrop(call, isHighPriority, TrackCallDroppedCause.CallsQueuedMaxFloodControl);
            return;
        }
        // Calls of an earlier run keep the user of that run.
        if (call.Hvid == 0) call.Credentials = sessionOverride ?? serviceClient.Session?.Credentials ?? call.Credentials;
        hasCallsWithoutUser |= call.Hvid == 0;
        (isHighPriority ? highPriority : normalPriority).Add(call);
    }

    /// <summary>Calls from before the login belong to the first user who signs in, even if another one has done so when they are sent.</summary>
    void AssignCalls(object? sender, EventArgs args)
    {
        if (!hasCallsWithoutUser || serviceClient.Session?.Credentials is not { } user) return;
        hasCallsWithoutUser = false;
        highPriority.Update(Assign);
        normalPriority.Update(Assign);

        void Assign(JsonTrackCall call)
        {
            if (call.Hvid == 0) call.Credentials = user;
        }
    }

    static bool IsValid([NotNullWhen(true)] JsonTrackCall? call)
    {
        string? fault = call switch
        {
            null => "Track call is null",
            { TrackType: null or "" } => "Track type is null or empty",
            { TrackType: var type } when type.Contains('\0') => $"Track type contains char(s) with code 0x00 : {type}",
            _ => null
        };
        if (fault != null) Log<BatchedTrackService>.Error(fault);
        return fault is null;
    }

    void Reload(JsonTrackCall call)
    {
        if (disposed)
        {
            ReportDrop(call, checkHighPriority(call), TrackCallDroppedCause.ServiceDisposed, LoadedTooLate);
            return;
        }
        Add(call, null);
        EventsUtil.SafeInvoke(OnTrackCallLoaded, this, new(call), Log<BatchedTrackService>.Instance);
    }

    void Check(IReadOnlyList<CancelableJob<JsonTrackCall>> calls, bool isHighPriority)
    {
        EventsUtil.SafeInvoke(OnBeforeSend, this, new(calls, isHighPriority), Log<BatchedTrackService>.Instance);
        var left = calls.Where(call => !call.IsCanceled).ToList();
        if (sentBatches.Add(1, settings.MaxBatchesSentBeforeFlood, settings.FloodTime) > 0) Cancel(left, TooManyBatches);
        else Cancel(left.TakeLast(sentCalls.Add(left.Count, settings.MaxCallsSentBeforeFlood, settings.FloodTime)), TooManyCalls);
    }

    static void Cancel(IEnumerable<CancelableJob<JsonTrackCall>> calls, string reason)
    {
        foreach (var call in calls)
        {
            call.IsCanceled = true;
            call.CancelReason = reason;
        }
    }

    void ReportDrop(JobDroppedEventArgs<JsonTrackCall> drop, bool isHighPriority)
    {
        var cause = (drop.Cause, drop.CancelReason) switch
        {
            (JobDroppedCause.QueueSizeExceeded, _) => TrackCallDroppedCause.QueueSizeExceeded,
            (JobDroppedCause.MaxRetriesReached, _) => TrackCallDroppedCause.MaxRetriesReached,
            (JobDroppedCause.Canceled, TooManyBatches) => TrackCallDroppedCause.BatchesSentMaxFloodControl,
            (JobDroppedCause.Canceled, TooManyCalls) => TrackCallDroppedCause.CallsSentMaxFloodControl,
            (JobDroppedCause.Canceled, _) => TrackCallDroppedCause.Canceled
        };
        ReportDrop(drop.Job, isHighPriority, cause, cause == TrackCallDroppedCause.Canceled ? drop.CancelReason : null);
    }

    void ReportDrop(JsonTrackCall call, bool isHighPriority, TrackCallDroppedCause cause, string? reason = null) =>
        EventsUtil.SafeInvoke(OnCallDropped, this, new(call, isHighPriority, cause, reason), Log<BatchedTrackService>.Instance);

    bool IsAlive() => Preconditions.False(disposed, "disposed");
}
