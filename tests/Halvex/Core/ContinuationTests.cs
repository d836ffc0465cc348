/*
 * Checks the methods that attach a continuation to a task: when the continuation runs, how the new
 * task ends and what is logged. Most tests complete a source task by hand and assert straight
 * afterwards without passing a frame, so they also rely on continuations having run by the time
 * the completing or attaching call returns. Only the timeout needs simulated time, which
 * frames.Pass supplies.
 */
namespace Quellin.Halvex.Core.Tests;

public sealed class ContinuationTests : IDisposable
{
    static readonly Logger log = new("chain");

    readonly Frames frames = new();

    public void Dispose() => frames.Dispose();

    // For each result of a task: whether the continuation runs, how the new task ends, and what is logged.
    [Theory]
    [InlineData("always", "canceled", true, "RanToCompletion", "")]
    [InlineData("always", "faulted", true, "RanToCompletion", "")]
    [InlineData("forward", "canceled", false, "Canceled", "")]
    [InlineData("forward", "faulted", false, "Faulted odd", "")]
    [InlineData("forward", "done", true, "RanToCompletion", "")]
    [InlineData("forward", "throws", true, "Faulted thrown", "")]
    [InlineData("log", "canceled", false, "Canceled", "Warn Task 'x' has been canceled.")]
    [InlineData("log", "faulted", false, "Faulted odd", "Error Task 'x' has faulted.")]
    [InlineData("log", "throws", true, "Faulted thrown", "Error Callback for task 'x' has faulted.")]
    [InlineData("unsuccessful", "done", true, "RanToCompletion", "")]
    [InlineData("unsuccessful", "throws", true, "Faulted thrown", "")]
    [InlineData("unsuccessful", "failed", false, "RanToCompletion", "Error Task 'x' has completed, but with unsuccessful result. Error=none, Message=none.")]
    public void A_continuation_runs_and_passes_errors_on_as_its_kind_requires(string kind, string outcome, bool runs, string end, string logged)
    {
        var ran = false;
        Action<Task<Result>> continuation = _ =>
        {
            ran = true;
            if (outcome == "throws") throw new FormatException("thrown");
        };
        // The outcomes "done" and "throws" both start from a successful task; in the latter it is
        // the continuation that fails.
        var task = outcome switch
        {
            "canceled" => Task.FromCanceled<Result>(),
            "faulted" => Task.FromException<Result>(new FormatException("odd")),
            "failed" => Task.FromResult(Result.Error("none")),
            _ => Task.FromResult(Result.Success()),
        };
        var after = kind switch
        {
            "always" => task.Callback(continuation),
            "forward" => task.CallbackOrForwardErrors(continuation),
            "log" => task.CallbackOrLogErrors(log, "x", continuation),
            _ => task.CallbackOrLogIfUnsuccessful(log, "x", continuation),
        };
        Assert.Equal(runs, ran);
        // A canceled task has no exception, so the text ends in a space that TrimEnd removes, as
        // in "Canceled" against "Faulted odd".
        Assert.Equal(end, $"{after.Status} {after.Exception?.InnerException!.Message}".TrimEnd());
        Assert.Equal(logged, string.Join('|', frames.Log));
    }

    [Fact]
    public void A_continuation_that_returns_a_task_ends_with_that_task()
    {
        var (inner, target) = (new TaskCompletionSource<string>(), new TaskCompletionSource<string>());
        var number = Task.FromResult(1).CallbackOrForwardErrors(task => task.Result + 1);
        // This overload also passes the outcome of the inner task on to target, which the test
        // never completes itself.
        var text = number.CallbackOrForwardErrors(target, task => inner.Task);
        // The stated return type makes the lambda return a plain Task instead of a Task<string>,
        // so the overload without a result is covered too.
        Task plain = number.Callback(Task (task) => inner.Task);
        // Both continuations have returned already, but their tasks must stay open until the inner
        // one ends.
        Assert.False(text.IsCompleted || plain.IsCompleted);
        inner.SetException(new FormatException("deep"));
        Assert.Equal("deep", target.Task.Exception!.InnerException!.Message);
        Assert.Equal("deep", plain.Exception!.InnerException!.Message);
    }

    [Fact]
    public void A_timeout_is_reported_once_and_cancels_the_new_task()
    {
        var (slow, told) = (new TaskCompletionSource<int>(), new List<bool>());
        var after = slow.Task.CallbackWithTimeout((_, timedOut) => told.Add(timedOut), 1f, new EngineThreadDispatcher());
        // Timeout wraps the finished task instead of rethrowing its error: inTime itself succeeds,
        // and its result is the faulted task.
        var inTime = Task.FromException(new FormatException()).Timeout(TimeSpan.FromSeconds(1), null);
        Assert.True(inTime.Result.IsFaulted);
        frames.Pass(0.9);
        Assert.Empty(told);
        frames.Pass(0.2);
        // The result comes at 1.1 seconds, after the limit of 1, so it must neither call the
        // continuation again nor change the canceled task.
        slow.SetResult(1);
        frames.Pass(2);
        Assert.Equal([true], told);
        Assert.True(after.IsCanceled);
    }

    [Fact]
    public void Without_a_free_routine_a_task_with_a_timeout_does_not_time_out_at_once()
    {
        // These delays stay pending because no frame passes, and so keep the routines occupied.
        // The timeout below then can't get one, and the continuation has to wait for the task
        // itself.
        for (var i = 0; i < 256; i++) Task.Delay(60_000);
        var (slow, told) = (new TaskCompletionSource<int>(), new List<bool>());
        slow.Task.CallbackWithTimeout((_, timedOut) => told.Add(timedOut), 15f, new EngineThreadDispatcher());
        Assert.Empty(told);
        slow.SetResult(1);
        Assert.Equal([false], told);
    }

    [Fact]
    public void A_callback_trace_names_the_callbacks_that_were_waiting()
    {
        // The switch is static and must be on before the callbacks are attached. It goes off again
        // before the first assertion, so a failed one can't leave it on for tests that expect the
        // plain exception.
        HTaskExtensions.EnableCallbackException = true;
        var source = new TaskCompletionSource<int>();
        // Callback runs its continuation after a fault as well, so Next completes this task
        // although Fail has thrown.
        var last = source.Task.Callback(Fail).Callback(Next);
        var first = source.Task.Callback(Fail);
        var checkedFirst = Task.FromResult(Result.Success()).CallbackOrLogIfUnsuccessful(log, "x", Refuse);
        source.SetResult(1);
        HTaskExtensions.EnableCallbackException = false;
        var trace = Assert.IsType<CallbackException>(first.Exception!.InnerException).Message;
        Assert.StartsWith("Callback trace:\n\tQuellin.Halvex.Core.Tests.ContinuationTests.", trace);
        Assert.Contains(nameof(Refuse), checkedFirst.Exception!.InnerException!.Message);
        Assert.True(last.IsCompleted);
        // The records kept for the trace must be gone once their callbacks have run, or they would
        // pile up.
        Assert.Equal(0, HTaskExtensions.CallbackInfosCount);

        static void Fail(Task<int> task) => throw new FormatException();
        static void Refuse(Task<Result> task) => throw new FormatException();
        static void Next(Task task) { }
    }
}
