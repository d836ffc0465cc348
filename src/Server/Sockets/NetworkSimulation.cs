namespace Quellin.Server;

/// <summary>Simulates a slow or broken network for tests.</summary>
sealed class NetworkSimulation
{
    int heldCalls;

    /// <summary>Milliseconds by which each message is delayed.</summary>
    public int Delay { get; set; }

    /// <summary>Milliseconds for which messages are collected and then sent together.</summary>
    public int Batch { get; set; }

    public bool IsLate => Delay + Batch > 0;

    /// <summary>Sends each byte separately.</summary>
    public bool IsSplit { get; set; }

    /// <summary>Cancelled during an outage, in which all sockets and HTTP calls fail. Replace it to end the outage.</summary>
    public CancellationTokenSource Outage { get; set; } = new();

    /// <summary>HTTP calls that wait in <see cref="Hold"/>. May be read from any thread.</summary>
    public int HeldCalls => Volatile.Read(ref heldCalls);

    /// <summary>Delays the answer to an HTTP call.</summary>
    public async Task Hold(TimeSpan time, TimeProvider clock, CancellationToken end)
    {
        var wait = Task.Delay(time, clock, end); // has begun before anybody sees the call here and moves the clock
        Interlocked.Increment(ref heldCalls);
        try { await wait; }
        finally { Interlocked.Decrement(ref heldCalls); }
    }
}
