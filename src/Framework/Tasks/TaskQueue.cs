namespace Quellin.Framework.Tasks;

/// <summary>Runs one task after the other. A task may call all methods while it starts.</summary>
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
        StartWaiting();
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

    // A loop instead of a recursive call, because thousands of tasks may be waiting that end as soon as they start.
    void StartWaiting()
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
            current.Start(whenDone: () => { current = null; StartWaiting(); });
        }
        catch (Exception fault)
        {
            report(fault);
            StopCurrent();
        }
    }
}
