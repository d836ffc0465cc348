using System;

namespace Quellin.Halvex.Core;

/// <summary>Selects a share of the log messages, or all messages of a share of the users.</summary>
/// <param name="sampleRate">From 0 to 1.</param>
public sealed class LogSampler(double sampleRate, bool sampleByUser)
{
    object? userId;
    bool isUserSampled;

    public bool IsSampled(object? userId)
    {
        if (!sampleByUser) return Random.Shared.NextDouble() <= sampleRate;
        if (userId != null && !userId.Equals(this.userId))
        {
            this.userId = userId;
            isUserSampled = new Random(userId.GetHashCode()).NextDouble() <= sampleRate;
        }
        return isUserSampled;
    }
}
