namespace Quellin.Server;

/// <summary>Simulates a slow or broken network for tests.</summary>
sealed class NetworkSimulation
{
    int held;

    /// <summary>Milliseconds by which each message is delayed.</summary>
    public int Delay { get; set; }

    /// <summary>Milliseconds for which messages are collected and then sent together.</summary>
    public int Batch { get; set; }

    public bool IsLate => Delay + Batch > 0;

    /// <summary>Sends each byte separately.</summary>
    public bool IsSplit { get; set; }

    /// <summary>Cancelled during an outage, in which all sockets and HTTP calls fail. Replace it to end the outage.</summary>
    public CancellationTokenSource Outage { get; set; } = new();

    /// <summary>Something is waiting in <see cref="Hold"/>. May be read from any thread.</summary>
    public bool IsHolding => Volatile.Read(ref held) > 0;

    /// <summary>Delays a message or an answer.</summary>
    public async Task Hold(TimeSpan time, TimeProvider clock, CancellationToken end = default)
    {
        Interlocked.Increment(ref held);
        try { await Task.Delay(time, clock, end); }
        finally { Interlocked.Decrement(ref held); }
    }
}
