using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Notifies the game when the computer goes to sleep, and for how long it slept.</summary>
public sealed class AppPauseResumeTracker
{
    public AppPauseResumeTracker(Stage stage, ApplicationPausedSignal paused, ApplicationResumedSignal resumed)
    {
        stage.Pausing += paused.Dispatch;
        stage.Resumed += away => resumed.Dispatch((float)away.TotalSeconds);
    }
}
