using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public enum WebError
{
    None = 1,
    UnknownError = -1,

    /// <summary>No usable network, or the host can't be reached.</summary>
    NoInternet = -2,

    /// <summary>The host's name leads nowhere.</summary>
    NoDns = -3,

    Timeout = -4,
    ConnectionLost = -5,

    /// <summary>The server answered with a failure.</summary>
    Status = -6,

    ProgressTimeout = -7,

    /// <summary>The address makes no sense.</summary>
    BadRequest = -8,

    SslError = -9,

    /// <summary>The connection broke off during the transfer.</summary>
    NetworkingError = -10,

    Canceled = -11
}

/// <summary>What went wrong, and what was said until then.</summary>
public sealed class WebErrorInfo<T>(T error, WebRequestBase? request, IWebResponse? response)
{
    public T ErrorType => error;

    /// <summary>Nothing if it never came to one.</summary>
    public WebRequestBase? Request => request;

    public IWebResponse? Response => response;

    public override string ToString() => $"[WebErrorInfo: ErrorType={error}, Request={request}, Response={response}]";
}

public sealed class WebResult : Result<WebErrorInfo<WebError>>
{
    public WebResult(WebRequestBase request, IWebResponse? response) => (Request, Response) = (request, response);

    public WebResult(
        WebRequestBase request, IWebResponse? response, bool isRetryable, WebError error, string? message,
        ErrorInfo? innerError = null, Exception? exception = null)
        : base(new ErrorInfo<WebErrorInfo<WebError>>(new(error, request, response), message, innerError, exception)) =>
        (Request, Response, IsRetryable) = (request, response, isRetryable);

    public WebRequestBase Request { get; }
    public IWebResponse? Response { get; }

    /// <summary>It may go better another time. Nobody here tries on his own.</summary>
    public bool IsRetryable { get; }

    public override string ToString() => PeekSuccessful()
        ? $"Success - Request: {Request}\nResponse: {Response}"
        : $"Error - Error Info: {ErrorInfo}, Retryable: {IsRetryable}, Request: {Request}\nResponse: {Response}";
}

public sealed class WebRequestEventArgs(WebResult? result, WebRequestBase request) : EventArgs
{
    public WebRequestEventArgs(WebRequestBase request, IWebResponse response) : this(new WebResult(request, response), request) { }

    public WebRequestBase Request => request;

    /// <summary>Nothing while the request is on its way.</summary>
    public WebResult? Result => result;

    public IWebResponse? Response => result?.Response;
}

public sealed class InternalWebErrorEventArgs(WebRequestBase request, string error, bool willRetry) : EventArgs
{
    public WebRequestBase Request => request;
    public string Error => error;
    public bool WillRetry => willRetry;
}
