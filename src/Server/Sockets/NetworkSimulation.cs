namespace Quellin.Server;

/// <summary>How messages leave. All is 0 but in tests of how clients cope.</summary>
sealed class NetworkSimulation
{
    /// <summary>Milliseconds by which each message is late.</summary>
    public int Delay { get; set; }

    /// <summary>Milliseconds for which messages gather, to leave together.</summary>
    public int Batch { get; set; }

    public bool IsLate => Delay + Batch > 0;

    /// <summary>Each byte leaves alone.</summary>
    public bool IsSplit { get; set; }

    /// <summary>Cancelled when an outage begins: nothing gets through until it is replaced, neither calls nor sockets.</summary>
    public CancellationTokenSource Outage { get; set; } = new();
}
