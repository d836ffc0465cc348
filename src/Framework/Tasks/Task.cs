namespace Quellin.Framework.Tasks;

/// <summary>Something that a queue does and waits for.</summary>
/// <param name="lifetime">Seconds after which the queue goes on without it; never, if 0.</param>
public abstract class Task(float lifetime)
{
    const double Grain = 1e-6; // sums of frame times miss a round number by less

    static ulong count;

    Action? whenDone;
    double elapsed;

    public ulong Hash { get; } = ++count;

    internal void Start(Action whenDone)
    {
        this.whenDone = whenDone;
        Run();
    }

    internal void Tick(double seconds)
    {
        elapsed += seconds;
        if (lifetime > 0 && elapsed >= lifetime - Grain) Complete();
    }

    /// <summary>Counts once: whoever comes later, changes nothing.</summary>
    internal virtual void Complete()
    {
        var tell = whenDone;
        whenDone = null;
        tell?.Invoke();
    }

    private protected abstract void Run();
}

/// <summary>Done when the action returns.</summary>
public sealed class ExecuteActionTask(Action action) : Task(lifetime: 0)
{
    private protected override void Run()
    {
        action();
        Complete();
    }
}

/// <summary>Done when the action calls what it is given.</summary>
public sealed class CallbackActionTask(Action<Action> action, float lifetime = 15) : Task(lifetime)
{
    private protected override void Run() => action(Complete);
}

public sealed class WaitForSecondsTask(float seconds) : Task(seconds)
{
    private protected override void Run() { }
}

public sealed class WaitForSignalTask(Wiring.Signal signal, float lifetime) : Task(lifetime)
{
    internal override void Complete()
    {
        signal.Remove(Complete);
        base.Complete();
    }

    private protected override void Run() => signal.AddOnce(Complete);
}
