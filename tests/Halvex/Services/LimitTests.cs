/*
 * Checks when a tracking client refuses or discards calls and which cause it reports. A
 * ServiceWorld supplies the local server and the client; the tests log calls, let simulated time
 * pass and compare client.Dropped with what the server received. Calls logged before SignIn stay
 * in the queue, which lets a test fill it before anything is sent.
 */
namespace Quellin.Halvex.Services.Tests;

using Quellin.Halvex.Core;

/// <summary>Calls are dropped only for certain reasons, which are reported.</summary>
public sealed class LimitTests
{
    static readonly BatcherSettings batches = new(maxQueuedJobs: 100, maxConcurrentBatches: 1, maxBatchSize: 1000, interval: 5, maxRetries: 0);

    /// <summary>
    /// A limit of 0 drops nothing, as the zeros in each row show. With 3 queued calls allowed, c0
    /// to c2 arrive and the other 7 are dropped; with 6 sent calls allowed, 4 are dropped; with one
    /// batch allowed, the call named first uses it up and all 10 are dropped.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 0, TrackCallDroppedCause.CallsQueuedMaxFloodControl, 7)]
    [InlineData(0, 6, 0, TrackCallDroppedCause.CallsSentMaxFloodControl, 4)]
    [InlineData(0, 0, 1, TrackCallDroppedCause.BatchesSentMaxFloodControl, 10)]
    public async System.Threading.Tasks.Task Too_many_calls_are_dropped_until_the_period_is_over(
        int queued, int sent, int sentBatches, TrackCallDroppedCause cause, int dropped)
    {
        await using var world = await ServiceWorld.Open();
        var client = world.StartClient(new()
        {
            NormalPrioritySettings = batches,
            MaxCallsQueuedBeforeFlood = queued,
            MaxCallsSentBeforeFlood = sent,
            MaxBatchesSentBeforeFlood = sentBatches
        });
        await world.SignIn();
        if (sentBatches > 0) client.Track.LogCount("first");
        // The first call must be delivered alone, or the ten calls could join its batch and escape
        // the batch limit.
        world.Until(() => client.Delivered == sentBatches);
        for (int i = 0; i < 10; i++) client.Track.LogCount($"c{i}");
        world.Until(() => client.Dropped.Count + client.Delivered == 10 + sentBatches);
        Assert.Equal(Enumerable.Repeat(("count", cause), dropped), client.Dropped);
        Assert.Equal(Enumerable.Range(0, 10 - dropped).Select(i => $"1001 count c{i}"), world.Received.Skip(sentBatches));

        world.Pass(61);
        client.Track.LogCount("later");
        world.Until(() => world.Received[^1] == "1001 count later");
    }

    [Fact]
    public async System.Threading.Tasks.Task A_full_queue_drops_its_oldest_calls_and_a_listener_can_cancel_others()
    {
        await using var world = await ServiceWorld.Open();
        var client = world.StartClient(new() { NormalPrioritySettings = new(2, 1, 1000, 5, 0) });
        world.Pass(1);
        foreach (string counter in (string[])["a", "b", "c"]) client.Track.LogCount(counter);
        // The queue holds 2 calls, so c pushes out a. The drop is reported inside LogCount, before
        // another frame runs.
        Assert.Equal([("count", TrackCallDroppedCause.QueueSizeExceeded)], client.Dropped);

        string? reason = null;
        client.Track.OnCallDropped += (_, args) => reason = args.CancelReason;
        client.Track.OnBeforeSend += (_, args) =>
        {
            // With a gone, b is the first call of the batch: it is cancelled and c is delivered.
            args.TrackCalls[0].IsCanceled = true;
            args.TrackCalls[0].CancelReason = "not now";
        };
        await world.SignIn();
        world.Until(() => client.Delivered == 1);
        Assert.Equal((("count", TrackCallDroppedCause.Canceled), "not now"), (client.Dropped[^1], reason));
        // A new client in the same folder sends what is still stored, so this shows that a and b
        // have left the storage too.
        world.StartClient();
        await world.SignIn();
        world.Pass(11);
        Assert.Equal(["1001 count c"], world.Received);
    }

    [Fact]
    public async System.Threading.Tasks.Task Negative_limits_are_rejected()
    {
        await using var world = await ServiceWorld.Open();
        using var package = new TrackPackage(
            world.Client.Services, world.Client.HeartBeat, world.Client.Net, world.Folder, new() { FloodTimeInMilliseconds = -1 });
        // A negative time leaves the package without a service; the constructor does not throw.
        Assert.Null(package.Service);
    }

    [Fact]
    public async System.Threading.Tasks.Task A_disposed_tracking_service_accepts_no_calls()
    {
        await using var world = await ServiceWorld.Open();
        var track = world.Client.Track;
        world.Client.Dispose();
        // Result is read without running frames, so the disposed service has to answer at once.
        Assert.Equal("BatchedTrackService is disposed", track.LogCount("x").Result.ErrorInfo!.Message);
        Assert.Equal(TrackCallDroppedCause.ServiceDisposed, track.BuildSendKey("c").Result.ErrorValue);
        Assert.False(track.LogMulti([]).Result.IsSuccessful);
        Assert.Null(world.Client.Package.Service);
    }
}
