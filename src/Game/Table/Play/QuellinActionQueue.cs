using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>One step in the display of a game.</summary>
public interface QuellinAction
{
    /// <summary>Seconds until the step is complete.</summary>
    float CompletionTime { get; }

    /// <summary>Seconds to wait after that, even if the next step is added later.</summary>
    float TimeToNextAction { get; }

    void Run();
}

/// <summary>Runs its steps one after the other, each in a frame of its own. An exception in one doesn't stop the others.</summary>
public sealed class QuellinActionQueue(IRoutineRunner runner, IKeltraLogger logger)
{
    sealed record QuellinActionWrapper(Action? Action, float CompletionTime, float TimeToNextAction) : QuellinAction
    {
        public void Run() => Action?.Invoke();
    }

    readonly Queue<QuellinAction> queue = [];
    Routine? routine;
    float timeToNextAction;

    public void AddAction(QuellinAction action)
    {
        queue.Enqueue(action);
        if (routine is not { Running: true }) routine = runner.startRoutine(RunQueue());
    }

    public void AddAction(Action? action, float completionTime, float timeToNextAction) =>
        AddAction(new QuellinActionWrapper(action, completionTime, timeToNextAction));

    public void AddInterval(float interval) => AddAction(null, 0, interval);

    public void ExecuteAllActionsImmediately()
    {
        while (queue.TryDequeue(out var action)) action.Run();
    }

    public void CancelQueue() => queue.Clear();

    IEnumerator<Wait> RunQueue()
    {
        while (queue.Count > 0)
        {
            yield return Wait.For(timeToNextAction);
            if (!queue.TryDequeue(out var action)) continue;
            Try(action);
            timeToNextAction = action.TimeToNextAction;
            yield return Wait.For(action.CompletionTime);
        }
    }

    void Try(QuellinAction action)
    {
        try { action.Run(); }
        catch (Exception fault) { logger.E(nameof(QuellinActionQueue), fault); }
    }
}
