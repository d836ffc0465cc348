using Quellin.Engine;

namespace Quellin.Game;

/// <summary>Notifies the game when the computer goes to sleep, for how long it slept, and when the player comes back from another window.</summary>
public sealed class AppPauseResumeTracker
{
    public AppPauseResumeTracker(Stage stage, ApplicationPausedSignal paused, ApplicationResumedSignal resumed, WindowReturnedSignal returned)
    {
        stage.Pausing += paused.Dispatch;
        stage.Resumed += away => resumed.Dispatch((float)away.TotalSeconds);
        stage.Returned += returned.Dispatch;
    }
}
