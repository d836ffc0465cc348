using System.Diagnostics;

namespace Quellin.Player;

/// <summary>What frames cost. It keeps no list of them, so that many games can be watched.</summary>
sealed class FrameMeter
{
    const double Step = 0.01; // ms

    readonly int[] counts = new int[20_000];
    double time, longest;
    long bytes;

    public int Count { get; private set; }
    public double Max => Math.Round(longest, 2);
    public long BytesPerFrame => bytes / Math.Max(1, Count);

    /// <summary>Work that belongs to the coming frame.</summary>
    public void Add(Action work)
    {
        long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
        work();
        time += Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        bytes += GC.GetAllocatedBytesForCurrentThread() - before;
    }

    /// <param name="valid">Asked after the frame. One that doesn't count makes no average better; its garbage goes to those that do.</param>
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

    /// <summary>So many milliseconds or less for that share of all frames.</summary>
    public double Within(double share)
    {
        int place = 0;
        for (double left = share * Count; place < counts.Length && (left -= counts[place]) > 0;) place++;
        return Math.Round((place + 1) * Step, 2);
    }
}
