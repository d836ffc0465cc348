using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Wraps a request that waits for its turn.</summary>
sealed class QueuedRequest : WebRequestBase
{
    readonly QueuedWebClient webClient;
    readonly WebRequestBase wrappedRequest;
    readonly TaskCompletionSource<WebResult> sendTaskSrc = new();
    bool sent, disposed;

    public QueuedRequest(QueuedWebClient webClient, WebRequestBase wrappedRequest)
    {
        this.webClient = webClient;
        this.wrappedRequest = wrappedRequest;
        wrappedRequest.OnRequestStarted += (_, _) => RaiseStarted();
    }

    public override string Url { get => wrappedRequest.Url; set => wrappedRequest.Url = value; }
    public override WebMethod Method { get => wrappedRequest.Method; set => wrappedRequest.Method = value; }
    public override Dictionary<string, string> Headers => wrappedRequest.Headers;
    public override TimeSpan AgeTimeSpan => wrappedRequest.AgeTimeSpan;
    public override TimeSpan TimeoutTimeSpan { get => wrappedRequest.TimeoutTimeSpan; set => wrappedRequest.TimeoutTimeSpan = value; }
    public override TimeSpan ProgressTimeoutTimeSpan
    {
        get => wrappedRequest.ProgressTimeoutTimeSpan;
        set => wrappedRequest.ProgressTimeoutTimeSpan = value;
    }
    public override byte[]? Bytes { get => wrappedRequest.Bytes; set => wrappedRequest.Bytes = value; }
    public override bool HoldCompletion { get => wrappedRequest.HoldCompletion; set => wrappedRequest.HoldCompletion = value; }
    public override float Progress => wrappedRequest.Progress;
    public override float UploadProgress => wrappedRequest.UploadProgress;

    public override bool HasSent() => wrappedRequest.HasSent();

    public override Task<WebResult> Send()
    {
        if (disposed) return Task.FromResult(Failure("QueuedRequest is disposed"));
        if (sent) return sendTaskSrc.Task;
        sent = true;
        if (!webClient.Enqueue(this)) sendTaskSrc.TrySetResult(Failure("QueuedRequest is overflown"));
        return sendTaskSrc.Task;
    }

    /// <summary>Called when it is the request's turn.</summary>
    public void Start(Action ended) => SendWrapped().ContinueWith(sending =>
    {
        if (sending.Status == TaskStatus.RanToCompletion) End(sendTaskSrc, Own(sending.Result));
        else sendTaskSrc.MarshalResults(sending);
        Dispose();
        ended();
    });

    /// <summary>Called if the request won't be sent.</summary>
    public void Fail(string reason)
    {
        Log<QueuedRequest>.Info("Marking request to {0} with a failure for reason: {1}", Url, reason);
        sendTaskSrc.TrySetResult(Failure(reason));
        Dispose();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposed) return;
        disposed = true;
        base.Dispose(disposing);
        wrappedRequest.Dispose();
    }

    // The program's rewrite hook may throw.
    Task<WebResult> SendWrapped()
    {
        try { return wrappedRequest.Send(); }
        catch (Exception e) { return Task.FromException<WebResult>(e); }
    }

    WebResult Failure(string message) => new(this, null, isRetryable: true, WebError.UnknownError, message);

    WebResult Own(WebResult result) => result.ErrorInfo is { } error
        ? new(this, result.Response, result.IsRetryable, error.Error.ErrorType, error.Message, error.InnerError, error.Exception)
        : new(this, result.Response);
}
