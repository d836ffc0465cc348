using System;

namespace Quellin.Halvex.Core;

public static class ResultExtensions
{
    public static Result<TOut, TError> Map<TIn, TOut, TError>(this Result<TIn, TError> result, Func<TIn, TOut> mapper) =>
        result.IsSuccessful ? new(mapper(result.SuccessValue!)) : new(result.ErrorInfo!);

    /// <summary>Keeps only the error itself, without its message and cause.</summary>
    public static Result<TSuccess, TOut> MapError<TSuccess, TIn, TOut>(this Result<TSuccess, TIn> result, Func<TIn, TOut> mapper) =>
        result.IsSuccessful ? new(result.SuccessValue!) : new(new ErrorInfo<TOut>(mapper(result.ErrorInfo!.Error)));

    public static TSuccess? SuccessOrDefault<TSuccess, TError>(this Result<TSuccess, TError> result) => result.GetValueOrDefaultOnError();

    public static TSuccess SuccessOrElse<TSuccess, TError>(this Result<TSuccess, TError> result, TSuccess other) =>
        result.IsSuccessful ? result.SuccessValue! : other;

    public static TSuccess SuccessOrThrow<TSuccess, TError>(this Result<TSuccess, TError> result) =>
        result.IsSuccessful ? result.SuccessValue! : throw new InvalidOperationException("Result was not successful.");

    public static T And<T>(this T result, T other) where T : Result => result.IsSuccessful ? other : result;
    public static T Or<T>(this T result, T other) where T : Result => result.IsSuccessful ? result : other;
}

public static class ResultHelper
{
    /// <summary>Marks a result as checked if it doesn't matter.</summary>
    public static T? DropErrors<T>(T? result) where T : Result
    {
        result?.DiscardErrors();
        return result;
    }
}
