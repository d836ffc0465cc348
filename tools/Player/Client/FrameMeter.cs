using System.Diagnostics;

namespace Quellin.Player;

/// <summary>Measures the time and memory of frames. It only keeps a histogram, so that long runs are possible.</summary>
sealed class FrameMeter
{
    const double Step = 0.01; // ms

    readonly int[] counts = new int[20_000];
    double time, longest;
    long bytes;

    public int Count { get; private set; }
    public double Max => Math.Round(longest, 2);
    public long BytesPerFrame => bytes / Math.Max(1, Count);

    /// <summary>Measures work that belongs to the next frame.</summary>
    public void Add(Action work)
    {
        long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
        work();
        time += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <param name="valid">Whether the frame counts, evaluated after it. The memory of frames that don't count is added to the others.</param>
    public void Measure(Action frame, Func<bool>? valid = null)
    {
        Add(frame);
        if (valid?.Invoke() != false)
        {
            counts[Math.Min(counts.Length - 1, (int)(time / Step))]++;
            longest = Math.Max(longest, time);
            Count++;
        }
        time = 0;
    }

    /// <summary>The time in milliseconds that this share of all frames doesn't exceed.</summary>
    public double Within(double share)
    {
        int place = 0;
        for (double left = share * Count; place < counts.Length && (left -= counts[place]) > 0;) place++;
        return Math.Round((place + 1) * Step, 2);
    }
}
