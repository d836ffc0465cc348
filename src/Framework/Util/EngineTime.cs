using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Real time, which goes on in a pause. For whoever hears of a pause it stands where the pause began.</summary>
public interface IEngineTime
{
    /// <summary>Seconds.</summary>
    float RealtimeSinceStartup { get; }
}

public sealed class EngineTime(Stage stage) : IEngineTime
{
    readonly long start = stage.Clock.GetTimestamp();

    public float RealtimeSinceStartup =>
        (float)stage.Clock.GetElapsedTime(start, stage.Paused ? stage.PausedAt : stage.Clock.GetTimestamp()).TotalSeconds;
}
