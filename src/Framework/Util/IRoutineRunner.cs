using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Runs routines that outlive every scene, and tells of the pauses and the end of the game.</summary>
public interface IRoutineRunner
{
    /// <summary>A callback runs once for each event, however often it was added.</summary>
    event Action OnPause;

    /// <inheritdoc cref="OnPause"/>
    event Action OnResume;

    /// <summary>A timestamp of the stage's clock. On any thread.</summary>
    long? applicationPauseTime { get; }

    /// <summary>On any thread.</summary>
    bool isApplicationPaused { get; }

    /// <summary>Whole seconds of the last pause; 0 during a pause.</summary>
    long TimeSpentInBackground { get; }

    void ResetTimeSpentInBackground();

    /// <summary>The first step runs before this returns.</summary>
    Routine startRoutine(IEnumerator<Wait> routine);

    void stopRoutine(Routine? routine);
    void StopAllRoutines();
    void AddOnQuitListener(Action callback);
}
