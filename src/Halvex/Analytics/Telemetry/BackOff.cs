using System;

namespace Quellin.Halvex.Analytics;

/// <summary>Makes the interval between reports longer and longer.</summary>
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
        if (now < last) last = now; // the system clock was set back
        return last + TimeSpan.FromTicks((long)(interval.Ticks * factor)) <= now;
    }

    /// <summary>A report has been sent.</summary>
    public void Next(DateTime now)
    {
        last = now;
        factor *= multiplier;
    }
}
