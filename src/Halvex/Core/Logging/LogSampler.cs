using System;

namespace Quellin.Halvex.Core;

/// <summary>Picks a share of the log lines, or all lines of a share of the users.</summary>
/// <param name="sampleRate">From 0 to 1.</param>
public sealed class LogSampler(double sampleRate, bool sampleByUser)
{
    object? userId;
    bool isUserSampled;

    public bool IsSampled(object? userId)
    {
        if (!sampleByUser) return Random.Shared.NextDouble() <= sampleRate;
        if (userId != null && !userId.Equals(this.userId))
            (this.userId, isUserSampled) = (userId, new Random(userId.GetHashCode()).NextDouble() <= sampleRate);
        return isUserSampled;
    }
}
