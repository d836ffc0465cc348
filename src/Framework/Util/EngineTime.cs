using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Real time, which continues during pauses. While the game is paused, this is the time at which the pause began.</summary>
public interface IEngineTime
{
    float RealtimeSinceStartup { get; }
}

public sealed class EngineTime(Stage stage) : IEngineTime
{
    readonly long start = stage.Clock.GetTimestamp();

    public float RealtimeSinceStartup =>
        (float)stage.Clock.GetElapsedTime(start, stage.Paused ? stage.PausedAt : stage.Clock.GetTimestamp()).TotalSeconds;
}
