/*
 * Checks how a batcher groups, delays, repeats and drops jobs. Most tests use Start, whose send
 * delegate only notes the jobs in sent and puts the callback that ends the batch into running. A
 * batch therefore stays under way until the test dequeues its callback and calls it with a retry
 * type. The batcher works on the heart beat of main, which beats when frames.Pass steps the
 * simulated loop.
 */
using System.Collections.Concurrent;

namespace Quellin.Halvex.Core.Tests;

public sealed class BatcherTests : IDisposable
{
    /// <summary>
    /// Must be created before main, because its constructor installs the simulated loop as
    /// MainLoop.Current.
    /// </summary>
    readonly Frames frames = new();
    readonly EngineThreadDispatcher main = new();
    readonly List<string> sent = [];
    readonly List<string> dropped = [];
    readonly Queue<Action<BatchRetryType>> running = new();

    public void Dispose()
    {
        main.Dispose();
        frames.Dispose();
    }

    [Fact]
    public void Full_batches_go_at_once_and_the_rest_waits_for_the_interval()
    {
        using var batcher = Start(new(100, 1, 3, interval: 5, maxRetries: 3));
        batcher.Add(Enumerable.Range(1, 7));
        frames.Pass(0);
        // Only one batch may be under way, so even nine seconds don't bring out the second full
        // one until the first has ended.
        frames.Pass(9);
        Assert.Equal(["1 2 3"], sent);
        running.Dequeue()(BatchRetryType.None);
        frames.Pass(0);
        Assert.Equal(["1 2 3", "4 5 6"], sent);
        running.Dequeue()(BatchRetryType.None);
        // The nine seconds that passed earlier don't count for job 7: it goes 5 seconds after the
        // second batch.
        frames.Pass(4.9);
        Assert.Equal(2, sent.Count);
        frames.Pass(0.1);
        Assert.Equal("7", sent[^1]);
        running.Dequeue()(BatchRetryType.None);
        batcher.Add(8);
        // Sends within the call; no frame passes before the next assertion.
        batcher.SendBatchImmediately();
        Assert.Equal("8", sent[^1]);
    }

    [Theory]
    [InlineData(BatchRetryType.CountedRetry, 3, 4)]
    [InlineData(BatchRetryType.CountedRetry, 0, 1)]
    [InlineData(BatchRetryType.UncountedRetry, 0, 9)]
    public void A_failed_job_is_repeated_up_to_its_limit(BatchRetryType retry, int maxRetries, int times)
    {
        using var batcher = Start(new(100, 1, 3, interval: 1, maxRetries));
        batcher.Add(1);
        // Each round lasts one interval, so it allows one send. Three counted retries give 1 + 3 =
        // 4 sends and then a drop, while uncounted ones go on through all 9 rounds.
        for (var i = 0; i < 9; i++)
        {
            frames.Pass(1);
            if (running.TryDequeue(out var end)) end(retry);
        }
        Assert.Equal(times, sent.Count);
        Assert.Equal(retry == BatchRetryType.CountedRetry ? ["1 MaxRetriesReached"] : [], dropped);
    }

    [Fact]
    public void A_full_queue_drops_its_oldest_jobs_and_listeners_can_cancel_jobs()
    {
        using var batcher = Start(new(2, 1, 3, interval: 1, maxRetries: 3));
        batcher.OnBeforeBatch += (_, _) => throw new FormatException();
        batcher.OnBeforeBatch += (_, args) => (args.Jobs[0].IsCanceled, args.Jobs[0].CancelReason) = (true, "why not");
        // Three jobs exceed the queue size of 2, so job 1 is dropped. The second listener still
        // runs after the first has thrown, and cancels job 2, which leaves only 3 to send.
        batcher.Add([1, 2, 3]);
        frames.Pass(0);
        Assert.Equal(["3"], sent);
        Assert.Equal(["1 QueueSizeExceeded", "2 Canceled why not"], dropped);
    }

    [Fact]
    public void A_send_that_throws_is_repeated_and_the_other_jobs_are_sent()
    {
        var tries = 0;
        using var batcher = new Batcher<int>(main.GenerateHeartBeat()!, (IEnumerable<int> jobs, Action end) =>
        {
            if (++tries == 1) throw new FormatException();
            sent.Add(string.Join(' ', jobs));
            end();
            // A second call for the same batch must have no effect on the queue count or on what
            // is sent.
            end();
        }, new(100, 1, 1, interval: 1, maxRetries: 3));
        batcher.Add([1, 2]);
        frames.Pass(0);
        frames.Pass(1);
        Assert.Equal(["2", "1"], sent);
        Assert.Equal(0, batcher.QueuedJobs);
    }

    [Fact]
    public void No_job_is_lost_or_doubled_when_threads_race_and_sends_fail()
    {
        const int threads = 4, each = 2000;
        var (done, random) = (new ConcurrentBag<int>(), new Random(7));
        using var batcher = new Batcher<int>(main.GenerateHeartBeat()!, (IEnumerable<int> jobs, Action<BatchRetryType> end) =>
        {
            // Of the four values, 0 throws in the send itself, 1 asks for a retry from a pool
            // thread, and 2 and 3 succeed. Queue size and retries are practically unlimited, so a
            // missing number means a lost job.
            var fate = random.Next(4);
            if (fate == 0) throw new FormatException();
            ThreadPool.QueueUserWorkItem(_ =>
            {
                if (fate > 1)
                    foreach (var job in jobs) done.Add(job);
                end(fate > 1 ? BatchRetryType.None : BatchRetryType.CountedRetry);
            });
        }, new(int.MaxValue, 5, 10, interval: 0, maxRetries: int.MaxValue));
        var adding = Enumerable.Range(0, threads).Select(thread => new Thread(() =>
        {
            for (var i = 0; i < each; i++) batcher.Add(thread * each + i);
        })).ToList();
        adding.ForEach(thread => thread.Start());
        Assert.True(SpinWait.SpinUntil(() =>
        {
            frames.Pass(0.01);
            return done.Count >= threads * each;
        }, TimeSpan.FromSeconds(60)));
        // Further frames give a job that was wrongly repeated the time to turn up as a duplicate
        // in the comparison.
        for (var i = 0; i < 100; i++) frames.Pass(0.01);
        Assert.Equal(Enumerable.Range(0, threads * each), done.Order());
    }

    [Fact]
    public void A_disposed_batcher_accepts_no_jobs_and_repeats_none()
    {
        var batcher = Start(new(100, 1, 3, interval: 1, maxRetries: 3));
        batcher.Add(1);
        frames.Pass(0);
        batcher.Dispose();
        batcher.Add(2);
        // Job 1 was under way during Dispose. Its retry is refused although none of the 3 has been
        // used, and it is reported as dropped; job 2 is ignored without a report.
        running.Dequeue()(BatchRetryType.CountedRetry);
        Assert.Equal(["1 MaxRetriesReached"], dropped);
        Assert.Equal(0, batcher.QueuedJobs);
    }

    [Fact]
    public void Invalid_settings_are_rejected()
    {
        using var batcher = Start(new(100, 1, 3, interval: 1, maxRetries: 3));
        // Zero and the negative interval leave the old values in place, whereas zero retries is a
        // valid setting.
        batcher.MaxBatchSize = 0;
        batcher.Interval = -1;
        batcher.MaxRetries = 0;
        Assert.Equal((3, 1f, 0), (batcher.MaxBatchSize, batcher.Interval, batcher.MaxRetries));
    }

    Batcher<int> Start(BatcherSettings settings)
    {
        var batcher = new Batcher<int>(main.GenerateHeartBeat()!, (IEnumerable<int> jobs, Action<BatchRetryType> end) =>
        {
            sent.Add(string.Join(' ', jobs));
            running.Enqueue(end);
        }, settings);
        batcher.OnJobDropped += (_, args) => dropped.Add($"{args.Job} {args.Cause} {args.CancelReason}".TrimEnd());
        return batcher;
    }
}
