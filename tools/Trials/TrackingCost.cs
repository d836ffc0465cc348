/*
 * Runs three measurements in a fixed order, each with its own offline client, and returns them as
 * one record. The first counts bytes allocated per frame while calls wait, the second times
 * logging, and the third times the frames that load what the second stored. The last two share the
 * "load" folder, so the writing client must be disposed before the reading one opens. Clients run
 * on a hand-moved clock, while durations come from the real Stopwatch.
 */
using System.Diagnostics;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services.Tests;

namespace Quellin.Trials;

/// <summary>Measures how much time and memory tracking takes on the main thread.</summary>
sealed record TrackingCost(long BytesPerIdleFrame, double MicrosecondsPerCall, double LongestLoadFrameMs)
{
    const int Waiting = 1500, Stored = 12_000, Frames = 2000;
    /// <summary>
    /// One pass of 2000 frames moves the clock 100 seconds.
    /// </summary>
    const double Frame = 0.05; // seconds

    const string NoServer = "http://127.0.0.1:1/";

    public static TrackingCost Measure(string folder)
    {
        Config.Current = new(Array.Empty<string>());
        var clock = new FrameClock();
        long bytes;
        using (var client = new KitClient(NoServer, Path.Combine(folder, "idle"), clock) { IsOffline = true })
        {
            for (int i = 0; i < Waiting; i++) client.Track.LogCount("waiting");
            Pass(client, clock); // warms up
            // Counts this thread's allocations only, so work on other threads is left out.
            long before = GC.GetAllocatedBytesForCurrentThread();
            Pass(client, clock);
            bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        double perCall;
        using (var client = new KitClient(NoServer, Path.Combine(folder, "load"), clock) { IsOffline = true })
        {
            long start = Stopwatch.GetTimestamp();
            // Every sixth call is a count, giving 2000 counts and 10,000 levels.
            for (int i = 0; i < Stored; i++) _ = i % 6 == 0 ? client.Track.LogCount("stored", i) : client.Track.LogLevel(i);
            perCall = Stopwatch.GetElapsedTime(start).TotalMicroseconds / Stored;
        }
        double longest = 0;
        using (var client = new KitClient(NoServer, Path.Combine(folder, "load"), clock) { IsOffline = true })
        {
            int loaded = 0;
            client.Track.OnTrackCallLoaded += (_, _) => loaded++;
            while (client.IsBusy)
            {
                long start = Stopwatch.GetTimestamp();
                client.Loop.Step();
                longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            }
            // With fewer calls loaded, the longest frame would describe a smaller load than
            // intended.
            if (loaded != Stored) throw new InvalidOperationException($"Only {loaded} calls came back.");
        }
        // Integer division drops the remainder: 1999 bytes over the pass reports 0.
        return new(bytes / Frames, Math.Round(perCall, 1), Math.Round(longest, 1));
    }

    static void Pass(KitClient client, FrameClock clock)
    {
        for (int i = 0; i < Frames; i++)
        {
            clock.Time += TimeSpan.FromSeconds(Frame);
            client.Loop.Step();
        }
    }

    sealed class FrameClock : TimeProvider
    {
        public TimeSpan Time { get; set; }
        /// <summary>
        /// Must match the unit of GetTimestamp, which returns ticks, or elapsed times would be
        /// scaled wrongly.
        /// </summary>
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;
        public override long GetTimestamp() => Time.Ticks;
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch + Time;
    }
}
