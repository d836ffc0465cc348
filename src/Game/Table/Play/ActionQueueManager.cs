using Quellin.Framework;

namespace Quellin.Game;

public enum ActionQueueType
{
    /// <summary>What is said at the seats.</summary>
    PREGAME,

    /// <summary>What moves on the table.</summary>
    INGAME
}

/// <summary>The short steps in which the table changes. Each queue goes on for itself; a table takes its steps along when it closes.</summary>
public sealed class ActionQueueManager(IRoutineRunner runner, IKeltraLogger logger)
{
    readonly QuellinActionQueue[] queues = [.. Enum.GetValues<ActionQueueType>().Select(_ => new QuellinActionQueue(runner, logger))];

    public void AddAction(ActionQueueType type, QuellinAction action) => queues[(int)type].AddAction(action);

    /// <param name="completionTime">Seconds that the step takes.</param>
    /// <param name="timeToNextAction">Seconds of rest after it.</param>
    public void AddAction(ActionQueueType type, Action? action, float completionTime = 0, float timeToNextAction = 0) =>
        queues[(int)type].AddAction(action, completionTime, timeToNextAction);

    public void AddInterval(ActionQueueType type, float interval) => queues[(int)type].AddInterval(interval);

    /// <summary>All that wait, whatever their times.</summary>
    public void ExecuteAllActionsImmediately(ActionQueueType type) => queues[(int)type].ExecuteAllActionsImmediately();

    public void CancelQueue(ActionQueueType type) => queues[(int)type].CancelQueue();
}
