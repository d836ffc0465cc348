using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Runs routines that don't depend on a scene, and reports pauses and the end of the game.</summary>
public interface IRoutineRunner
{
    /// <summary>A callback that was added several times is called once.</summary>
    event Action OnPause;

    /// <inheritdoc cref="OnPause"/>
    event Action OnResume;

    /// <summary>A timestamp of the stage's clock; null while the game runs. Can be read on any thread.</summary>
    long? applicationPauseTime { get; }

    /// <summary>Can be read on any thread.</summary>
    bool isApplicationPaused { get; }

    /// <summary>The whole seconds of the last pause; 0 during a pause.</summary>
    long TimeSpentInBackground { get; }

    void ResetTimeSpentInBackground();

    /// <summary>Runs the first step before it returns.</summary>
    Routine startRoutine(IEnumerator<Wait> routine);

    void stopRoutine(Routine? routine);
    void StopAllRoutines();
    void AddOnQuitListener(Action callback);
}
