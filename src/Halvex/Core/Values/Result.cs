using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Threading;

namespace Quellin.Halvex.Core;

/// <summary>How an operation ended: this library's answer in place of an exception.</summary>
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
        (this.isSuccessful, this.errorInfo) = (isSuccessful, errorInfo);
        if (!TrackAllResults) return;
        origin = new();
        lock (gate) createdResults.Add(this);
    }

    /// <summary>A failure has just been made.</summary>
    public static event EventHandler<ResultEventArgs>? AnyError;

    /// <summary>Nobody had looked at a failure when the tracked results were drained.</summary>
    public static event EventHandler<UncheckedErrorEventArgs>? UncheckedError;

    /// <summary>Keeps each new result until <see cref="DrainTrackedResults"/>, to find failures that nobody looks at.</summary>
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

    /// <summary>The same as <see cref="IsSuccessful"/>, but doesn't count as having looked.</summary>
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
