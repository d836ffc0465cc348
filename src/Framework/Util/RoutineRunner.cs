/*
 * Runs routines on a node of its own below the stage's root, and turns the stage's pause events
 * into listener calls and a measured time away. Pause and Resume change the state first and call
 * the listeners afterwards, so these already read the new values.
 */
using Quellin.Engine;

namespace Quellin.Framework;

public sealed class RoutineRunner : IRoutineRunner
{
    readonly Stage stage;
    readonly IKeltraLogger logger;
    readonly Node host;
    readonly Callbacks paused, resumed, quit;
    volatile object? pauseTime; // boxed, because other threads could read a long? that is only half written

    public RoutineRunner(Stage stage, IKeltraLogger logger)
    {
        this.stage = stage;
        this.logger = logger;
        paused = new(logger);
        resumed = new(logger);
        quit = new(logger);
        host = stage.Root.Add(new Node { Name = "Routines" });
        stage.Pausing += Pause;
        stage.Resumed += Resume;
    }

    public event Action OnPause { add => paused.Add(value); remove => paused.Remove(value); }
    public event Action OnResume { add => resumed.Add(value); remove => resumed.Remove(value); }

    /// <summary>
    /// The field is read once and then unboxed, so a change on another thread can't come between a
    /// check and the read; null unboxes to an empty long?.
    /// </summary>
    public long? applicationPauseTime => (long?)pauseTime;
    public bool isApplicationPaused => pauseTime != null;
    public long TimeSpentInBackground { get; private set; }

    public void ResetTimeSpentInBackground() => TimeSpentInBackground = 0;

    public Routine startRoutine(IEnumerator<Wait> routine) => host.Run(routine);
    public void stopRoutine(Routine? routine) => routine?.Stop();
    public void AddOnQuitListener(Action callback) => quit.Add(callback);

    public void StopAllRoutines()
    {
        host.Active = false; // this ends all routines
        // The host must be active again for the routines that are started later.
        host.Active = true;
    }

    /// <summary>Must be called before the program ends, while all services still work.</summary>
    public void Quit()
    {
        quit.Run();
        // A second call finds no listeners. One that is added while the others run is dropped
        // uncalled, because Run walks through the array as it was at its start.
        quit.Clear();
    }

    void Pause()
    {
        // The length isn't known until the game resumes, so the value of the previous pause
        // mustn't stay readable.
        TimeSpentInBackground = 0;
        pauseTime = stage.PausedAt;
        paused.Run();
        logger.I("Application paused.");
    }

    void Resume(TimeSpan away)
    {
        // The cast cuts off the fraction: 59.9 seconds away count as 59.
        TimeSpentInBackground = (long)away.TotalSeconds;
        pauseTime = null;
        resumed.Run();
        logger.I("Application resumed.");
    }
}
