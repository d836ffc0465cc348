using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Errors between the program and a service.</summary>
public enum TransportError
{
    None = 1,

    /// <summary>The request was cancelled.</summary>
    Unknown = -1,

    /// <summary>The request failed, or the service returned an error.</summary>
    InternalError = -2,

    CouldNotSerializeRequest = -3,

    /// <summary>The response isn't a JSON object.</summary>
    CouldNotDeserializeResponse = -4,

    Timeout = -5,
    PreconditionFailed = -6
}

/// <summary>The result of a call to a Halvex service.</summary>
public sealed class ServiceClientResult<T> : Result<WebErrorInfo<TransportError>>
{
    public ServiceClientResult(T value, WebRequestBase request, IWebResponse? response)
    {
        ResponseValue = value;
        Request = request;
        Response = response;
    }

    public ServiceClientResult(
        TransportError error, WebRequestBase? request, IWebResponse? response, string? errorMessage = null, ErrorInfo? innerError = null,
        bool isRetryable = false)
        : this(new(new(error, request, response), errorMessage, innerError), request, response, isRetryable) { }

    public ServiceClientResult(
        ErrorInfo<WebErrorInfo<TransportError>> error, WebRequestBase? request, IWebResponse? response, bool isRetryable) : base(error)
    {
        Request = request;
        Response = response;
        IsRetryable = isRetryable;
    }

    public T? ResponseValue { get; }
    public WebRequestBase? Request { get; }

    /// <summary>Null if there was no response.</summary>
    public IWebResponse? Response { get; }

    /// <summary>Another attempt may succeed.</summary>
    public bool IsRetryable { get; }

    public override string ToString() => PeekSuccessful()
        ? $"Success: ResponseValue={ResponseValue}, Request={Request}, Response={Response}, IsRetryable={IsRetryable}"
        : $"{base.ToString()}, Request={Request}, Response={Response}, IsRetryable={IsRetryable}";
}
