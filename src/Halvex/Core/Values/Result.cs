using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>The success or failure of an operation, which this library uses instead of exceptions.</summary>
public class Result
{
    static readonly Lock gate = new();
    static List<Result> createdResults = [];

    readonly bool isSuccessful;
    readonly ErrorInfo? errorInfo;
    readonly StackTrace? origin;

    public Result() : this(true, null) { }

    public Result(ErrorInfo error) : this(false, error) => AnyError?.Invoke(this, new() { Result = this });

    Result(bool isSuccessful, ErrorInfo? errorInfo)
    {
        this.isSuccessful = isSuccessful;
        this.errorInfo = errorInfo;
        if (!TrackAllResults) return;
        origin = new();
        lock (gate) createdResults.Add(this);
    }

    /// <summary>Raised whenever a failed result is created.</summary>
    public static event EventHandler<ResultEventArgs>? AnyError;

    /// <summary>Raised for failures that weren't checked before the tracked results were drained.</summary>
    public static event EventHandler<UncheckedErrorEventArgs>? UncheckedError;

    /// <summary>Keeps all new results until <see cref="DrainTrackedResults"/>, to find failures that nobody has checked.</summary>
    public static bool TrackAllResults { get; set; }

    public bool IsErrorChecked { get; private set; }
    public bool IsSuccessful => Checked().isSuccessful;
    public ErrorInfo? ErrorInfo => Checked().errorInfo;
    public object? ErrorValue => Preconditions.False(isSuccessful) ? ErrorInfo?.Error : null;

    public static Result Success() => new();
    public static Result Error(object? error, string? message = null, ErrorInfo? innerError = null, Exception? e = null) =>
        new(new ErrorInfo(error, message, innerError, e));
    public static Result Error(ErrorInfo errorInfo) => new(errorInfo);

    public static IReadOnlyList<Result> DrainTrackedResults()
    {
        List<Result> drained;
        lock (gate) (drained, createdResults) = (createdResults, []);
        foreach (var result in drained)
            if (!result.isSuccessful && !result.IsErrorChecked)
                UncheckedError?.Invoke(result, new(result, result.origin!));
        return drained;
    }

    /// <summary>Like <see cref="IsSuccessful"/>, but the result doesn't count as checked.</summary>
    public bool PeekSuccessful() => isSuccessful;

    public void DiscardErrors() => IsErrorChecked = true;
    public void PreventUncheckedError() => DiscardErrors();

    public Result ResetErrorCheck()
    {
        IsErrorChecked = false;
        return this;
    }

    public override string ToString() => isSuccessful ? "Success" : $"Error: {errorInfo}";

    Result Checked()
    {
        IsErrorChecked = true;
        return this;
    }
}

public class Result<TError> : Result
{
    public Result() { }
    public Result(ErrorInfo<TError> error) : base(error) { }

    public new ErrorInfo<TError>? ErrorInfo => (ErrorInfo<TError>?)base.ErrorInfo;
    public new TError? ErrorValue => Preconditions.False(PeekSuccessful()) && ErrorInfo is { } info ? info.Error : default;

    public static new Result<TError> Success() => new();
    public static Result<TError> Error(TError error, string? errorMessage = null, ErrorInfo? innerError = null, Exception? exception = null) =>
        new(new ErrorInfo<TError>(error, errorMessage, innerError, exception));
    public static Result<TError> Error(ErrorInfo<TError> errorInfo) => new(errorInfo);

    public new Result<TError> ResetErrorCheck() => (Result<TError>)base.ResetErrorCheck();
}

public class Result<TSuccess, TError> : Result<TError>
{
    readonly TSuccess? value;

    public Result(ErrorInfo<TError> error) : base(error) { }
    public Result(TSuccess value) => this.value = value;

    public TSuccess? SuccessValue => Preconditions.True(PeekSuccessful()) ? value : default;

    public static Result<TSuccess, TError> Success(TSuccess value) => new(value);
    public static new Result<TSuccess, TError> Error(TError error, string? errorMessage = null, ErrorInfo? innerError = null, Exception? exception = null) =>
        new(new ErrorInfo<TError>(error, errorMessage, innerError, exception));
    public static new Result<TSuccess, TError> Error(ErrorInfo<TError> errorInfo) => new(errorInfo);

    public TSuccess? GetValueOrDefaultOnError() => IsSuccessful ? value : default;
    public new Result<TSuccess, TError> ResetErrorCheck() => (Result<TSuccess, TError>)base.ResetErrorCheck();
    public override string ToString() => PeekSuccessful() ? $"Success: {value}" : base.ToString();
}

public sealed class ResultEventArgs : EventArgs
{
    public required Result Result { get; set; }
}

public sealed class UncheckedErrorEventArgs(Result result, StackTrace trace) : EventArgs
{
    public Result Result { get; set; } = result;
    public StackTrace StackTrace { get; set; } = trace;

    public override string ToString() => $"[Result: {Result}, Stack trace on creation: \n{StackTrace}]";
}
