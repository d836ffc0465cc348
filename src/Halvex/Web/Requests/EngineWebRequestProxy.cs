using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using static Quellin.Halvex.Web.NSURLError;
using static Quellin.Halvex.Web.TransferErrors;

namespace Quellin.Halvex.Web;

/// <summary>A transfer. Tests can replace it.</summary>
public interface IEngineWebRequestProxy : IDisposable
{
    float UploadProgress { get; }
    float DownloadProgress { get; }
    long ResponseCode { get; }
    string? Error { get; }
    bool IsDone { get; }
    byte[]? DownloadedBytes { get; }

    void InitializeEngineWebRequestProxy(string url, string method);
    void SetRequestHeader(string name, string value);
    void SetUpload(byte[] bytes);
    void Send();
    Dictionary<string, string>? GetResponseHeaders();
}

/// <summary>Runs on other threads. Its progress can be read on any thread.</summary>
public sealed class EngineWebRequestProxy : IEngineWebRequestProxy
{
    const int PieceSize = 64 * 1024, MaxBytes = 16 << 20; // of the decompressed response

    // Shared by all requests, because credentials and timeouts are set for each request.
    static readonly HttpClient http = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        Proxy = new LoopbackBypassProxy(),
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        UseCookies = false
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    readonly HttpRequestMessage message = new();
    readonly List<(string Name, string Value)> headers = [];
    readonly CancellationTokenSource disposal = new();
    Dictionary<string, string>? responseHeaders;
    volatile bool isDone;

    public float UploadProgress { get; private set; }
    public float DownloadProgress { get; private set; }
    public long ResponseCode { get; private set; }
    public string? Error { get; private set; }
    public bool IsDone => isDone;
    public byte[]? DownloadedBytes { get; private set; }

    public static IEngineWebRequestProxy CreateProxy() => new EngineWebRequestProxy();

    public void InitializeEngineWebRequestProxy(string url, string method) => (message.RequestUri, message.Method) = (new(url), new(method));
    public void SetRequestHeader(string name, string value) => headers.Add((name, value));
    public void SetUpload(byte[] bytes) => message.Content = new Upload(bytes, share => UploadProgress = share);
    public Dictionary<string, string>? GetResponseHeaders() => responseHeaders;

    public void Send() => Core.MainLoop.Current.Watch(Task.Run(Run));

    /// <summary>Aborts the transfer.</summary>
    public void Dispose() => disposal.Cancel();

    async Task Run()
    {
        try { await Transfer(); }
        catch (Exception e) { Error = Describe(e); }
        finally { message.Dispose(); }
        isDone = true;
    }

    async Task Transfer()
    {
        foreach (var (name, value) in headers) AddHeader(name, value);
        using var response = await http.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, disposal.Token);
        ResponseCode = (int)response.StatusCode;
        UploadProgress = 1;
        responseHeaders = response.Headers.Concat(response.Content.Headers).ToDictionary(each => each.Key, each => string.Join(", ", each.Value));
        if (ResponseCode >= 400) Error = $"{ResponseCode} {response.ReasonPhrase}";
        else DownloadedBytes = await Read(response.Content);
        DownloadProgress = 1;
    }

    void AddHeader(string name, string value)
    {
        // A line break could add further headers.
        if (value.AsSpan().ContainsAny('\r', '\n')) throw new FormatException($"The header {name} has a line break in it.");
        if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);
    }

    async Task<byte[]> Read(HttpContent content)
    {
        using var stream = await content.ReadAsStreamAsync(disposal.Token);
        using var bytes = new MemoryStream();
        byte[] piece = new byte[PieceSize];
        while (await stream.ReadAsync(piece, disposal.Token) is > 0 and var count)
        {
            if (bytes.Length + count > MaxBytes) throw new HttpRequestException("The reply is too long.");
            bytes.Write(piece, 0, count);
            // Without a known length the progress must still change, otherwise the transfer would count as stalled.
            DownloadProgress = (float)bytes.Length / (content.Headers.ContentLength ?? bytes.Length + PieceSize);
        }
        return bytes.ToArray();
    }

    static string Describe(Exception e) => e switch
    {
        HttpRequestException { HttpRequestError: HttpRequestError.NameResolutionError } => Format(NSURLErrorCannotFindHost, e.Message),
        HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError } => Format(NSURLErrorCannotConnectToHost, e.Message),
        HttpRequestException { HttpRequestError: HttpRequestError.SecureConnectionError } => Format(NSURLErrorSecureConnectionFailed, e.Message),
        HttpRequestException { InnerException: IOException } or IOException => ConnectionLost,
        NotSupportedException => Format(NSURLErrorUnsupportedURL, e.Message),
        _ => e.Message
    };

    /// <summary>Reports the progress of an upload.</summary>
    sealed class Upload(byte[] bytes, Action<float> progress) : HttpContent
    {
        protected override async Task SerializeToStreamAsync(Stream stream, TransportContext? context)
        {
            for (int sent = 0; sent < bytes.Length; sent += PieceSize)
            {
                await stream.WriteAsync(bytes.AsMemory(sent, Math.Min(PieceSize, bytes.Length - sent)));
                progress((float)sent / bytes.Length);
            }
        }

        protected override bool TryComputeLength(out long length)
        {
            length = bytes.Length;
            return true;
        }
    }
}
