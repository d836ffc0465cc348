/*
 * Drives a QueuedWebClient without a network, to check how it holds back, sends and fails
 * requests. Each test queues requests through Send, switches status.IsOnline where it needs a
 * connection, and moves the time with frames.Pass, which is also when finished transfers are
 * noticed. The list transfers shows what was really sent and heard shows which events and
 * callbacks ran, so the order of entries in both matters.
 */
using Quellin.Halvex.Core.Tests;

namespace Quellin.Halvex.Web.Tests;

using Quellin.Halvex.Core;

public sealed class QueuedWebClientTests : IDisposable
{
    readonly Frames frames = new();
    /// <summary>
    /// Zero keeps the requests' own timeout out of play: a sent request is still open after
    /// frames.Pass(60).
    /// </summary>
    readonly NetSettings settings = new() { DefaultTimeout = 0 };
    readonly List<Transfer> transfers = [];
    readonly List<string> heard = [];
    readonly ReachabilityNetStatus status;
    readonly QueuedWebClient client;

    public QueuedWebClientTests()
    {
        var main = new EngineThreadDispatcher();
        status = new(() => NetworkReachability.NotReachable, settings, main);
        client = new(new EngineWebClient(settings, main) { CreateEngineWebRequestProxy = () => new Transfer(transfers) }, status, settings);
        client.OnSuccess += (_, args) => heard.Add($"success {args.Response!.Status}");
        client.OnError += (_, _) => heard.Add("error");
    }

    public void Dispose() => frames.Dispose();

    [Fact]
    public void At_most_ten_requests_run_at_once()
    {
        status.IsOnline = true;
        var sending = Send(12);
        Assert.Equal(10, transfers.Count);
        // Ten of the twelve have started and two wait. The finished transfer gives up its place
        // only when a frame runs, and the eleventh request then takes it.
        transfers[0].IsDone = true;
        frames.Pass(0);
        Assert.Equal(11, transfers.Count);
        Assert.True(sending[0].Result.IsSuccessful);
        Assert.Equal(["success 200"], heard);
    }

    [Fact]
    public void Offline_requests_fail_after_five_seconds()
    {
        var sending = Send(257);
        client.QueueDelayedRequest(failure => heard.Add($"no place: {failure}"));
        // The queue holds 256 requests, so the one at index 256 is refused before any time has
        // passed.
        Assert.Equal("QueuedRequest is overflown", sending[256].Result.ErrorInfo!.Message);
        frames.Pass(4.9);
        Assert.False(sending[0].IsCompleted);
        // 4.9 and 0.2 seconds make 5.1, just past the limit of five.
        frames.Pass(0.2);
        Assert.All(sending[..256], each => Assert.StartsWith("Purging all web requests: No Internet connection after ", each.Result.ErrorInfo!.Message));
        Assert.Empty(transfers);
        // OnError would add "error" here, so neither the overflow nor the purge raises it.
        Assert.Equal(["no place: True"], heard);
    }

    [Fact]
    public void Waiting_requests_are_sent_in_order_when_the_network_returns()
    {
        var sending = Send(1);
        client.QueueDelayedRequest(failure => heard.Add($"after {transfers.Count}, {failure}"));
        status.IsOnline = true;
        // The callback saw one transfer, so the request queued before it had already been sent.
        Assert.Equal(["after 1, False"], heard);
        frames.Pass(60);
        // Disposing the client does not end a request that is already sent; its transfer can still
        // complete it.
        client.Dispose();
        Assert.False(sending[0].IsCompleted);
        transfers[0].IsDone = true;
        frames.Pass(0);
        Assert.True(sending[0].Result.IsSuccessful);
    }

    [Fact]
    public void A_hook_that_throws_fails_its_own_requests_only()
    {
        status.IsOnline = true;
        client.RewriteHook = _ => throw new FormatException();
        // Ten is the number that may run at once. If a failing hook kept its place, the request
        // sent below would wait and transfers would stay empty.
        Assert.All(Send(10), each => Assert.IsType<FormatException>(each.Exception!.InnerException));
        client.RewriteHook = null;
        Send(1);
        Assert.Single(transfers);
    }

    Task<WebResult>[] Send(int count) => [.. Enumerable.Range(0, count).Select(i => client.CreateRequest(WebMethod.Get, $"http://server/{i}", null)!.Send())];

    /// <summary>A transfer that ends when the test says so.</summary>
    sealed class Transfer(List<Transfer> sent) : IEngineWebRequestProxy
    {
        public float UploadProgress => 0;
        public float DownloadProgress => 0;
        public long ResponseCode => 200;
        public string? Error => null;
        public bool IsDone { get; set; }
        public byte[]? DownloadedBytes => [];

        public void InitializeEngineWebRequestProxy(string url, string method) { }
        public void SetRequestHeader(string name, string value) { }
        public void SetUpload(byte[] bytes) { }
        public void Send() => sent.Add(this);
        public Dictionary<string, string>? GetResponseHeaders() => [];
        public void Dispose() { }
    }
}
