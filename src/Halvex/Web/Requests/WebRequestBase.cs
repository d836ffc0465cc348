using System;
using System.Collections.Generic;
using System.Text;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public enum WebMethod { Get, Post, Put, Delete }

/// <summary>A web request. It is created by a client and can be sent once. Must be used on the main thread.</summary>
public interface IWebRequest : IDisposable
{
    event EventHandler<WebRequestEventArgs>? OnRequestStarted;

    /// <summary>When the task of <see cref="Send"/> has its result, either this event or <see cref="OnSuccess"/> is raised.</summary>
    event EventHandler<WebRequestEventArgs>? OnError;

    /// <inheritdoc cref="OnError"/>
    event EventHandler<WebRequestEventArgs>? OnSuccess;

    string Url { get; set; }
    WebMethod Method { get; set; }
    Dictionary<string, string> Headers { get; }

    /// <summary>The time since the request was sent.</summary>
    float Age { get; }

    /// <inheritdoc cref="Age"/>
    TimeSpan AgeTimeSpan { get; }

    /// <summary>For all attempts together. Zero means no limit.</summary>
    float Timeout { get; set; }

    /// <inheritdoc cref="Timeout"/>
    TimeSpan TimeoutTimeSpan { get; set; }

    /// <summary>The maximum time without progress. Zero means no limit.</summary>
    float ProgressTimeout { get; set; }

    /// <inheritdoc cref="ProgressTimeout"/>
    TimeSpan ProgressTimeoutTimeSpan { get; set; }

    byte[]? Bytes { get; set; }
    string? Text { get; set; }

    /// <summary>If true, the request doesn't end when the transfer has finished.</summary>
    bool HoldCompletion { get; set; }

    float Progress { get; }
    float UploadProgress { get; }

    Task<WebResult> Send();
    bool HasSent();
}

public abstract class WebRequestBase : IWebRequest
{
    static readonly HashSet<string> secrets = new(StringComparer.OrdinalIgnoreCase) { "Authorization", "app-secret" };

    public event EventHandler<WebRequestEventArgs>? OnRequestStarted, OnError, OnSuccess;

    public virtual string Url { get; set; } = "";
    public virtual WebMethod Method { get; set; }
    public virtual Dictionary<string, string> Headers { get; } = [];
    public float Age => AgeTimeSpan.InSeconds;
    public abstract TimeSpan AgeTimeSpan { get; }
    public float Timeout { get => TimeoutTimeSpan.InSeconds; set => TimeoutTimeSpan = value.Seconds; }
    public virtual TimeSpan TimeoutTimeSpan { get; set; }
    public float ProgressTimeout { get => ProgressTimeoutTimeSpan.InSeconds; set => ProgressTimeoutTimeSpan = value.Seconds; }
    public virtual TimeSpan ProgressTimeoutTimeSpan { get; set; }
    public virtual byte[]? Bytes { get; set; }

    public string? Text
    {
        get => Bytes == null ? null : Encoding.UTF8.GetString(Bytes);
        set => Bytes = value == null ? null : Encoding.UTF8.GetBytes(value);
    }

    /// <summary>The body contains personal data, so only its size is logged.</summary>
    public bool HasPrivateBody { get; set; }

    public virtual bool HoldCompletion { get; set; }
    public abstract float Progress { get; }
    public abstract float UploadProgress { get; }

    public abstract Task<WebResult> Send();
    public abstract bool HasSent();

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    /// <summary>For logs, so credentials are left out.</summary>
    public override string ToString()
    {
        var text = new StringBuilder($"{Method.Verb} {Url}");
        if (Bytes != null) text.Append($"  Payload: {(HasPrivateBody ? $"{Bytes.Length} bytes" : Text)}");
        text.Append('\n');
        foreach (var (name, value) in Headers) text.Append($"request.header: {name} = {(IsSecret(name) ? "********" : value)}\n");
        return text.ToString();
    }

    /// <summary>Whether a header with this name contains credentials.</summary>
    internal static bool IsSecret(string header) => secrets.Contains(header);

    protected void RaiseStarted() => Raise(OnRequestStarted, new(null, this));

    protected void End(TaskCompletionSource<WebResult> sending, WebResult result)
    {
        var handlers = result.PeekSuccessful() ? OnSuccess : OnError; // read first, because whoever gets the result may dispose of the request
        if (sending.TrySetResult(result)) Raise(handlers, new(result, this));
    }

    protected virtual void Dispose(bool disposing) => OnRequestStarted = OnError = OnSuccess = null;

    void Raise(EventHandler<WebRequestEventArgs>? handlers, WebRequestEventArgs args) =>
        EventsUtil.SafeInvoke(handlers, this, args, Log<WebRequestBase>.Instance);
}

static class WebMethodExtensions
{
    extension(WebMethod method)
    {
        public string Verb => method.ToString().ToUpperInvariant();
    }
}
