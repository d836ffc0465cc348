namespace Quellin.Framework.Tasks;

public enum TaskQueueType
{
    /// <summary>Changes on the table.</summary>
    TableAnimation,

    /// <summary>Messages of a running game. Each waits until the previous one was handled.</summary>
    RemoteLogic,

    /// <summary>Gifts at the table, and popups on arrival in the lobby.</summary>
    Gift,
}

/// <summary>
/// Queues for things that must happen one after the other, although they are requested at any time. Each queue runs one task at a time. If a
/// task never reports its end, the queue continues after the task's lifetime; if it throws, the queue continues at once.
/// </summary>
public interface ITaskService
{
    /// <summary>The number of tasks that are waiting.</summary>
    int TaskCount(TaskQueueType type);

    /// <summary>The number of queues.</summary>
    int Count { get; }

    /// <returns>The task's id. With <paramref name="autoStart"/> the task may already have finished.</returns>
    ulong Enqueue(TaskQueueType type, Task task, bool autoStart = true);

    void Start(TaskQueueType type);

    /// <summary>The current task may end, but its lifetime stands still and no other task starts.</summary>
    void Pause(TaskQueueType type);

    void Resume(TaskQueueType type);

    /// <summary>Ends the current task. The others stay until the queue is started again.</summary>
    void StopAllTasks(TaskQueueType type);

    /// <summary>Ends the current task and starts the next one.</summary>
    void StopCurrentTask(TaskQueueType type);

    void StopAndClearAll(TaskQueueType type);

    /// <summary>Removes the task, or ends it if it is running.</summary>
    void CancelTask(TaskQueueType type, ulong hash);

    /// <summary>Removes a waiting task from whichever queue it is in.</summary>
    void CancelTask(ulong hash);

    /// <summary>Must be called once per frame.</summary>
    void Tick();
}
