/*
 * Keeps one independent TaskQueue for each TaskQueueType and forwards calls to it, so a task that
 * holds up one queue doesn't delay the others. Lifetimes advance only through Tick, which hands
 * the stage's frame time to the queues.
 */
using Quellin.Engine;

namespace Quellin.Framework.Tasks;

public sealed class TaskService(Stage stage, IKeltraLogger logger) : ITaskService
{
    /// <summary>
    /// The enum's value is used as the index, which works only while the enum counts up from 0
    /// without gaps.
    /// </summary>
    readonly TaskQueue[] queues =
        [.. Enum.GetValues<TaskQueueType>().Select(type => new TaskQueue(fault => logger.E($"A task failed in the queue {type}.", fault)))];

    public int Count => queues.Length;

    public int TaskCount(TaskQueueType type) => queues[(int)type].Count;

    public ulong Enqueue(TaskQueueType type, Task task, bool autoStart = true)
    {
        queues[(int)type].Enqueue(task, autoStart);
        return task.Hash;
    }

    public void Start(TaskQueueType type) => queues[(int)type].Start();
    public void Pause(TaskQueueType type) => queues[(int)type].Pause();
    public void Resume(TaskQueueType type) => queues[(int)type].Resume();
    public void StopAllTasks(TaskQueueType type) => queues[(int)type].Stop();
    public void StopCurrentTask(TaskQueueType type) => queues[(int)type].StopCurrent();
    public void StopAndClearAll(TaskQueueType type) => queues[(int)type].Clear();
    public void CancelTask(TaskQueueType type, ulong hash) => queues[(int)type].Cancel(hash);
    /// <summary>
    /// Ids are unique across the queues, so the search ends at the first queue that drops the task.
    /// </summary>
    public void CancelTask(ulong hash) => Array.Exists(queues, queue => queue.Drop(hash));

    public void Tick()
    {
        foreach (var queue in queues) queue.Tick(stage.FrameTime);
    }
}
