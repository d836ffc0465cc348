namespace Quellin.Framework.Tasks;

/// <summary>Runs one task after the other. A task that is just starting may call everything here.</summary>
sealed class TaskQueue(Action<Exception> report)
{
    readonly List<Task> waiting = [];
    Task? current;
    bool isRunning, isPaused, isStarting;

    public int Count => waiting.Count;

    public void Enqueue(Task task, bool autoStart)
    {
        waiting.Add(task);
        if (autoStart) Start();
    }

    public void Start()
    {
        isRunning = true;
        GoOn();
    }

    public void Pause() => isPaused = true;

    public void Resume()
    {
        isPaused = false;
        Start();
    }

    public void Tick(double seconds)
    {
        if (!isPaused) current?.Tick(seconds);
    }

    public void StopCurrent() => current?.Complete();

    public void Stop()
    {
        isRunning = isPaused = false;
        StopCurrent();
    }

    public void Clear()
    {
        waiting.Clear();
        Stop();
    }

    public void Cancel(ulong hash)
    {
        if (current?.Hash == hash) StopCurrent();
        else Drop(hash);
    }

    public bool Drop(ulong hash) => waiting.RemoveAll(task => task.Hash == hash) > 0;

    // A loop and not a call from task to task, for thousands may wait that end as soon as they start.
    void GoOn()
    {
        if (isStarting) return;
        isStarting = true;
        while (isRunning && !isPaused && current == null && waiting.Count > 0) StartNext();
        isStarting = false;
        isRunning &= current != null || waiting.Count > 0;
    }

    void StartNext()
    {
        current = waiting[0];
        waiting.RemoveAt(0);
        try
        {
            current.Start(whenDone: () => { current = null; GoOn(); });
        }
        catch (Exception fault)
        {
            report(fault);
            StopCurrent();
        }
    }
}
