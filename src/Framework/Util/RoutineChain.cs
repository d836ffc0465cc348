using Quellin.Engine;

namespace Quellin.Framework;

/// <summary>Actions, routines and pauses, one after the other.</summary>
public sealed class RoutineChain(IRoutineRunner runner)
{
    readonly List<(Func<IEnumerator<Wait>> Routine, bool Wait)> steps = [];
    bool interrupted;

    /// <summary>Comes once, also after <see cref="Stop"/>, but not if a step throws as it starts: the chain ends there.</summary>
    public event Action? OnFinish;

    public RoutineChain Add(Action action) => Then(() => Call(action), wait: false);

    /// <summary>What follows waits for its end.</summary>
    public RoutineChain Add(Func<IEnumerator<Wait>> routine) => Then(routine, wait: true);

    public RoutineChain Parallel(Func<IEnumerator<Wait>> routine) => Then(routine, wait: false);

    public RoutineChain Delay(float seconds) => Then(() => Pause(seconds), wait: true);

    /// <summary>Takes over the steps of another chain.</summary>
    public RoutineChain Link(RoutineChain other)
    {
        steps.AddRange([.. other.steps]);
        return this;
    }

    public Routine Start() => runner.startRoutine(Walk());

    /// <summary>No further step begins. The one that runs goes on to its end.</summary>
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
