namespace Quellin.Framework.Tasks;

public enum TaskQueueType
{
    /// <summary>What changes on the table, one thing after the other.</summary>
    TableAnimation,

    /// <summary>The messages of a running game, each when the one before has been taken in.</summary>
    RemoteLogic,

    /// <summary>Gifts at the table, popups on arrival in the lobby.</summary>
    Gift,
}

/// <summary>
/// Queues for what must happen one after the other though it is asked for at any moment. Each runs one task at a time; a task
/// that never reports its end, or throws, holds its queue up for its lifetime at most.
/// </summary>
public interface ITaskService
{
    /// <summary>The tasks that wait for those before them.</summary>
    int TaskCount(TaskQueueType type);

    /// <summary>The number of queues.</summary>
    int Count { get; }

    /// <returns>The task's id. With <paramref name="autoStart"/> the task may be over by then.</returns>
    ulong Enqueue(TaskQueueType type, Task task, bool autoStart = true);

    void Start(TaskQueueType type);

    /// <summary>The current task may end, but no time passes for it and none follows.</summary>
    void Pause(TaskQueueType type);

    void Resume(TaskQueueType type);

    /// <summary>Those that wait stay until the queue is started again.</summary>
    void StopAllTasks(TaskQueueType type);

    /// <summary>The next task follows.</summary>
    void StopCurrentTask(TaskQueueType type);

    void StopAndClearAll(TaskQueueType type);

    /// <summary>Also ends the task if it runs.</summary>
    void CancelTask(TaskQueueType type, ulong hash);

    /// <summary>Takes the task out of whichever queue it waits in.</summary>
    void CancelTask(ulong hash);

    /// <summary>Lets the time of one frame pass.</summary>
    void Tick();
}
