using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;
using Content = System.Collections.Generic.Dictionary<string, object?>;

namespace Quellin.Halvex.Services;

/// <summary>Determines the name of the logger of <see cref="ServiceUtils"/>.</summary>
public sealed class ServiceUtilsLog;

/// <summary>
/// Converts responses of the Halvex services to typed results. A service reports errors either in headers, which a table translates, or in
/// the JSON of its response.
/// </summary>
/// <remarks>The "unknown error" argument is used for errors that the program doesn't know, the "internal error" if there was no response.</remarks>
public static class ServiceUtils
{
    const string CategoryHeader = "ERROR-CATEGORY", MessageHeader = "ERROR-MESSAGE";

    /// <param name="errorResult">Its last argument says whether another attempt may succeed.</param>
    public static TResult ExtractResponse<TContent, TResult>(
        ServiceClientResult<TContent> content, Func<TContent, TResult> successResult, Func<ErrorInfo, bool, TResult> errorResult)
    {
        if (!content.IsSuccessful) return errorResult(content.ErrorInfo!, content.IsRetryable);
        try { return successResult(content.ResponseValue!); }
        catch (Exception e) { return errorResult(new(null, "Unexpected response.", exception: e), false); }
    }

    public static TResult ExtractResponse<TContent, TError, TResult>(
        ServiceClientResult<TContent> content, IReadOnlyDictionary<string, TError>? errors, TError unknownError, TError internalError,
        Func<TContent, TResult> successResult, Func<ErrorInfo<TError>, TResult> errorResult)
    {
        if (!content.IsSuccessful)
        {
            Log<ServiceUtilsLog>.Trace("content is not successful for some reason.");
            return errorResult(Explain(content, errors, unknownError, internalError));
        }
        Log<ServiceUtilsLog>.Trace("Returning successResult object");
        try { return successResult(content.ResponseValue!); }
        catch (Exception e)
        {
            Log<ServiceUtilsLog>.Error(e, "Could not create successResult object.  Result: {0}", content);
            return errorResult(new(unknownError, "Unexpected response.", exception: e));
        }
    }

    public static Task<Result<TSuccess, TError>> ExtractResponse<TSuccess, TError, TContent>(
        Task<ServiceClientResult<TContent>> task, IReadOnlyDictionary<string, TError> errors, TError unknownError, TError internalError,
        Func<TContent, TSuccess> successResult) =>
        Extract(task, unknownError, internalError, successResult, content => Match(content, errors, unknownError, internalError));

    public static Task<Result<TSuccess, TError>> ExtractResponse<TSuccess, TError, TContent>(
        Task<ServiceClientResult<TContent>> task, TError unknownError, TError internalError, Func<TContent, TSuccess> successResult) =>
        Extract(task, unknownError, internalError, successResult,
            content => new(internalError, "ExtractResponse antecedent was not successful.", content.ErrorInfo));

    /// <summary>Checks the status in the response's JSON.</summary>
    public static Task<Result<TError>> CheckIfResponseSuccessful<TError>(
        Task<ServiceClientResult<Content>> task, TError unknownError, TError internalError) where TError : struct, Enum => task.Callback(ended =>
    {
        if (ExplainTask(ended, nameof(CheckIfResponseSuccessful), internalError) is { } fault) return new(fault);
        if (!ended.Result.IsSuccessful) return Result<TError>.Error(internalError, null, ended.Result.ErrorInfo);
        var answer = ended.Result.ResponseValue!;
        int? status = answer.GetNullableInt("status") ?? answer.GetNullableInt("status_code");
        if (status == 0) return Result<TError>.Success();
        if (status is null) return Result<TError>.Error(internalError, "Unable to parse status/status_code from response data.");
        try { return new(GetErrorInfo(answer, unknownError)); }
        catch (Exception e) { return Result<TError>.Error(internalError, "Unable to parse error info", exception: e); }
    });

    /// <summary>Checks the headers of the response.</summary>
    public static Task<Result<TError>> CheckIfResponseSuccessful<TContent, TError>(
        Task<ServiceClientResult<TContent>> task, IReadOnlyDictionary<string, TError> errors, TError unknownError,
        TError internalError) => task.Callback(ended =>
    {
        if (ExplainTask(ended, nameof(CheckIfResponseSuccessful), internalError) is { } fault) return new(fault);
        bool isFine = ended.Result is { IsSuccessful: true, Response: not null } && GetErrorKey(ended.Result.Response) == "|";
        return isFine ? Result<TError>.Success() : new(Match(ended.Result, errors, unknownError, internalError));
    });

    /// <summary>Reads the error object of a response.</summary>
    /// <exception cref="FormatException">There is none.</exception>
    public static ErrorInfo<TError> GetErrorInfo<TError>(Content dict, TError unknownError) where TError : struct, Enum
    {
        var error = dict.GetDictionary("error") ?? dict.GetDictionary("error_data")
            ?? throw new FormatException("""The given dictionary does not have valid values for neither key "error" nor "error_data".""");
        int code = -Math.Abs(error.GetIntOrThrow("code"));
        string message = error.GetStringOrThrow("message");
        var known = (TError)Enum.ToObject(typeof(TError), code);
        if (Enum.IsDefined(known)) return new(known, message);
        Log<ServiceUtilsLog>.Warn("{0} has no error {1}.", typeof(TError).Name, code);
        return new(unknownError, $"[Unknown Error Code: {code}] {message}");
    }

    /// <summary>Reads a response in the services' standard format.</summary>
    public static Task<HalvexServiceResponse<TSuccess, TError>?> ParseHsr<TSuccess, TError>(
        Task<ServiceClientResult<string>> task, Func<JsonReader, TSuccess> parseData, Func<JsonReader, TError> parseErrorData) =>
        task.CallbackOrForwardErrors(ended =>
            HalvexServiceResponse<TSuccess, TError>.Parse(new(ended.Result.Response!.Text!), parseData, parseErrorData));

    public static bool IsNetworkConnectionProblemOrInternetIsUnreachable(ErrorInfo? errorInfo) =>
        errorInfo?.InnerError?.Error is WebErrorInfo<WebError> failure
        && failure.ErrorType is WebError.NoInternet or WebError.NoDns or WebError.Timeout or WebError.NetworkingError;

    /// <summary>For calls whose result doesn't matter.</summary>
    public static void IgnoreErrors<T>(Task<T>? task) where T : Result =>
        task?.CallbackOrForwardErrors(ended => ended.Result.PreventUncheckedError());

    /// <inheritdoc cref="IgnoreErrors"/>
    public static void DiscardErrors<T>(Task<T>? task) where T : Result => IgnoreErrors(task);

    public static IReadOnlyList<T>? ParseReadOnlyCollection<T>(JsonReader reader, Func<JsonReader, T> parser) =>
        JsonReaderUtils.ParseList(reader, parser)?.AsReadOnly();

    public static IReadOnlyDictionary<string, T>? ParseReadOnlyDictionary<T>(JsonReader reader, Func<JsonReader, T> parser) =>
        JsonReaderUtils.ParseDictionary(reader, parser)?.AsReadOnly();

    static Task<Result<TSuccess, TError>> Extract<TSuccess, TError, TContent>(
        Task<ServiceClientResult<TContent>> task, TError unknownError, TError internalError, Func<TContent, TSuccess> successResult,
        Func<ServiceClientResult<TContent>, ErrorInfo<TError>> explain) => task.Callback(ended =>
    {
        if (ExplainTask(ended, "ExtractResponse", internalError) is { } fault) return new(fault);
        if (!ended.Result.IsSuccessful) return new(explain(ended.Result));
        try { return Result<TSuccess, TError>.Success(successResult(ended.Result.ResponseValue!)); }
        catch (Exception e) { return Result<TSuccess, TError>.Error(unknownError, "An exception occured while parsing the response.", exception: e); }
    });

    static ErrorInfo<TError>? ExplainTask<TError>(Task task, string operation, TError internalError) =>
        task.IsCanceled ? new(internalError, $"{operation} antecedent was canceled.")
        : task.IsFaulted ? new(internalError, $"{operation} antecedent was faulted.", exception: task.Exception)
        : null;

    static ErrorInfo<TError> Match<TContent, TError>(
        ServiceClientResult<TContent> content, IReadOnlyDictionary<string, TError> errors, TError unknownError, TError internalError)
    {
        if (content.Response is not { } response) return new(internalError, "No response.", content.ErrorInfo);
        if (Find(response, errors) is { } known) return known;
        string key = GetErrorKey(response);
        return key == "|"
            ? new(internalError, "Error occured, but no error headers were provided.", content.ErrorInfo)
            : new(unknownError, $"Error unrecognized: {key}", content.ErrorInfo);
    }

    /// <summary>Like the other methods, but with more log messages, because the game waits for these responses.</summary>
    static ErrorInfo<TError> Explain<TContent, TError>(
        ServiceClientResult<TContent> content, IReadOnlyDictionary<string, TError>? errors, TError unknownError, TError internalError)
    {
        if (content.Response is not { } response)
        {
            if (content.ErrorInfo!.Error.ErrorType == TransportError.Timeout) Log<ServiceUtilsLog>.Trace("Timeout: null response. Result: {0}", content);
            else Log<ServiceUtilsLog>.Error("Null response.  Result: {0}", content);
            return new(internalError, "No response.", content.ErrorInfo);
        }
        if (errors != null && Find(response, errors) is { } known)
        {
            Log<ServiceUtilsLog>.Error("error {0} contains error.  Result: {1}", GetErrorKey(response), content);
            return known;
        }
        if (IsNetworkConnectionProblemOrInternetIsUnreachable(content.ErrorInfo))
            Log<ServiceUtilsLog>.Info("Network connection problem or Internet is unreachable.  Result: {0}", content);
        else if (GetErrorKey(response) == "|")
            Log<ServiceUtilsLog>.Error("Some other transport error occurred.  Forwarding along original error.  Result: {0}", content);
        else
        {
            Log<ServiceUtilsLog>.Error(
                "Service reported some kind of error, but we don't know what it is.  Reporting as unknown error.  Result: {0}", content);
            return new(unknownError, response.GetHeader(MessageHeader));
        }
        return new(internalError, content.ErrorInfo!.Message, content.ErrorInfo);
    }

    static ErrorInfo<TError>? Find<TError>(IWebResponse response, IReadOnlyDictionary<string, TError> errors)
    {
        string key = GetErrorKey(response);
        foreach (var (part, error) in errors)
            if (key.Contains(part, StringComparison.Ordinal))
                return new(error, response.GetHeader(MessageHeader));
        return null;
    }

    static string GetErrorKey(IWebResponse response) => $"{response.GetHeader(CategoryHeader)}|{response.GetHeader(MessageHeader)}";
}
