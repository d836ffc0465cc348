/*
 * Tests the order, time limits and control of one TaskService queue. Tasks add their names to
 * done, so the list shows what ran and when. A CallbackActionTask holds the queue until it calls
 * the action it was given or its lifetime is over; an ExecuteActionTask is finished when its
 * action returns. Time passes only through Pass.
 */
using Quellin.Engine;
using Quellin.Framework.Tasks;
using Quellin.Wiring;

namespace Quellin.Framework.Tests;

public sealed class TaskServiceTests : IDisposable
{
    const TaskQueueType Table = TaskQueueType.TableAnimation;

    readonly Stage stage = new();
    readonly LogBook log = new();
    readonly List<string> done = [];
    readonly TaskService tasks;

    public TaskServiceTests() => tasks = new(stage, log);

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(15, 15)]
    [InlineData(0, 1000)]
    public void A_task_that_forgets_to_report_holds_the_queue_for_its_lifetime(float lifetime, float seconds)
    {
        tasks.Enqueue(Table, new CallbackActionTask(_ => done.Add("forgets"), lifetime));
        Enqueue("next");
        // Stops just before the limit and then reaches it: at 14.9 seconds "next" still waits, at
        // 15 it runs. A lifetime of 0 means no limit, so even 1000 seconds don't free the queue.
        Pass(seconds - 0.1f);
        Assert.Equal(["forgets"], done);
        Pass(0.1f);
        Assert.Equal(lifetime > 0 ? ["forgets", "next"] : ["forgets"], done);
    }

    [Fact]
    public void A_task_can_be_completed_only_once()
    {
        Action report = () => { };
        tasks.Enqueue(Table, new CallbackActionTask(end => report = end));
        tasks.Enqueue(Table, new CallbackActionTask(_ => done.Add("second")));
        Enqueue("third");
        report();
        // By now "second" is running and never reports. If this late report counted for it,
        // "third" would start.
        report();
        Assert.Equal(["second"], done);
    }

    [Fact]
    public void A_paused_queue_stops_its_timers_and_starts_no_tasks()
    {
        Action report = () => { };
        tasks.Enqueue(Table, new CallbackActionTask(end => report = end));
        Enqueue("next");
        tasks.Pause(Table);
        Pass(100);
        // The report is accepted during the pause, but "next" may start only after Resume. The 100
        // seconds before it must not use up the lifetime either.
        report();
        Assert.Empty(done);
        tasks.Resume(Table);
        Assert.Equal(["next"], done);
    }

    [Fact]
    public void A_task_that_throws_is_logged_and_the_next_one_runs()
    {
        // Without a time limit, only the exception itself can end this task.
        tasks.Enqueue(Table, new CallbackActionTask(_ => throw new InvalidOperationException(), lifetime: 0));
        Enqueue("next");
        Assert.Equal(["next"], done);
        Assert.Single(log.Lines, line => line.StartsWith('E'));
    }

    [Fact]
    public void Thousands_of_tasks_that_end_at_once_run_in_order()
    {
        // All tasks are queued before the start, so they end one inside the other's wake; a
        // service that called itself for each next task would risk a stack overflow. Every second
        // task finds an even count and queues a "brought", which makes 10,000, and these must line
        // up behind all "own" tasks.
        for (int i = 0; i < 20_000; i++)
            tasks.Enqueue(Table, new ExecuteActionTask(() => { if (done.Count % 2 == 0) Enqueue("brought"); done.Add("own"); }), autoStart: false);
        tasks.Start(Table);
        Assert.Equal(Enumerable.Repeat("own", 20_000), done[..20_000]);
        Assert.Equal(Enumerable.Repeat("brought", 10_000), done[20_000..]);
        Assert.Equal(0, tasks.TaskCount(Table));
    }

    [Fact]
    public void A_task_may_clear_its_own_queue_and_fill_it_anew()
    {
        tasks.Enqueue(Table, new ExecuteActionTask(() =>
        {
            // Throws away "old" while this task is still running. "new" is queued after that and
            // must survive the end of the task.
            tasks.StopAndClearAll(Table);
            Enqueue("new");
        }), autoStart: false);
        Enqueue("old", autoStart: false);
        tasks.Start(Table);
        Assert.Equal(["new"], done);
    }

    [Fact]
    public void Cancelled_tasks_never_start_and_stopped_ones_wait()
    {
        ulong running = tasks.Enqueue(Table, new CallbackActionTask(_ => { }));
        ulong waiting = Enqueue("cancelled");
        Enqueue("second");
        Enqueue("third");
        // Cancelling the running task must not start the next one at once, or "cancelled" would
        // already be in the list.
        tasks.CancelTask(running);
        Assert.Empty(done);
        tasks.CancelTask(waiting);
        tasks.StopAllTasks(Table);
        Assert.Empty(done);
        tasks.Start(Table);
        Assert.Equal(["second", "third"], done);
    }

    [Fact]
    public void A_wait_for_a_signal_leaves_no_listener()
    {
        var signal = new Signal();
        tasks.Enqueue(Table, new WaitForSignalTask(signal, 2));
        tasks.Enqueue(Table, new WaitForSignalTask(signal, 2));
        Enqueue("next");
        // Ends the first wait only. The second one starts because of this dispatch and must not be
        // ended by it too, so it runs into its limit of 2 seconds. Neither way of ending may leave
        // a listener.
        signal.Dispatch();
        Pass(1.9f);
        Assert.Empty(done);
        Pass(0.1f);
        Assert.Equal(["next"], done);
        Assert.Equal(0, signal.ListenerCount);
    }

    ulong Enqueue(string name, bool autoStart = true) => tasks.Enqueue(Table, new ExecuteActionTask(() => done.Add(name)), autoStart);

    void Pass(float seconds)
    {
        stage.Step(seconds);
        tasks.Tick();
    }
}
