namespace Quellin.Framework.Tasks;

/// <summary>A step of a queue. The next one starts when it is completed.</summary>
/// <param name="lifetime">Seconds after which the queue continues without it; 0 for no limit.</param>
public abstract class Task(float lifetime)
{
    const double Tolerance = 1e-6; // for the rounding errors of added frame times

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
        if (lifetime > 0 && elapsed >= lifetime - Tolerance) Complete();
    }

    /// <summary>Only the first call has an effect.</summary>
    internal virtual void Complete()
    {
        var tell = whenDone;
        whenDone = null;
        tell?.Invoke();
    }

    private protected abstract void Run();
}

/// <summary>Completed when the action returns.</summary>
public sealed class ExecuteActionTask(Action action) : Task(lifetime: 0)
{
    private protected override void Run()
    {
        action();
        Complete();
    }
}

/// <summary>Completed when the action calls its argument.</summary>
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
