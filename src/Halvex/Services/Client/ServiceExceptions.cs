using System;
using System.Collections.Generic;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

// The clients of this library return failed results. These are for programs that need an exception.

/// <summary>A service has reported an error.</summary>
public sealed class ServiceException(string category, string msg, IReadOnlyDictionary<string, string> responseHeaders)
    : Exception($"Service error: {category} - {msg}")
{
    public string ServiceMessage => msg;
    public string ErrorCategory => category;
    public IReadOnlyDictionary<string, string> ResponseHeaders => responseHeaders;
}

/// <summary>A service couldn't be reached.</summary>
public sealed class ConnectException(WebError error, string msg, int errorCode)
    : Exception($"Failed to connect to server: {error}, error code: {errorCode}, message: {msg}");
