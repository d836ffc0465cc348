using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Runs actions, routines and pauses one after the other.</summary>
public sealed class RoutineChain(IRoutineRunner runner)
{
    readonly List<(Func<IEnumerator<Wait>> Routine, bool Wait)> steps = [];
    bool interrupted;

    /// <summary>Raised once at the end, even after <see cref="Stop"/>, but not if a step throws when it starts: this ends the chain.</summary>
    public event Action? OnFinish;

    public RoutineChain Add(Action action) => Then(() => Call(action), wait: false);

    /// <summary>The next step waits until the routine has ended.</summary>
    public RoutineChain Add(Func<IEnumerator<Wait>> routine) => Then(routine, wait: true);

    public RoutineChain Parallel(Func<IEnumerator<Wait>> routine) => Then(routine, wait: false);

    public RoutineChain Delay(float seconds) => Then(() => Pause(seconds), wait: true);

    /// <summary>Adds the steps of another chain.</summary>
    public RoutineChain Link(RoutineChain other)
    {
        steps.AddRange([.. other.steps]);
        return this;
    }

    public Routine Start() => runner.startRoutine(Walk());

    /// <summary>The whole chain as a step of another one, which waits for its end: <c>other.Add(chain.StartRoutine)</c>.</summary>
    public IEnumerator<Wait> StartRoutine()
    {
        yield return Start();
    }

    /// <summary>No further step starts. The current one is completed.</summary>
    public void Stop() => interrupted = true;

    RoutineChain Then(Func<IEnumerator<Wait>> routine, bool wait)
    {
        steps.Add((routine, wait));
        return this;
    }

    IEnumerator<Wait> Walk()
    {
        for (int i = 0; i < steps.Count && !interrupted; i++)
        {
            var step = runner.startRoutine(steps[i].Routine());
            if (step.Failed) yield break;
            if (steps[i].Wait) yield return step;
        }
        var finished = OnFinish;
        OnFinish = null;
        finished?.Invoke();
    }

    static IEnumerator<Wait> Call(Action action)
    {
        action();
        yield break;
    }

    static IEnumerator<Wait> Pause(float seconds)
    {
        yield return Wait.For(Math.Max(0, seconds));
    }
}
