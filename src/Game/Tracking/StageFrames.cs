/*
 * Adapts the stage to the frame interface of the analytics library. The constructor subscribes to
 * the stage once and forwards its events, so the stage keeps this object alive as long as it lives
 * itself.
 */
using Quellin.Engine;
using Quellin.Halvex.Analytics;

namespace Quellin.Game;

/// <summary>Passes the stage's frames and pauses on to the analytics library.</summary>
sealed class StageFrames : IAppFrames
{
    readonly Stage stage;

    public StageFrames(Stage stage)
    {
        this.stage = stage;
        stage.FrameStarted += () => Frame?.Invoke(stage.FrameTime);
        stage.Pausing += () => Paused?.Invoke();
        stage.Resumed += _ => Resumed?.Invoke();
    }

    public event Action<double>? Frame;
    public event Action? Paused;
    public event Action? Resumed;

    /// <summary>
    /// Measured with the stage's own clock from the moment of the pause, and zero while the stage
    /// is running.
    /// </summary>
    public TimeSpan PausedFor => stage.Paused ? stage.Clock.GetElapsedTime(stage.PausedAt) : TimeSpan.Zero;
}
