/*
 * Checks the Task, TaskCompletionSource and TaskUtil of this code base, which advance with the
 * frames of a main loop and differ in places from the platform's types of the same name. Most
 * tests complete a source by hand or move time on with Frames.Pass, so the order of events is
 * fixed. Two need more than that: one races a second thread against the test, and one makes the
 * garbage collector run finalizers. The Frames fixture is created and disposed for each test.
 */
using System.Collections;

namespace Quellin.Halvex.Core.Tests;

public sealed class TaskTests : IDisposable
{
    readonly Frames frames = new();

    public void Dispose() => frames.Dispose();

    [Fact]
    public void Continuations_run_in_order_where_the_task_completes_and_at_once_when_it_has()
    {
        var (source, order) = (new TaskCompletionSource<int>(), new List<string>());
        // The exception of this continuation ends up in the task that ContinueWith returned. It
        // reaches neither the caller of SetResult nor the second continuation, which still runs.
        var first = source.Task.ContinueWith((Task<int> task) => { order.Add($"first {task.Result}"); throw new InvalidOperationException(); });
        source.Task.ContinueWith((Task<int> _) => order.Add("second"));
        source.SetResult(7);
        // The task has already completed, so this runs before ContinueWith returns.
        source.Task.ContinueWith((Task<int> _) => order.Add("late"));
        Assert.Equal(["first 7", "second", "late"], order);
        Assert.IsType<InvalidOperationException>(first.Exception!.InnerException);
    }

    [Fact]
    public void A_task_completes_once()
    {
        var source = new TaskCompletionSource<int>();
        source.SetCanceled();
        // The Try method reports a completed task with false, while SetResult throws and names the
        // status that was reached first.
        Assert.False(source.TrySetResult(1));
        Assert.Equal("Cannot SetResult. Status already: Canceled", Assert.Throws<InvalidOperationException>(() => source.SetResult(1)).Message);
        var exception = Assert.Throws<AggregateException>(() => source.Task.Result);
        Assert.Equal("Attempted to retrieve Result from a canceled task. (The task was canceled.)", exception.Message);
    }

    [Fact]
    public void A_continuation_that_comes_while_another_thread_completes_the_task_runs_once()
    {
        for (var i = 0; i < 300; i++)
        {
            var (source, ran) = (new TaskCompletionSource<int>(), 0);
            // The barrier releases both threads together, so that adding the continuation and
            // completing the task overlap in some of the 300 rounds. A lost continuation would
            // leave 0 and a doubled one 2.
            using var start = new Barrier(2);
            var other = new Thread(() =>
            {
                start.SignalAndWait(TestContext.Current.CancellationToken);
                source.SetResult(1);
            });
            other.Start();
            start.SignalAndWait(TestContext.Current.CancellationToken);
            source.Task.ContinueWith((Task<int> _) => Interlocked.Increment(ref ran));
            // Either thread may be the one that runs the continuation, so the count is final only
            // after the other has ended.
            other.Join();
            Assert.Equal(1, ran);
        }
    }

    [Fact]
    public void A_delay_ends_with_the_first_frame_after_its_time_or_when_it_is_cancelled()
    {
        using var cancellation = new CancellationTokenSource();
        var (delay, cancelled, endless) = (Task.Delay(1000), Task.Delay(1000, cancellation.Token), Task.Delay(-1, cancellation.Token));
        // Pass takes seconds and Delay milliseconds. After exactly 1 second the delay of 1000 is
        // still open, and the next 0.01 seconds end it. The cancelled delay needs no frame to end.
        frames.Pass(1);
        Assert.False(delay.IsCompleted);
        cancellation.Cancel();
        Assert.True(cancelled.IsCanceled);
        frames.Pass(0.01);
        Assert.Equal(TaskStatus.RanToCompletion, delay.Status);
        Assert.True(Task.Delay(1, new CancellationToken(true)).IsCanceled);
        Assert.False(endless.IsCompleted);
    }

    [Fact]
    public void More_than_256_routines_at_once_are_refused()
    {
        // Each delay occupies one routine until it ends. ToList is needed to start all 256 now,
        // because the query would otherwise start them only when it is read.
        var running = Enumerable.Range(0, 256).Select(_ => Task.Delay(1000)).ToList();
        var refused = Task.Delay(1000);
        // The refusal comes as a faulted task and not as an exception from Delay. Once the running
        // delays have ended, their places can be used again.
        Assert.True(refused.IsFaulted);
        Assert.Contains("256", refused.Exception!.InnerException!.Message);
        frames.Pass(2);
        Assert.All(running, delay => Assert.Equal(TaskStatus.RanToCompletion, delay.Status));
        Assert.False(Task.Delay(1000).IsFaulted);
    }

    [Fact]
    public void Waiting_for_a_task_inside_a_routine_does_not_block_the_other_routines()
    {
        var (inner, seen) = (new TaskCompletionSource<int>(), 0);
        var outer = TaskUtil.RunEngineRoutine(Wait());
        TaskUtil.RunEngineRoutine(Help());
        // Wait reads the result one step before Help sets it, and there is only this one pass.
        // Reading Result must therefore keep running the other routines while it waits, or the
        // test would hang here.
        frames.Pass(0);
        Assert.Equal(TaskStatus.RanToCompletion, outer.Status);
        Assert.Equal(5, seen);

        IEnumerator Wait()
        {
            yield return null;
            seen = inner.Task.Result;
        }

        IEnumerator Help()
        {
            yield return null;
            yield return null;
            inner.SetResult(5);
        }
    }

    [Fact]
    public void Waiting_for_a_task_respects_its_timeout_and_rethrows_its_exception()
    {
        // One tick below zero is a fraction of a millisecond and counts as no waiting time. It
        // must not be taken for the -1 millisecond that means waiting forever. A whole -2 is
        // refused as out of range.
        Assert.False(new TaskCompletionSource<int>().Task.Wait(TimeSpan.Zero - TimeSpan.FromTicks(1)));
        var fault = new FormatException("odd");
        Assert.Same(fault, Assert.Throws<AggregateException>(() => Task.FromException(fault).Wait()).InnerException);
        Assert.Throws<ArgumentOutOfRangeException>(() => Task.CompletedTask.Wait(-2));
    }

    [Fact]
    public void WhenAll_returns_all_results_and_WhenAny_the_first()
    {
        var (a, b, c) = (new TaskCompletionSource<int>(), new TaskCompletionSource<int>(), new TaskCompletionSource<int>());
        var (all, any) = (Task.WhenAll(a.Task, b.Task, c.Task), Task.WhenAny(a.Task, b.Task, c.Task));
        // The tasks complete in the order c, a, b. WhenAll still returns its results in the order
        // of its arguments, and WhenAny returns the task that was first to complete.
        c.SetResult(3);
        a.SetResult(1);
        b.SetResult(2);
        Assert.Equal([1, 2, 3], all.Result);
        Assert.Same(c.Task, any.Result);

        var fault = new FormatException();
        // A failure takes precedence over a cancellation, and the cancelled task adds no exception
        // of its own.
        var mixed = Task.WhenAll(Task.FromException(fault), Task.FromCanceled(), Task.CompletedTask);
        Assert.Same(fault, Assert.Single(mixed.Exception!.InnerExceptions));
        // With no tasks to wait for, the result is there at once, so reading it does not block.
        Assert.Empty(Task.WhenAll<int>().Result);
        Assert.Throws<ArgumentException>(() => Task.WhenAll(Task.CompletedTask, null!));
    }

    [Fact]
    public void Unobserved_task_exceptions_are_reported()
    {
        Collect(); // finalizes the tasks of other tests
        var reported = new List<string>();
        EventHandler<UnobservedTaskExceptionEventArgs> listen = (_, args) => reported.Add(args.Exception.InnerException!.Message);
        TaskScheduler.UnobservedTaskException += listen;
        Forget();
        Collect();
        TaskScheduler.UnobservedTaskException -= listen;
        Assert.Equal(["forgotten"], reported);

        static void Collect()
        {
            GC.Collect();
            // Finalizers run on a thread of their own. Without this wait the list could be read
            // before the exception is reported.
            GC.WaitForPendingFinalizers();
        }

        // Inlined into the test, the tasks could stay reachable from its stack frame and would not
        // be finalized by the following collection.
        [System.Runtime.CompilerServices.MethodImpl(System.Runtime.CompilerServices.MethodImplOptions.NoInlining)]
        static void Forget()
        {
            Task.FromException(new FormatException("forgotten"));
            // Reading Exception marks the failure as observed, so only "forgotten" is reported.
            _ = Task.FromException(new FormatException("seen")).Exception;
        }
    }
}
