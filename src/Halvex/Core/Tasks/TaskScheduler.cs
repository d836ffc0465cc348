using System;

namespace Quellin.Halvex.Core;

/// <summary>Tells of faults that nobody had looked at when their tasks were forgotten.</summary>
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

/// <summary>Apart from its task, so that only tasks that failed are left to the finalizer.</summary>
sealed class TaskFault(Task task, AggregateException exception)
{
    bool observed;

    ~TaskFault()
    {
        if (!observed) TaskScheduler.RaiseUnobservedTaskException(task, new(exception));
    }

    public AggregateException Observe()
    {
        observed = true;
        return exception;
    }
}
