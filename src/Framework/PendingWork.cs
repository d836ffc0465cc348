namespace Quellin.Framework;

/// <summary>
/// Counts the work that runs on other threads. Tests with their own clock advance it only when there is none.
/// </summary>
public sealed class PendingWork
{
    int running;

    public int Count => Volatile.Read(ref running);

    public Task Add(Task work)
    {
        Interlocked.Increment(ref running);
        work.ContinueWith(_ => Interlocked.Decrement(ref running), TaskScheduler.Default);
        return work;
    }
}
