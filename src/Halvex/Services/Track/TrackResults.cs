using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>The results of several calls.</summary>
public sealed class TrackMultiResult : Result
{
    public TrackMultiResult(IReadOnlyList<bool> callResults) => CallResults = callResults;
    public TrackMultiResult(ErrorInfo error, bool isRetryable = false) : base(error) => IsRetryable = isRetryable;

    public IReadOnlyList<bool> CallResults { get; } = [];

    /// <summary>Another attempt may succeed for all of them.</summary>
    public bool IsRetryable { get; }
}

public sealed class SendKeyResult : Result
{
    public SendKeyResult(string? sendKey) => SendKey = sendKey;
    public SendKeyResult(ErrorInfo error) : base(error) { }

    public string? SendKey { get; }
}

public sealed class DeferredTrackResult : Result
{
    public DeferredTrackResult(string batchKey) => BatchKey = batchKey;
    public DeferredTrackResult(ErrorInfo error) : base(error) { }

    public string? BatchKey { get; }
}

public sealed class AnalyticsFlowResult : Result
{
    public AnalyticsFlowResult(string? analyticsFlow, bool isSandbox)
    {
        AnalyticsFlow = analyticsFlow;
        IsSandbox = isSandbox;
    }

    public AnalyticsFlowResult(ErrorInfo error) : base(error) { }

    public string? AnalyticsFlow { get; }
    public bool IsSandbox { get; }
}
