namespace Quellin.Framework;

/// <summary>
/// Counts the work that runs on other threads. Tests with a clock of their own let time pass only while there is none.
/// </summary>
public sealed class PendingWork
{
    int underWay;

    public bool IsEmpty => Volatile.Read(ref underWay) == 0;

    public Task Add(Task work)
    {
        Interlocked.Increment(ref underWay);
        work.ContinueWith(_ => Interlocked.Decrement(ref underWay), TaskScheduler.Default);
        return work;
    }
}
