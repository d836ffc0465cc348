using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>What went wrong between this program and a service.</summary>
public enum TransportError
{
    None = 1,

    /// <summary>The request was canceled.</summary>
    Unknown = -1,

    /// <summary>The request failed, or the service answered with a failure.</summary>
    InternalError = -2,

    CouldNotSerializeRequest = -3,

    /// <summary>The answer is no JSON object.</summary>
    CouldNotDeserializeResponse = -4,

    Timeout = -5,
    PreconditionFailed = -6
}

/// <summary>How a call to one of the maker's services ended.</summary>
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

    /// <summary>Nothing if none came.</summary>
    public IWebResponse? Response { get; }

    /// <summary>It may go better another time.</summary>
    public bool IsRetryable { get; }

    public override string ToString() => PeekSuccessful()
        ? $"Success: ResponseValue={ResponseValue}, Request={Request}, Response={Response}, IsRetryable={IsRetryable}"
        : $"{base.ToString()}, Request={Request}, Response={Response}, IsRetryable={IsRetryable}";
}
