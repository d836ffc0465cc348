using System;

namespace Quellin.Halvex.Core;

// One line for each shape that work after a task can take: no value, a value, a task, a task with a value.
public static partial class HTaskExtensions
{
    // Whatever the outcome.
    public static Task Callback<T>(this T task, Action<T> continuation) where T : Task => After(task, Always).Do(continuation);
    public static Task<U> Callback<T, U>(this T task, Func<T, U> continuation) where T : Task => After(task, Always).Do(continuation);
    public static Task Callback<T>(this T task, Func<T, Task> continuation) where T : Task => After(task, Always).Do(continuation);
    public static Task<U> Callback<T, U>(this T task, Func<T, Task<U>> continuation) where T : Task => After(task, Always).Do(continuation);

    // Only on success; otherwise the new task ends as the old one did.
    public static Task CallbackOrForwardErrors<T>(this T task, Action<T> continuation) where T : Task => After(task, OnSuccess).Do(continuation);
    public static Task<U> CallbackOrForwardErrors<T, U>(this T task, Func<T, U> continuation) where T : Task => After(task, OnSuccess).Do(continuation);
    public static Task CallbackOrForwardErrors<T>(this T task, Func<T, Task> continuation) where T : Task => After(task, OnSuccess).Do(continuation);
    public static Task<U> CallbackOrForwardErrors<T, U>(this T task, Func<T, Task<U>> continuation) where T : Task => After(task, OnSuccess).Do(continuation);

    public static Task CallbackOrForwardErrors<T>(this T task, TaskCompletionSource<bool> target, Action<T> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);
    public static Task<U> CallbackOrForwardErrors<T, U>(this T task, TaskCompletionSource<U> target, Func<T, U> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);
    public static Task CallbackOrForwardErrors<T>(this T task, TaskCompletionSource<bool> target, Func<T, Task> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);
    public static Task<U> CallbackOrForwardErrors<T, U>(this T task, TaskCompletionSource<U> target, Func<T, Task<U>> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);

    // Another name for the same.
    public static Task CallbackAndForwardErrors<T>(this T task, Action<T> continuation) where T : Task => After(task, OnSuccess).Do(continuation);
    public static Task<U> CallbackAndForwardErrors<T, U>(this T task, Func<T, U> continuation) where T : Task => After(task, OnSuccess).Do(continuation);
    public static Task CallbackAndForwardErrors<T>(this T task, Func<T, Task> continuation) where T : Task => After(task, OnSuccess).Do(continuation);
    public static Task<U> CallbackAndForwardErrors<T, U>(this T task, Func<T, Task<U>> continuation) where T : Task => After(task, OnSuccess).Do(continuation);

    public static Task CallbackAndForwardErrors<T>(this T task, TaskCompletionSource<bool> target, Action<T> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);
    public static Task<U> CallbackAndForwardErrors<T, U>(this T task, TaskCompletionSource<U> target, Func<T, U> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);
    public static Task CallbackAndForwardErrors<T>(this T task, TaskCompletionSource<bool> target, Func<T, Task> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);
    public static Task<U> CallbackAndForwardErrors<T, U>(this T task, TaskCompletionSource<U> target, Func<T, Task<U>> continuation) where T : Task =>
        After(task, OnSuccess).Do(continuation).Into(target);

    // The same, and the log tells of what went wrong, in the continuation too.
    public static Task CallbackOrLogErrors<T>(
        this T task, Logger logger, string loggedIfErrors, Action<T> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation);
    public static Task<U> CallbackOrLogErrors<T, U>(
        this T task, Logger logger, string loggedIfErrors, Func<T, U> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation);
    public static Task CallbackOrLogErrors<T>(
        this T task, Logger logger, string loggedIfErrors, Func<T, Task> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation);
    public static Task<U> CallbackOrLogErrors<T, U>(
        this T task, Logger logger, string loggedIfErrors, Func<T, Task<U>> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation);

    public static Task CallbackOrLogErrors<T>(
        this T task, Logger logger, string loggedIfErrors, TaskCompletionSource<bool> target, Action<T> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation).Into(target);
    public static Task<U> CallbackOrLogErrors<T, U>(
        this T task, Logger logger, string loggedIfErrors, TaskCompletionSource<U> target, Func<T, U> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation).Into(target);
    public static Task CallbackOrLogErrors<T>(
        this T task, Logger logger, string loggedIfErrors, TaskCompletionSource<bool> target, Func<T, Task> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation).Into(target);
    public static Task<U> CallbackOrLogErrors<T, U>(
        this T task, Logger logger, string loggedIfErrors, TaskCompletionSource<U> target, Func<T, Task<U>> continuation) where T : Task =>
        After(task, new(logger, loggedIfErrors)).Do(continuation).Into(target);
}
