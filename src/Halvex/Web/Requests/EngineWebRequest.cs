using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>A request that is repeated after network errors, within the limits of the settings.</summary>
public class EngineWebRequest : WebRequestBase
{
    const string FlagOfApi = "$http-200";

    readonly TimeProvider clock = MainLoop.Current.Clock;
    readonly TaskCompletionSource<WebResult> end = new();
    readonly NetSettings settings;
    readonly Action<WebRequestBase>? rewriteHook;
    readonly IThreadDispatcher? threadDispatcher;
    readonly Func<IEngineWebRequestProxy> createEngineWebRequestProxy;
    long sentTime;
    bool sent, disposed, holdCompletion;

    public EngineWebRequest(
        Action<WebRequestBase>? rewriteHook, NetSettings settings, IThreadDispatcher? threadDispatcher,
        Func<IEngineWebRequestProxy>? createEngineWebRequestProxy = null)
    {
        this.rewriteHook = rewriteHook;
        this.settings = settings;
        this.threadDispatcher = threadDispatcher;
        this.createEngineWebRequestProxy = createEngineWebRequestProxy ?? EngineWebRequestProxy.CreateProxy;
        TimeoutTimeSpan = settings.DefaultTimeoutTimeSpan;
        ProgressTimeoutTimeSpan = settings.DefaultProgressTimeoutTimeSpan;
    }

    /// <summary>An attempt has failed because of the network.</summary>
    public event EventHandler<InternalWebErrorEventArgs>? OnInternalWebError;

    /// <summary>The current or last attempt.</summary>
    public EngineWebRequestWrapper? WebRequest { get; private set; }

    public override TimeSpan AgeTimeSpan => clock.GetElapsedTime(sentTime);
    public override float Progress => IsAlive() ? WebRequest?.DownloadProgress ?? 0 : 0;
    public override float UploadProgress => IsAlive() ? WebRequest?.UploadProgress ?? 0 : 0;

    public override bool HoldCompletion
    {
        get => holdCompletion;
        set
        {
            if (!IsAlive()) return;
            holdCompletion = value;
            WebRequest?.HoldCompletion = value;
        }
    }

    /// <summary>The HTTP method that is actually sent.</summary>
    protected virtual string Verb => Method.Verb;

    protected virtual string TimeoutMessage => $"Request timed out after {Timeout} seconds.";
    protected virtual string ProgressTimeoutMessage => $"Request made no progress for {ProgressTimeout} seconds and timed out.";

    bool IsForApi => Uri.TryCreate(Url, UriKind.Absolute, out var uri) && uri.Host.Equals(settings.ApiHost, StringComparison.OrdinalIgnoreCase);

    public override bool HasSent() => IsAlive() && sent;

    public override Task<WebResult> Send()
    {
        var checks = new MultiPreconditions();
        checks.False(disposed, "disposed");
        checks.False(sent, "sent");
        checks.NotNullOrEmpty(Url, "No URL specified for web request.");
        if (!checks.IsSuccessful) return Task.FromResult(Fail(WebError.UnknownError, checks.ErrorMessage));
        Log<EngineWebRequest>.Trace("Sending HTTP request.");
        sent = true;
        rewriteHook?.Invoke(this);
        Prepare();
        if (IsForApi && !Url.Contains(FlagOfApi, StringComparison.Ordinal)) Url += $"{(Url.Contains('?') ? '&' : '?')}{FlagOfApi}=true";
        sentTime = clock.GetTimestamp();
        try { _ = new Uri(Url); }
        catch (UriFormatException e) { return Task.FromResult(Fail(WebError.UnknownError, $"The URL given was not valid: {Url}.  Exception: {e}")); }
        RaiseStarted();
        Attempt(settings.MaxInternalErrorRetries);
        return end.Task;
    }

    /// <summary>Called before the request is sent, for last changes.</summary>
    protected virtual void Prepare() { }

    protected override void Dispose(bool disposing)
    {
        if (disposed) return;
        disposed = true;
        OnInternalWebError = null;
        base.Dispose(disposing);
        WebRequest?.Dispose();
        WebRequest = null;
    }

    bool IsAlive() => Preconditions.False(disposed, "disposed");

    void Attempt(int retriesLeft)
    {
        var timeLeft = TimeoutTimeSpan == TimeSpan.Zero ? TimeSpan.Zero : TimeoutTimeSpan - AgeTimeSpan;
        if (TimeoutTimeSpan != TimeSpan.Zero && timeLeft <= TimeSpan.Zero)
        {
            Log<EngineWebRequest>.Info("Request timed out before it could be sent: {0}", Url);
            end.SetResult(Fail(WebError.Timeout, TimeoutMessage));
            return;
        }
        var attempt = WebRequest = new(MakeTransfer()) { HoldCompletion = HoldCompletion, ProgressTimeout = ProgressTimeoutTimeSpan };
        attempt.Run().CallbackWithTimeout((run, timedOut) => Complete(attempt, run, timedOut, retriesLeft), timeLeft, threadDispatcher);
    }

    IEngineWebRequestProxy MakeTransfer()
    {
        var transfer = createEngineWebRequestProxy();
        transfer.InitializeEngineWebRequestProxy(Url, Verb);
        if (Bytes is { Length: > 0 }) transfer.SetUpload(Bytes);
        foreach (var (name, value) in Headers) transfer.SetRequestHeader(name, value);
        return transfer;
    }

    void Complete(EngineWebRequestWrapper attempt, Task<bool> run, bool timedOut, int retriesLeft)
    {
        WebResult result;
        try
        {
            if (!timedOut && run.Status == TaskStatus.RanToCompletion && run.Result && TransferErrors.IsRetryable(attempt.Error))
            {
                if (TryAgain(attempt, retriesLeft)) return;
                result = Fail(TransferErrors.GetWebError(attempt.Error), $"Gave up retrying after low-level network error: {attempt.Error}");
            }
            else result = Judge(attempt, run, timedOut);
        }
        catch (Exception e)
        {
            end.SetException(e);
            return;
        }
        End(end, result);
    }

    bool TryAgain(EngineWebRequestWrapper attempt, int retriesLeft)
    {
        Log<EngineWebRequest>.Info("Detected low-level network error, retries left: {0}", retriesLeft);
        EventsUtil.SafeInvoke(OnInternalWebError, this, new(this, attempt.Error!, retriesLeft > 0), Log<EngineWebRequest>.Instance);
        if (retriesLeft > 0 && !disposed)
        {
            attempt.Dispose();
            Attempt(retriesLeft - 1);
            return true;
        }
        Log<EngineWebRequest>.Warn("Not retrying after low-level network error.");
        return false;
    }

    WebResult Judge(EngineWebRequestWrapper attempt, Task<bool> run, bool timedOut)
    {
        if (timedOut)
        {
            Log<EngineWebRequest>.Info("Request timed out for: {0}", Url);
            attempt.Dispose(); // its result isn't needed any more
            return Fail(WebError.Timeout, TimeoutMessage);
        }
        if (run.IsFaulted) throw run.FirstException;
        if (run.IsCanceled)
        {
            Log<EngineWebRequest>.Info("Request canceled for: {0}", Url);
            return Fail(WebError.Canceled, "Request canceled.");
        }
        if (!run.Result)
        {
            Log<EngineWebRequest>.Info("Request made no progress for {0} timeded out: {1}", ProgressTimeoutTimeSpan, Url);
            attempt.Dispose();
            return Fail(WebError.ProgressTimeout, ProgressTimeoutMessage);
        }
        var result = Read(attempt);
        Log<EngineWebRequest>.Trace("Request to {0} finished, result: {1}", Url, result);
        return result;
    }

    WebResult Read(EngineWebRequestWrapper attempt)
    {
        var response = string.IsNullOrEmpty(attempt.Error) && IsForApi
            ? Unwrap(attempt.DownloadedText)
            : new BasicWebResponse(attempt.ResponseCode, attempt.DownloadedText, attempt.DownloadedBytes, attempt.ResponseHeaders ?? []);
        var error = TransferErrors.GetWebError(attempt.Error);
        if ((response.Status >= 400 || error == WebError.UnknownError) && response.Status is not (0 or 200)) error = WebError.Status;
        if (error == WebError.None) return new(this, response);
        bool isRetryable = response.Status is 502 or 503 or 504
            || error is WebError.NoInternet or WebError.NoDns or WebError.Timeout or WebError.ProgressTimeout or WebError.NetworkingError;
        return new(this, response, isRetryable, error, attempt.Error ?? "");
    }

    WebResult Fail(WebError error, string message) => new(this, null, isRetryable: true, error, message);

    /// <summary>The Halvex servers wrap the actual response in JSON. If it has no status, it counts as an error.</summary>
    static BasicWebResponse Unwrap(string? text)
    {
        const int broken = 500;
        if (Parse(text) is not { } envelope) return new(broken, null, null, []);
        int status = envelope.GetInt("statusCode");
        object? data = envelope.GetObject("data");
        var headers = envelope.GetDictionaryOrDefault("headers").ToDictionary(header => header.Key, header => StringUtil.ToStringInvariant(header.Value));
        return new(status > 0 ? status : broken, data as string ?? Json.Serialize(data), null, headers);
    }

    static Dictionary<string, object?>? Parse(string? text)
    {
        if (Json.DeserializeObject(text) is { } envelope) return envelope;
        if (text?.TrimStart() is null or "" or ['<', ..])
            Log<EngineWebRequest>.Info("Internet connection or provider problem. Will set HTTP status code to 500.\n{0}", text);
        else Log<EngineWebRequest>.Error("Could not deserialize Halvex service to JSON. Will set HTTP status code to 500.\n{0}", text);
        return null;
    }
}
