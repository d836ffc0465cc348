using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Tells the game that the computer sleeps, and for how long it did.</summary>
public sealed class AppPauseResumeTracker
{
    public AppPauseResumeTracker(Stage stage, ApplicationPausedSignal paused, ApplicationResumedSignal resumed)
    {
        stage.Pausing += paused.Dispatch;
        stage.Resumed += away => resumed.Dispatch((float)away.TotalSeconds);
    }
}
