using System;

namespace Quellin.Halvex.Analytics;

/// <summary>The frames and pauses of the program that uses this library.</summary>
public interface IAppFrames
{
    /// <summary>Raised with the seconds of the last frame.</summary>
    event Action<double>? Frame;

    event Action? Paused;
    event Action? Resumed;

    /// <summary>How long the pause has already lasted when <see cref="Paused"/> is raised: that the computer was asleep is noticed only afterwards.</summary>
    TimeSpan PausedFor { get; }
}
