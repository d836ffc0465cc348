using System;

namespace Quellin.Halvex.Core;

/// <summary>Determines the name of this class's logger.</summary>
public sealed class HTaskExtensionsLog;

/// <summary>Adds continuations to tasks. Exceptions of a continuation go to the returned task, not to the code that completes the first one.</summary>
public static partial class HTaskExtensions
{
    /// <summary>Records waiting callbacks, so that a <see cref="CallbackException"/> can list them.</summary>
    public static bool EnableCallbackException { get; set; }

    public static int CallbackInfosCount => CallbackTrace.Count;

    /// <summary>Skips the continuation if the task's value is a failure, too, and logs it.</summary>
    public static Task CallbackOrLogIfUnsuccessful<T>(this Task<T> task, Logger logger, string loggedIfErrors, Action<Task<T>> continuation) where T : Result =>
        IfSuccessful(task, logger, loggedIfErrors, continuation);

    public static Task CallbackOrLogIfUnsuccessful<T>(
        this Task<T> task, Logger logger, string loggedIfErrors, Func<Task<T>, Task> continuation) where T : Result =>
        IfSuccessful(task, logger, loggedIfErrors, continuation);

    public static Task CallbackOrLogIfUnsuccessful<T>(
        this Task<T> task, Logger logger, string loggedIfErrors, TaskCompletionSource<bool> target, Action<Task<T>> continuation) where T : Result =>
        IfSuccessful(task, logger, loggedIfErrors, continuation).Into(target);

    public static Task CallbackOrLogIfUnsuccessful<T>(
        this Task<T> task, Logger logger, string loggedIfErrors, TaskCompletionSource<bool> target, Func<Task<T>, Task> continuation) where T : Result =>
        IfSuccessful(task, logger, loggedIfErrors, continuation).Into(target);

    public static Task LogIfAnyErrors(this Task task, Logger logger, string loggedIfErrors) => task.CallbackOrLogErrors(logger, loggedIfErrors, _ => { });

    public static Task<U> LogIfAnyErrors<U>(this Task<U> task, Logger logger, string loggedIfErrors) =>
        task.CallbackOrLogErrors(logger, loggedIfErrors, ended =>
        {
            (ended.Result as Result)?.PreventUncheckedError();
            return ended;
        });

    public static Task SynchronousUnwrap(this Task<Task> task) => task.Unwrap();
    public static Task<T> SynchronousUnwrap<T>(this Task<Task<T>> task) => task.Unwrap();

    /// <summary>Completes the target with the result of the source.</summary>
    public static void MarshalResults<T>(this TaskCompletionSource<T> targetCompletionSource, Task srcTask)
    {
        if (!srcTask.IsCompleted) throw new InvalidOperationException("The source task was not completed");
        if (srcTask.IsCanceled) targetCompletionSource.SetCanceled();
        else if (srcTask.IsFaulted) targetCompletionSource.SetException(srcTask.FirstException);
        else targetCompletionSource.SetResult(srcTask is Task<T> typed ? typed.Result : default!);
    }

    public static void SetCallbackExceptionIfNeeded<T>(this TaskCompletionSource<T> source, Task task, Exception e, bool observeException)
    {
        source.SetException(EnableCallbackException && e is not CallbackException ? new CallbackException(task, e) : e);
        if (observeException) _ = source.Task.Exception;
    }

    public static string GetCallbackTrace(this Task task) => CallbackTrace.Describe(task);

    static Task<bool> IfSuccessful<T>(Task<T> task, Logger logger, string name, Action<Task<T>> continuation) where T : Result =>
        After(task, new(logger, name) { LogsContinuation = false })
            .Do(ended => Succeeded(ended, logger, name) && Run(continuation, ended), continuation);

    static Task<bool> IfSuccessful<T>(Task<T> task, Logger logger, string name, Func<Task<T>, Task> continuation) where T : Result =>
        After(task, new(logger, name) { LogsContinuation = false })
            .Do(ended => Succeeded(ended, logger, name) ? continuation(ended) : Task.CompletedTask, continuation);

    static bool Succeeded<T>(Task<T> task, Logger logger, string name) where T : Result
    {
        if (task.Result.IsSuccessful) return true;
        logger.Error("Task '{0}' has completed, but with unsuccessful result. {1}", name, task.Result.ErrorInfo);
        return false;
    }

    static bool Run<T>(Action<T> action, T argument)
    {
        action(argument);
        return true;
    }
}
