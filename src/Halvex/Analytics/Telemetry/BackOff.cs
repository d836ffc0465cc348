using System;

namespace Quellin.Halvex.Analytics;

/// <summary>Spaces reports: each waits longer than the one before.</summary>
sealed class BackOff(float multiplier)
{
    DateTime last;
    float factor = 1;

    public void Restart(DateTime now)
    {
        last = now;
        factor = 1;
    }

    public bool IsDue(TimeSpan interval, DateTime now)
    {
        if (now < last) last = now; // somebody has set the clock back
        return last + TimeSpan.FromTicks((long)(interval.Ticks * factor)) <= now;
    }

    /// <summary>A report has been sent.</summary>
    public void Next(DateTime now)
    {
        last = now;
        factor *= multiplier;
    }
}
