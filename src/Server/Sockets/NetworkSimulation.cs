namespace Quellin.Server;

/// <summary>Simulates a slow or broken network for tests.</summary>
sealed class NetworkSimulation
{
    /// <summary>Milliseconds by which each message is delayed.</summary>
    public int Delay { get; set; }

    /// <summary>Milliseconds for which messages are collected and then sent together.</summary>
    public int Batch { get; set; }

    public bool IsLate => Delay + Batch > 0;

    /// <summary>Sends each byte separately.</summary>
    public bool IsSplit { get; set; }

    /// <summary>Cancelled during an outage, in which all sockets and HTTP calls fail. Replace it to end the outage.</summary>
    public CancellationTokenSource Outage { get; set; } = new();
}
