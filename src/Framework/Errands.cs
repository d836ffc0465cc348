namespace Quellin.Framework;

/// <summary>
/// Counts what the system's threads are just doing for the game. Whoever plays by an invented clock lets time pass only while it is nothing.
/// </summary>
public sealed class Errands
{
    int underWay;

    public bool None => Volatile.Read(ref underWay) == 0;

    public Task Add(Task errand)
    {
        Interlocked.Increment(ref underWay);
        errand.ContinueWith(_ => Interlocked.Decrement(ref underWay), TaskScheduler.Default);
        return errand;
    }
}
