/*
 * Checks on which thread, in which order and how often the dispatchers and timers run the work
 * they are given. The engine dispatcher is driven by frames.Pass on the test's thread, the
 * single-thread one has a worker of its own, and the manual one waits for ProcessQueue. Work notes
 * its name in done, so the order of that list is the order of execution.
 */
namespace Quellin.Halvex.Core.Tests;

public sealed class DispatcherTests : IDisposable
{
    readonly Frames frames = new();
    readonly List<string> done = [];

    public void Dispose() => frames.Dispose();

    [Fact]
    public void Work_of_other_threads_runs_on_the_main_thread_in_the_next_frame()
    {
        using var main = new EngineThreadDispatcher();
        Assert.Same(main.GenerateHeartBeat(), main.GenerateHeartBeat());
        main.GenerateHeartBeat()!.HeartBeat += () => throw new FormatException();
        main.GenerateHeartBeat()!.HeartBeat += () => done.Add("beat");
        OnOtherThread(() =>
        {
            main.Invoke(() => throw new FormatException());
            // The inner Invoke is called on the main thread and therefore runs at once, in the
            // same frame and ahead of the heart beat.
            main.Invoke(() => main.Invoke(() => done.Add("other")));
        });
        main.Invoke(() => done.Add("here"));
        Assert.Equal(["here"], done);
        frames.Pass(0);
        Assert.Equal(["here", "other", "beat"], done);
        // One entry is for the throwing listener and one for the throwing action; neither stops
        // the work behind it.
        Assert.Equal(2, frames.Log.Count);
    }

    [Fact]
    public void A_postponed_timer_fires_once()
    {
        using var main = new EngineThreadDispatcher();
        var timer = main.StartTimer(2, () => done.Add("fired"))!;
        frames.Pass(1);
        // The new time counts from the restart, so the timer fires at 1 + 5 = 6 seconds and not at
        // 2.
        timer.RestartWithTime(5);
        frames.Pass(4.9);
        Assert.Empty(done);
        frames.Pass(0.1);
        frames.Pass(9);
        Assert.Single(done);
        timer.RestartWithTime(1);
        timer.Cancel();
        frames.Pass(9);
        Assert.Single(done);
    }

    [Fact]
    public void A_disposed_dispatcher_runs_nothing()
    {
        var main = new EngineThreadDispatcher();
        main.StartTimer(1, () => done.Add("timer"));
        OnOtherThread(() => main.Invoke(() => done.Add("queued")));
        main.Dispose();
        frames.Pass(2);
        main.Invoke(() => done.Add("late"));
        Assert.Null(main.StartTimer(1, () => { }));
        Assert.Empty(done);
        Assert.All(frames.Log, line => Assert.Contains("disposed", line));
    }

    [Fact]
    public void A_full_single_thread_dispatcher_blocks_the_caller_and_finishes_its_queue()
    {
        using var gate = new ManualResetEventSlim();
        using var started = new ManualResetEventSlim();
        var single = new SingleThreadDispatcher(1);
        single.Invoke(() =>
        {
            started.Set();
            gate.Wait();
            throw new FormatException();
        });
        // The first action must have left the queue, which holds one item, or the second Invoke
        // would block this thread before the gate opens.
        started.Wait(TestContext.Current.CancellationToken);
        single.Invoke(() => done.Add("second"));
        var third = new Thread(() => single.Invoke(() => done.Add("third")));
        third.Start();
        Assert.False(third.Join(50));
        gate.Set();
        third.Join();
        single.WaitToFinish();
        Assert.Equal(["second", "third"], done);
        single.Invoke(() => done.Add("last"));
        // Work accepted before Dispose is still carried out, and WaitToFinish may be called
        // afterwards to wait for it.
        single.Dispose();
        single.WaitToFinish();
        Assert.Equal("last", done[^1]);
    }

    [Fact]
    public void A_manual_dispatcher_runs_work_only_when_it_is_asked_to()
    {
        using var manual = new ManualThreadDispatcher(false);
        manual.Invoke(() => manual.Invoke(() => done.Add("inner")));
        manual.Invoke(() => done.Add("outer"));
        // Disposing the adapter neither runs nor discards what the inner dispatcher has queued.
        new ThreadDispatcherAdapter(manual).Dispose();
        Assert.Empty(done);
        manual.ProcessQueue();
        // An action added during ProcessQueue goes to the end of the queue but still runs in the
        // same call.
        Assert.Equal(["outer", "inner"], done);
    }

    [Fact]
    public void An_exception_on_a_timers_thread_is_logged()
    {
        using var timer = new ThreadedTimer(0, () => throw new FormatException());
        Assert.True(SpinWait.SpinUntil(() =>
        {
            frames.Pass(0);
            return frames.Exceptions is [FormatException];
        }, TimeSpan.FromSeconds(60)));
    }

    [Fact]
    public void A_frame_without_work_allocates_no_memory()
    {
        using var main = new EngineThreadDispatcher();
        using var batcher = new Batcher<int>(main.GenerateHeartBeat()!, (IEnumerable<int> _, Action end) => end());
        main.StartTimer(60, () => { });
        TaskUtil.Delay(60_000, main);
        // The first frame may allocate while things are set up. The 100 measured ones add up to
        // one second, so neither the timer nor the delay comes due.
        frames.Pass(0);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) frames.Pass(0.01);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    static void OnOtherThread(Action action)
    {
        // Joining ensures that the work is queued before the test goes on.
        var thread = new Thread(() => action());
        thread.Start();
        thread.Join();
    }
}
