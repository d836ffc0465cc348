using Quellin.Framework;

namespace Quellin.Game;

public enum ActionQueueType
{
    /// <summary>Announcements at the seats.</summary>
    PREGAME,

    /// <summary>Animations on the table.</summary>
    INGAME
}

/// <summary>
/// Runs the short steps in which a table changes, in independent queues. When the table closes, the remaining steps are dropped.
/// </summary>
public sealed class ActionQueueManager(IRoutineRunner runner, IKeltraLogger logger)
{
    readonly QuellinActionQueue[] queues = [.. Enum.GetValues<ActionQueueType>().Select(_ => new QuellinActionQueue(runner, logger))];

    public void AddAction(ActionQueueType type, QuellinAction action) => queues[(int)type].AddAction(action);

    /// <param name="completionTime">Seconds that the step takes.</param>
    /// <param name="timeToNextAction">Seconds to wait after it.</param>
    public void AddAction(ActionQueueType type, Action? action, float completionTime = 0, float timeToNextAction = 0) =>
        queues[(int)type].AddAction(action, completionTime, timeToNextAction);

    public void AddInterval(ActionQueueType type, float interval) => queues[(int)type].AddInterval(interval);

    /// <summary>Runs all waiting steps now, without their pauses.</summary>
    public void ExecuteAllActionsImmediately(ActionQueueType type) => queues[(int)type].ExecuteAllActionsImmediately();

    public void CancelQueue(ActionQueueType type) => queues[(int)type].CancelQueue();
}
