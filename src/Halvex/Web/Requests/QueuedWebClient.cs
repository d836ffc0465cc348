using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <param name="failure">True if the request won't be sent.</param>
public delegate void DelayedWebRequest(bool failure);

/// <summary>Queues the requests of another client: only a few are sent at a time, and only while the computer is online.</summary>
public sealed class QueuedWebClient : WebClientBase
{
    const int MaxRequestQueueSize = 256;

    readonly Queue<(Action Start, Action<string> Fail)> requestQueue = new();
    readonly WebClientBase wrappedClient;
    readonly NetStatusBase netStatus;
    readonly NetSettings settings;
    readonly bool isConfigured;
    int activeRequests;
    bool waitingForInternet, pumpingQueue;

    public QueuedWebClient(WebClientBase wrappedClient, NetStatusBase netStatus, NetSettings settings)
    {
        var checks = new MultiPreconditions();
        checks.NotNull(wrappedClient, nameof(wrappedClient));
        checks.NotNull(netStatus, nameof(netStatus));
        checks.NotNull(settings, nameof(settings));
        isConfigured = checks.IsSuccessful;
        this.wrappedClient = wrappedClient;
        this.netStatus = netStatus;
        this.settings = settings;
        if (netStatus is NetStatus)
            Log<QueuedWebClient>.Info("QueuedWebClient configured with the default NetStatus.  "
                + "Requests will only be sent if some other process sets NetStatus.IsOnline.");
    }

    public override Action<WebRequestBase>? RewriteHook { get => wrappedClient.RewriteHook; set => wrappedClient.RewriteHook = value; }

    /// <summary>Calls the function when a queued request in its place would be sent.</summary>
    public void QueueDelayedRequest(DelayedWebRequest requestFunc)
    {
        var method = requestFunc.Method;
        Log<QueuedWebClient>.Info("Scheduling delayed request: {0}.{1} with {2} in the queue", method.DeclaringType, method.Name, requestQueue.Count);
        if (!Enqueue(() => requestFunc(false), _ => requestFunc(true))) requestFunc(true);
    }

    protected override WebRequestBase? Make(WebMethod method, string url, byte[]? payload) =>
        isConfigured && wrappedClient.CreateRequest(method, url, payload) is { } request ? new QueuedRequest(this, request) : null;

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        Purge("The QueuedWebClient is being disposed.");
    }

    internal bool Enqueue(QueuedRequest request)
    {
        Log<QueuedWebClient>.Info("Scheduling request to: {0} with {1} items in the queue.", request.Url, requestQueue.Count);
        return Enqueue(() => Start(request), request.Fail);
    }

    bool Enqueue(Action start, Action<string> fail)
    {
        if (IsDisposed || requestQueue.Count >= MaxRequestQueueSize) return false;
        requestQueue.Enqueue((start, fail));
        Pump();
        return true;
    }

    void Start(QueuedRequest request)
    {
        activeRequests++;
        request.Start(() =>
        {
            Log<QueuedWebClient>.Trace("Request completed, {0} still queued.", requestQueue.Count);
            activeRequests--;
            Pump();
        });
    }

    // A request that ends at once calls this method again.
    void Pump()
    {
        if (pumpingQueue || IsDisposed) return;
        Log<QueuedWebClient>.Trace("Pumping queued web requests.");
        pumpingQueue = true;
        while (activeRequests < settings.MaxConcurrentRequests && netStatus.IsOnline && requestQueue.TryDequeue(out var item))
            item.Start.Try(Log<QueuedWebClient>.Instance);
        pumpingQueue = false;
        if (requestQueue.Count > 0 && !waitingForInternet && !netStatus.IsOnline) WaitForInternet();
    }

    void WaitForInternet()
    {
        var timeout = settings.WebQueueWaitForInternetTimeoutTimeSpan;
        if (timeout == TimeSpan.Zero)
        {
            Log<QueuedWebClient>.Warn("No Internet connection.  Purging all pending requests.");
            Purge("No Internet connection, failing immediately.");
            return;
        }
        waitingForInternet = true;
        netStatus.RunWhenOnline(online =>
        {
            waitingForInternet = false;
            if (online)
            {
                Pump();
                return;
            }
            Log<QueuedWebClient>.Warn("No Internet connection available after {0} seconds.  Purging all pending requests.", timeout.TotalSeconds);
            Purge($"No Internet connection after {timeout}");
        }, timeout);
    }

    // Callbacks may add new requests, which must not be removed here.
    void Purge(string reason)
    {
        Log<QueuedWebClient>.Info("Purging all request for reason: {0}", reason);
        var items = requestQueue.ToArray();
        requestQueue.Clear();
        foreach (var item in items) new Action(() => item.Fail($"Purging all web requests: {reason}")).Try(Log<QueuedWebClient>.Instance);
    }
}
