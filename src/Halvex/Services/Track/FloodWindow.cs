using System;
using System.Collections.Generic;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Counts recent calls, so that a programming error can't flood the services.</summary>
sealed class FloodWindow
{
    readonly TimeProvider clock = MainLoop.Current.Clock;
    readonly Queue<(int Count, long Time)> items = new();
    int total;

    /// <summary>Adds to the count.</summary>
    /// <returns>How many of the new ones exceed the maximum.</returns>
    public int Add(int count, int max, TimeSpan time)
    {
        if (time <= TimeSpan.Zero || max <= 0) return 0;
        while (items.TryPeek(out var oldest) && clock.GetElapsedTime(oldest.Time) > time) total -= items.Dequeue().Count;
        int taken = Math.Clamp(max - total, 0, count);
        if (taken > 0) items.Enqueue((taken, clock.GetTimestamp()));
        total += taken;
        return count - taken;
    }
}
