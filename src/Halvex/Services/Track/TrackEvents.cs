using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

public enum TrackCallDroppedCause
{
    QueueSizeExceeded, MaxRetriesReached, Canceled, CallsSentMaxFloodControl, CallsQueuedMaxFloodControl, BatchesSentMaxFloodControl,
    ServiceDisposed
}

public sealed class TrackCallDroppedEventArgs(
    JsonTrackCall droppedCall, bool isHighPriority, TrackCallDroppedCause cause, string? cancelReason) : EventArgs
{
    public JsonTrackCall DroppedCall => droppedCall;
    public bool IsHighPriority => isHighPriority;
    public TrackCallDroppedCause Cause => cause;
    public string? CancelReason => cancelReason;
}

public sealed class TrackBatchEventArgs(IReadOnlyList<JsonTrackCall> trackCalls, bool isHighPriority) : EventArgs
{
    public IReadOnlyList<JsonTrackCall> TrackCalls => trackCalls;
    public bool IsHighPriority => isHighPriority;
}

/// <summary>Handlers can cancel calls.</summary>
public sealed class CancelableTrackBatchEventArgs(IReadOnlyList<CancelableJob<JsonTrackCall>> trackCalls, bool isHighPriority) : EventArgs
{
    public IReadOnlyList<CancelableJob<JsonTrackCall>> TrackCalls => trackCalls;
    public bool IsHighPriority => isHighPriority;
}

public sealed class TrackCallEventArgs(JsonTrackCall trackCall) : EventArgs
{
    public JsonTrackCall TrackCall => trackCall;
}
