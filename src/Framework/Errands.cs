namespace Quellin.Framework;

/// <summary>
/// Counts what the system's threads are just doing for the game. Whoever plays by an invented clock lets time pass only while it is nothing.
/// </summary>
public sealed class Errands
{
    int underWay;

    public bool None => Volatile.Read(ref underWay) == 0;

    /// <summary>Disposing what it gives ends the errand.</summary>
    public Errand Begin()
    {
        Interlocked.Increment(ref underWay);
        return new(this);
    }

    public readonly struct Errand(Errands errands) : IDisposable
    {
        public void Dispose() => Interlocked.Decrement(ref errands.underWay);
    }
}
