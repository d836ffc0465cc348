using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

public enum WebError
{
    None = 1,
    UnknownError = -1,

    /// <summary>The computer is offline, or the host can't be reached.</summary>
    NoInternet = -2,

    /// <summary>The host's name can't be resolved.</summary>
    NoDns = -3,

    Timeout = -4,
    ConnectionLost = -5,

    /// <summary>The server returned an error status.</summary>
    Status = -6,

    ProgressTimeout = -7,

    /// <summary>The address is invalid.</summary>
    BadRequest = -8,

    SslError = -9,

    /// <summary>The connection was lost during the transfer.</summary>
    NetworkingError = -10,

    Canceled = -11
}

/// <summary>An error, with the request and the response as far as there are any.</summary>
public sealed class WebErrorInfo<T>(T error, WebRequestBase? request, IWebResponse? response)
{
    public T ErrorType => error;

    /// <summary>Null if no request was created.</summary>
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
        : base(new ErrorInfo<WebErrorInfo<WebError>>(new(error, request, response), message, innerError, exception))
    {
        Request = request;
        Response = response;
        IsRetryable = isRetryable;
    }

    public WebRequestBase Request { get; }
    public IWebResponse? Response { get; }

    /// <summary>Another attempt may succeed. There are no automatic attempts.</summary>
    public bool IsRetryable { get; }

    public override string ToString() => PeekSuccessful()
        ? $"Success - Request: {Request}\nResponse: {Response}"
        : $"Error - Error Info: {ErrorInfo}, Retryable: {IsRetryable}, Request: {Request}\nResponse: {Response}";
}

public sealed class WebRequestEventArgs(WebResult? result, WebRequestBase request) : EventArgs
{
    public WebRequestEventArgs(WebRequestBase request, IWebResponse response) : this(new WebResult(request, response), request) { }

    public WebRequestBase Request => request;

    /// <summary>Null until the request has ended.</summary>
    public WebResult? Result => result;

    public IWebResponse? Response => result?.Response;
}

public sealed class InternalWebErrorEventArgs(WebRequestBase request, string error, bool willRetry) : EventArgs
{
    public WebRequestBase Request => request;
    public string Error => error;
    public bool WillRetry => willRetry;
}
