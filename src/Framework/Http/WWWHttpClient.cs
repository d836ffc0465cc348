/*
 * Runs each HTTP request as a background task and posts its outcome to the stage. Send starts Run,
 * which awaits Fetch; Fetch sends the message, and Read gathers the bytes of the reply. What they
 * throw, a bad status included, ends in Run, where Describe turns it into an HttpError. Once
 * Dispose has set hasEnded, faults are dropped without a callback.
 */
using System.Net;
using Quellin.Engine;

namespace Quellin.Framework;

public sealed class WWWHttpClient(Stage stage, PendingWork pendingWork, IKeltraLogger logger) : IHttpClient, IDisposable
{
    const int PieceSize = 64 * 1024, MaxBytes = 16 << 20; // of the decompressed response

    /// <summary>
    /// HttpClient's own timeout is off because Fetch sets a limit for each request; the default of
    /// 100 seconds would cut off longer ones.
    /// </summary>
    readonly HttpClient http = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        Proxy = new Halvex.Web.LoopbackBypassProxy(),
    })
    { Timeout = Timeout.InfiniteTimeSpan };
    volatile bool hasEnded;
    TimeSpan timeout = TimeSpan.FromSeconds(15);

    public void SetTimeout(float timeout) => this.timeout = TimeSpan.FromMilliseconds(timeout);

    public void Send(
        HttpRequest request, Action<HttpResponse>? responseCallback = null, Action<HttpError>? errorCallback = null, Action<float>? progressCallback = null)
    {
        if (request.LogsReply || request.LogsLength) logger.I($"Send: [{request.RequestId}] {request.Url}");
        // ThrottlingHttpClient.Dispose waits for this task. It ends when the callback has been
        // posted, not when it has run.
        request.Sending = pendingWork.Add(Task.Run(Run));

        async Task Run()
        {
            try
            {
                var response = await Fetch(request, progressCallback == null ? null : share => stage.Post(() => progressCallback(share)));
                stage.Post(() => responseCallback?.Invoke(response));
            }
            catch (Exception) when (hasEnded) { } // The game was closed, so the result isn't needed.
            catch (Exception fault)
            {
                var error = Describe(request, fault);
                stage.Post(() => errorCallback?.Invoke(error));
            }
        }
    }

    public void Dispose()
    {
        // Set first, because disposing the client makes running requests fail, and Run must
        // already see why.
        hasEnded = true;
        http.Dispose();
    }

    async Task<HttpResponse> Fetch(HttpRequest request, Action<float>? progress)
    {
        // One limit covers the headers and the whole body. The request's own TimeLimit wins over
        // the general timeout.
        using var limit = new CancellationTokenSource(request.TimeLimit ?? timeout, stage.Clock);
        using var message = request.ToMessage();
        if (progress != null && message.Content is { } body) message.Content = new UploadContent(body, progress);
        // Returns once the headers are in. Otherwise HttpClient would buffer the whole body first,
        // and Read could neither report progress nor stop at MaxBytes.
        using var reply = await http.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, limit.Token);
        if (!reply.IsSuccessStatusCode) throw new HttpRequestException($"{(int)reply.StatusCode} {reply.ReasonPhrase}", null, reply.StatusCode);
        byte[] bytes = await Read(reply.Content, progress, limit.Token);
        var headers = reply.Headers.Concat(reply.Content.Headers)
            .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase);
        var response = new HttpResponse(request.Url, request.RequestId, bytes, headers);
        if (request.LogsReply) logger.I($"Receive: [{request.RequestId}] {response.Text}");
        else if (request.LogsLength) logger.I($"Receive: [{request.RequestId}] {bytes.Length} bytes received.");
        return response;
    }

    static async Task<byte[]> Read(HttpContent content, Action<float>? progress, CancellationToken limit)
    {
        using var stream = await content.ReadAsStreamAsync(limit);
        using var bytes = new MemoryStream();
        byte[] piece = new byte[PieceSize];
        while (await stream.ReadAsync(piece, limit) is > 0 and var count)
        {
            if (bytes.Length + count > MaxBytes) throw new HttpRequestException("The reply is too long.");
            bytes.Write(piece, 0, count);
            // Decompression removes Content-Length, so such replies, like chunked ones, report no
            // progress.
            if (content.Headers.ContentLength is { } all) progress?.Invoke((float)bytes.Length / all);
        }
        return bytes.ToArray();
    }

    HttpError Describe(HttpRequest request, Exception fault)
    {
        string text = fault is OperationCanceledException ? "Request timeout." : fault.Message;
        if (request.LogsReply || request.LogsLength) logger.E($"Receive: [{request.RequestId}] {text}");
        // A 404 gives Code 404; a timeout, a failed connection or a reply that is too long has no
        // status and gives 0.
        return new(request.RequestId, text, (int?)(fault as HttpRequestException)?.StatusCode ?? 0);
    }
}
