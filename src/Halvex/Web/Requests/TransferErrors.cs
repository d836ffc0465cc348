using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.RegularExpressions;
using Quellin.Halvex.Core;
using static Quellin.Halvex.Web.NSURLError;

namespace Quellin.Halvex.Web;

/// <summary>Interprets the error texts of transfers: a code with a description, or one of a few well-known texts.</summary>
static partial class TransferErrors
{
    public const string ConnectionLost = "The network connection was lost.";

    static readonly string[] noDns =
    [
        "A server with the specified hostname could not be found.", "Could not resolve host:", "Resolving host timed out:", "java.net.UnknownHostException:"
    ];

    static readonly string[] noInternet =
    [
        "No internet connection found.", "The Internet connection appears to be offline.", "Network is unreachable", "Cannot resolve destination host",
        "No Internet Connection", "java.net.NoRouteToHostException:"
    ];

    static readonly string[] timeout = ["timeout exceeded", "java.net.SocketTimeoutException:"];

    static readonly string[] noHandshake =
    [
        "An SSL error has occurred and a secure connection to the server cannot be made.", "javax.net.ssl.SSLHandshakeException:",
        "javax.net.ssl.SSLException: SSL handshake"
    ];

    public static string Format(NSURLError error, string description) => $"{(int)error},{description}";

    /// <summary>
    /// Finds the status of a transfer without a response code: in a status line such as "HTTP/1.1 404 Not Found", or at the start of the
    /// error text, as in "404: Not Found".
    /// </summary>
    /// <returns>0 if it is unknown.</returns>
    public static int FindStatus(Dictionary<string, string>? headers, string? error)
    {
        string status = error is [_, _, _, ':', _, ..] ? error[..3] : "";
        if (headers?.GetValueOrDefault("STATUS") is { } line) status = StatusLine.Match(line) is { Success: true } match ? match.Groups[1].Value : line;
        return Math.Max(StringUtil.ParseInt(status, 0), 0);
    }

    public static WebError GetWebError(string? text) => string.IsNullOrEmpty(text) ? WebError.None : GetCode(text) switch
    {
        >= NSURLErrorUnknown => GetWebErrorByText(text),
        NSURLErrorNotConnectedToInternet or NSURLErrorNetworkConnectionLost or NSURLErrorCannotConnectToHost => WebError.NoInternet,
        NSURLErrorDNSLookupFailed or NSURLErrorCannotFindHost => WebError.NoDns,
        NSURLErrorUnsupportedURL or NSURLErrorBadURL => WebError.BadRequest,
        NSURLErrorTimedOut => WebError.Timeout,
        >= NSURLErrorClientCertificateRejected and <= NSURLErrorSecureConnectionFailed => WebError.SslError,
        _ => WebError.UnknownError
    };

    /// <summary>Whether the same request may succeed if it is repeated at once.</summary>
    public static bool IsRetryable(string? text) => !string.IsNullOrEmpty(text) && GetCode(text) switch
    {
        NSURLErrorUnknown => text == ConnectionLost || Matches(text, noHandshake),
        NSURLErrorUserAuthenticationRequired or NSURLErrorUserCancelledAuthentication or NSURLErrorNotConnectedToInternet => true,
        NSURLErrorResourceUnavailable or NSURLErrorDNSLookupFailed or NSURLErrorNetworkConnectionLost => true,
        NSURLErrorCannotConnectToHost or NSURLErrorCannotFindHost => true,
        var code => code is >= NSURLErrorClientCertificateRejected and <= NSURLErrorSecureConnectionFailed
    };

    [GeneratedRegex("HTTP.* ([0-9]+)")]
    static partial Regex StatusLine { get; }

    static WebError GetWebErrorByText(string text)
    {
        if (Matches(text, noDns)) return WebError.NoDns;
        if (Matches(text, noInternet)) return WebError.NoInternet;
        if (Matches(text, timeout)) return WebError.Timeout;
        return text == ConnectionLost ? WebError.NetworkingError : WebError.UnknownError;
    }

    static NSURLError GetCode(string text) =>
        text.Split(',') is [var code, _, ..] && int.TryParse(code, CultureInfo.InvariantCulture, out int number) ? (NSURLError)number : NSURLErrorUnknown;

    // Complete sentences must match exactly; the others are followed by details.
    static bool Matches(string text, string[] known) =>
        Array.Exists(known, each => each is [.., '.'] ? text == each : text.StartsWith(each, StringComparison.Ordinal));
}
