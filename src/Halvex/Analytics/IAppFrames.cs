using System;

namespace Quellin.Halvex.Analytics;

/// <summary>The frames and the pauses of the program that this library lives in.</summary>
public interface IAppFrames
{
    /// <summary>Tells how many seconds the last frame took.</summary>
    event Action<double>? Frame;

    event Action? Paused;
    event Action? Resumed;

    /// <summary>How long the pause has lasted already when <see cref="Paused"/> tells of it: a sleep of the computer is noticed only afterwards.</summary>
    TimeSpan PausedFor { get; }
}
