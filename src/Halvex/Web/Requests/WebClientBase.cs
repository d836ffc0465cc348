using System;
using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Creates requests and reports their events. The result is null if a request is refused.</summary>
public interface IWebClient : IDisposable
{
    event EventHandler<WebRequestEventArgs>? OnRequestStarted;
    event EventHandler<WebRequestEventArgs>? OnError;
    event EventHandler<WebRequestEventArgs>? OnSuccess;

    /// <summary>Can change a request just before it is sent.</summary>
    Action<WebRequestBase>? RewriteHook { get; set; }

    /// <summary>The default value for new requests.</summary>
    bool HoldCompletion { get; set; }

    /// <summary>Creates a POST request with a form.</summary>
    WebRequestBase? CreateRequest(string url, IReadOnlyDictionary<string, string>? parameters);

    WebRequestBase? CreateRequest(WebMethod method, string url, byte[]? payload);
}

public abstract class WebClientBase : IWebClient
{
    public event EventHandler<WebRequestEventArgs>? OnRequestStarted, OnError, OnSuccess;

    public virtual Action<WebRequestBase>? RewriteHook { get; set; }
    public virtual bool HoldCompletion { get; set; }

    protected bool IsDisposed { get; private set; }

    public virtual WebRequestBase? CreateRequest(string url, IReadOnlyDictionary<string, string>? parameters)
    {
        var request = CreateRequest(WebMethod.Post, url, null);
        if (request == null || parameters == null) return request;
        string form = string.Join('&', parameters.Select(field => $"{WebUtility.UrlEncode(field.Key)}={WebUtility.UrlEncode(field.Value)}"));
        request.Bytes = Encoding.ASCII.GetBytes(form);
        request.Headers["Content-Type"] = "application/x-www-form-urlencoded";
        return request;
    }

    public virtual WebRequestBase? CreateRequest(WebMethod method, string url, byte[]? payload)
    {
        Log<WebClientBase>.Trace("Creating request for url: {0}, method: {1}, payload size: {2}", url, method, payload?.Length ?? 0);
        if (!Preconditions.False(IsDisposed, "disposed") || !Preconditions.NotNull(url, "url")) return null;
        if (Make(method, url, payload) is not { } request) return null;
        request.HoldCompletion = HoldCompletion;
        request.OnError += (_, args) => Tell(OnError, args);
        request.OnSuccess += (_, args) => Tell(OnSuccess, args);
        request.OnRequestStarted += (_, args) => Tell(OnRequestStarted, args);
        return request;
    }

    /// <summary>Existing requests aren't affected.</summary>
    public void Dispose()
    {
        if (!IsDisposed) Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected abstract WebRequestBase? Make(WebMethod method, string url, byte[]? payload);

    protected virtual void Dispose(bool disposing)
    {
        IsDisposed = true;
        OnRequestStarted = OnError = OnSuccess = null;
    }

    void Tell(EventHandler<WebRequestEventArgs>? handlers, WebRequestEventArgs args) =>
        EventsUtil.SafeInvoke(handlers, this, args, Log<WebClientBase>.Instance);
}

public sealed class EngineWebClient(NetSettings settings, IThreadDispatcher? threadDispatcher) : WebClientBase
{
    /// <summary>Creates the transfers. If it is null, they are real.</summary>
    public Func<IEngineWebRequestProxy>? CreateEngineWebRequestProxy { get; set; }

    protected override WebRequestBase Make(WebMethod method, string url, byte[]? payload)
    {
        EngineWebRequest request = settings.RequestImplementation switch
        {
            NetSettings.Implementation.WWW => new WWWRequest(RewriteHook, settings, threadDispatcher, CreateEngineWebRequestProxy),
            NetSettings.Implementation.EngineWebRequest => new EngineWebRequest(RewriteHook, settings, threadDispatcher, CreateEngineWebRequestProxy)
        };
        request.Method = method;
        request.Url = url;
        request.Bytes = payload;
        return request;
    }
}
