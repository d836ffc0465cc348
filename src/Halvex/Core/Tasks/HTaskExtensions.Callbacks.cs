using System;

namespace Quellin.Halvex.Core;

// One method for each kind of continuation: without a value, with a value, with a task, with a task that has a value.
public static partial class HTaskExtensions
{
    // The continuation always runs.
    public static Task Callback<T>(this T task, Action<T> continuation) where T : Task => After(task, Always).Do(continuation);
    public static Task<U> Callback<T, U>(this T task, Func<T, U> continuation) where T : Task => After(task, Always).Do(continuation);
    public static Task Callback<T>(this T task, Func<T, Task> continuation) where T : Task => After(task, Always).Do(continuation);
    public static Task<U> Callback<T, U>(this T task, Func<T, Task<U>> continuation) where T : Task => After(task, Always).Do(continuation);

    // The continuation runs only on success; otherwise the new task ends like the old one.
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

    // Another name for the same methods.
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

    // The same, but errors of the task and of the continuation are logged.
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
