using System;

namespace Quellin.Halvex.Core;

/// <summary>An error and its cause.</summary>
public class ErrorInfo(object? error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
{
    public object? Error { get; set; } = error;
    public string Message { get; set; } = message ?? error?.ToString() ?? innerError?.Message ?? exception?.Message ?? "";
    public Exception? Exception { get; set; } = exception;
    public ErrorInfo? InnerError { get; set; } = innerError;

    public override string ToString() => Exception is { } e
        ? $"Error={Error}, Message={Message}, Exception Type={e.GetType().FullName}, Exception Message={e.Message}, Stack Trace: {e.StackTrace}"
        : $"Error={Error}, Message={Message}.{(InnerError is null ? "" : $"  Inner Error: \n{InnerError}")}";
}

public class ErrorInfo<TError>(TError error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
    : ErrorInfo(error, message, innerError, exception)
{
    public new TError Error { get; set; } = error;
}
