using System;
using System.Collections.Generic;
using System.Text;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

public sealed class ServiceClient(WebClientBase webClient, ServicesSettings settings) : ServiceClientBase
{
    TaskCompletionSource<bool> ready = new();
    ServiceSession? session;
    Dictionary<string, string>? additionalHeaders;
    string? appSecret;
    int currentRequestId;
    bool isInternalAuth, disposed;

    public override event EventHandler? SessionIsSet;
    public override event EventHandler? Ready;

    public override ServicesSettings? Settings => IsAlive() ? settings : null;
    public override ServiceSession? Session => IsAlive() ? session : null;
    public override bool HasUserAuth => IsAlive() && session is { HasToken: true } && !isInternalAuth;
    public override bool HasInternalAuth => IsAlive() && isInternalAuth;

    public override Task<bool>? WaitForReady() => IsAlive() ? ready.Task : null;

    public override void SetSession(ServiceSession session)
    {
        if (!IsAlive()) return;
        this.session = session;
        SessionIsSet?.Invoke(this, EventArgs.Empty);
        BroadcastIfReady();
        session.TokenSet += (_, _) => BroadcastIfReady();
    }

    public override void SetInternalAuth(string? appSecret = null)
    {
        if (!IsAlive()) return;
        isInternalAuth = true;
        this.appSecret = appSecret;
    }

    public override void SetAdditionnalHeaders(Dictionary<string, string> headers)
    {
        if (IsAlive()) additionalHeaders = headers;
    }

    public override void Dispose() => disposed = true;

    internal override Task<ServiceClientResult<string>> DoRequest(
        string? uri, WebMethod method, string? json, ServiceSession? overrideSession, ServicesSettings? settings)
    {
        Dictionary<string, string> headers = new() { ["app-id"] = settings?.HalvexAppId ?? "" };
        if (isInternalAuth) headers["auth-type"] = "app";
        if (isInternalAuth && appSecret != null) headers["app-secret"] = appSecret;
        foreach (var (name, value) in additionalHeaders ?? []) headers[name] = value;
        additionalHeaders = null;
        if (!isInternalAuth && (overrideSession ?? session)?.Token is { } token) headers["Authorization"] = $"token {token}";
        return DoSimpleRequest(uri, method, json, headers, settings);
    }

    internal override Task<ServiceClientResult<string>> DoSimpleRequest(
        string? uri, WebMethod method, string? json, Dictionary<string, string> headers, ServicesSettings? settings)
    {
        var checks = new MultiPreconditions();
        checks.False(disposed, "disposed");
        checks.NotNull(uri, "uri");
        if (!checks.IsSuccessful) return Refuse("Service Client is disposed or uri is null");
        string path = uri!.StartsWith('/') ? uri[1..] : uri;
        byte[]? body = json is null ? null : Encoding.UTF8.GetBytes(json);
        if (webClient.CreateRequest(method, settings!.HalvexServiceUrl + path, body) is not { } request) return Refuse("Web request error.");
        request.HasPrivateBody = path.StartsWith("track/", StringComparison.Ordinal) || path.StartsWith("log/", StringComparison.Ordinal);
        if (json != null) request.Headers["Content-Type"] = "application/json";
        foreach (var (name, value) in headers) request.Headers[name] = value;
        return Send(request, path, settings);
    }

    static Task<ServiceClientResult<string>> Refuse(string why) =>
        Task.FromResult(new ServiceClientResult<string>(TransportError.PreconditionFailed, null, null, why));

    Task<ServiceClientResult<string>> Send(WebRequestBase request, string path, ServicesSettings settings)
    {
        int id = currentRequestId++;
        Log<ServiceClient>.Info("Request #{2} - Service Call to {0}: {1}", path, request, id);
        Log<ServiceClient>.Info("{0}", new CurlCall(request));
        var end = new TaskCompletionSource<ServiceClientResult<string>>();
        request.Send().CallbackWithTimeout((call, timedOut) =>
        {
            if (call.IsFaulted) Log<ServiceClient>.Info(call.Exception, "Response #{1} - Service Call to {0} resulted in an exception.", path, id);
            if (call.IsFaulted) end.SetException(call.Exception!);
            else end.SetResult(timedOut ? TimeOut(request, path, id) : Read(call, request, path, id));
        }, settings.ServiceTimeoutTimeSpan, settings.ThreadDispatcher);
        return end.Task;
    }

    static ServiceClientResult<string> TimeOut(WebRequestBase request, string path, int id)
    {
        Log<ServiceClient>.Info("Response #{1} - Service Call to {0} timed out.", path, id);
        request.Dispose(); // the call may be repeated, and must not arrive twice
        return new(TransportError.Timeout, request, null, isRetryable: true);
    }

    static ServiceClientResult<string> Read(Task<WebResult> call, WebRequestBase request, string path, int id)
    {
        if (call.IsCanceled || call.Result is { IsSuccessful: false, ErrorInfo.Error.ErrorType: WebError.Canceled })
        {
            Log<ServiceClient>.Info("Response #{1} - Service Call to {0} was canceled.", path, id);
            return new(TransportError.Unknown, request, null, "Web request canceled.");
        }
        var result = call.Result;
        Log<ServiceClient>.Info("Response #{2} - Service Call to {0} completed: {1}", path, result.Response, id);
        Log<ServiceClient>.Trace(result.IsSuccessful ? "Response succeeded!" : "Response failed!");
        return result.IsSuccessful
            ? new(result.Response?.Text ?? "", request, result.Response)
            : new(TransportError.InternalError, request, result.Response, "Web request error.", result.ErrorInfo, result.IsRetryable);
    }

    void BroadcastIfReady()
    {
        if (disposed) return;
        if (!HasUserAuth)
        {
            if (ready.Task.IsCompleted) ready = new();
            return;
        }
        ready.TrySetResult(true);
        Ready?.Invoke(this, EventArgs.Empty);
    }

    bool IsAlive() => Preconditions.False(disposed, "disposed");
}
