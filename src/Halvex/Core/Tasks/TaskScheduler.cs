/*
 * Reports task failures that no one has looked at. A TaskFault holds a task with its exception,
 * and its finalizer raises UnobservedTaskException unless Observe was called before. Handlers
 * therefore run on the finalizer thread, at a time that the garbage collector picks.
 */
using System;

namespace Quellin.Halvex.Core;

/// <summary>Reports unobserved exceptions when their tasks are finalized.</summary>
public static class TaskScheduler
{
    public static event EventHandler<UnobservedTaskExceptionEventArgs>? UnobservedTaskException;

    public static void RaiseUnobservedTaskException(Task task, UnobservedTaskExceptionEventArgs args) =>
        EventsUtil.SafeInvoke(UnobservedTaskException, task, args, Log<Task>.Instance);
}

public sealed class UnobservedTaskExceptionEventArgs(AggregateException exception) : EventArgs
{
    public AggregateException Exception => exception;
}

public sealed class TaskCanceledException(Task task) : OperationCanceledException("The task was canceled.")
{
    public Task Task => task;
}

/// <summary>A separate object, so that only failed tasks need a finalizer.</summary>
sealed class TaskFault(Task task, AggregateException exception)
{
    bool observed;

    ~TaskFault()
    {
        if (!observed) TaskScheduler.RaiseUnobservedTaskException(task, new(exception));
    }

    /// <summary>
    /// Reading the exception through this method counts as handling it and keeps the finalizer
    /// silent.
    /// </summary>
    public AggregateException Observe()
    {
        observed = true;
        return exception;
    }
}
