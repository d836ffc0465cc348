using System;
using System.Net;
using System.Net.Sockets;
using Quellin.Halvex.Core;
using static Quellin.Halvex.Web.WebError;

namespace Quellin.Halvex.Web;

/// <summary>Determines the status by connecting to a host regularly, and by the results of requests.</summary>
public sealed class NetStatus : NetStatusCommon
{
    readonly WebClientBase? webClient;

    public NetStatus(WebClientBase webClient, IThreadDispatcher threadDispatcher, NetSettings settings) : base(settings, threadDispatcher)
    {
        if (!Preconditions.NotNull(webClient, "webClient") || !Preconditions.NotNull(threadDispatcher, "threadDispatcher")) return;
        this.webClient = webClient;
        webClient.OnRequestStarted += HandleStarted;
        webClient.OnSuccess += HandleSuccess;
        webClient.OnError += HandleError;
    }

    /// <summary>For testing the game without a network.</summary>
    public bool ForceFailPeriodicCheck { get; set; }

    public override Task ActiveCheck()
    {
        Log<NetStatus>.Trace("Started active check");
        var check = new TaskCompletionSource<bool>();
        Run();
        return check.Task;

        async void Run()
        {
            try
            {
                bool isReached = await Reach();
                ThreadDispatcher!.Invoke(() =>
                {
                    if (!IsDisposed) IsOnline = isReached && !ForceFailPeriodicCheck;
                    check.SetResult(!IsDisposed && IsOnline);
                    Log<NetStatus>.Debug("Active check finished, IsOnline: {0}", check.Task.Result);
                });
            }
            catch (Exception e) { check.SetException(e); }
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (webClient != null)
        {
            webClient.OnRequestStarted -= HandleStarted;
            webClient.OnSuccess -= HandleSuccess;
            webClient.OnError -= HandleError;
        }
        base.Dispose(disposing);
    }

    async System.Threading.Tasks.Task<bool> Reach()
    {
        try
        {
            using var limit = new System.Threading.CancellationTokenSource(Settings.ActiveCheckTimeoutTimeSpan);
            if (await Dns.GetHostAddressesAsync(Settings.ActiveCheckUrl, AddressFamily.InterNetwork, limit.Token) is []) return false;
            limit.CancelAfter(Settings.ActiveCheckTimeoutTimeSpan);
            using var client = new TcpClient();
            await client.ConnectAsync(Settings.ActiveCheckUrl, Settings.ActiveCheckPort, limit.Token);
            await System.Threading.Tasks.Task.Delay(Settings.ActiveCheckArtificialLatency, limit.Token);
            return true;
        }
        catch (Exception e) when (e is SocketException or OperationCanceledException) { return false; }
    }

    void HandleStarted(object? sender, WebRequestEventArgs args) => NotifyRequestStarted(args.Request.TimeoutTimeSpan);
    void HandleSuccess(object? sender, WebRequestEventArgs args) => NotifyRequestSuccess(args);

    // If a server has rejected a request, the computer is online.
    void HandleError(object? sender, WebRequestEventArgs args)
    {
        if (args.Result?.ErrorInfo?.Error.ErrorType is NoInternet or NoDns or Timeout or ProgressTimeout or SslError) NotifyRequestError();
        else NotifyRequestSuccess(args);
    }
}
