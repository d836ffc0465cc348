using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>Supports only GET and POST. Other methods are sent as POST with a header that contains the method.</summary>
public sealed class WWWRequest : EngineWebRequest
{
    const string HttpMethodOverrideHeader = "X-HTTP-Method-Override";

    public WWWRequest(
        Action<WebRequestBase>? rewriteHook, NetSettings settings, IThreadDispatcher? threadDispatcher,
        Func<IEngineWebRequestProxy>? createEngineWebRequestProxy = null)
        : base(rewriteHook, settings, threadDispatcher, createEngineWebRequestProxy) =>
        OnInternalWebError += (_, args) =>
        {
            if (args.Error == TransferErrors.ConnectionLost) EventsUtil.SafeInvoke(OnConnectionLost, this, new(null, this), Log<WWWRequest>.Instance);
        };

    /// <summary>The connection was lost during an attempt.</summary>
    public event EventHandler<WebRequestEventArgs>? OnConnectionLost;

    protected override string Verb => Bytes == null ? "GET" : "POST";
    protected override string TimeoutMessage => $"Request timed out after {TimeoutTimeSpan}";
    protected override string ProgressTimeoutMessage => $"Request made no progress for {ProgressTimeoutTimeSpan} and timed out.";

    protected override void Prepare()
    {
        if (Method == WebMethod.Get && Bytes == null && Headers.Count == 0) return;
        if (Headers.TryAdd(HttpMethodOverrideHeader, Method.Verb) && Method != WebMethod.Get) Bytes ??= "{}"u8.ToArray();
    }
}
