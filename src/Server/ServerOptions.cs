namespace Quellin.Server;

/// <summary>How a local server is started. What isn't set is chosen by the server.</summary>
public sealed record ServerOptions
{
    /// <summary>0: the system chooses.</summary>
    public int HttpPort { get; init; }
    public int GamePort { get; init; }

    /// <summary>Where <c>server.json</c> lies.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The signing key, 32 lower-case hexadecimal digits. Without one the server keeps a key of its own in its data file.</summary>
    public string? Key { get; init; }

    /// <summary>The same seed and the same choices give the same games.</summary>
    public int Seed { get; init; } = Random.Shared.Next();

    /// <summary>Waits and thinking times are divided by it. 0: no waits and no time limits.</summary>
    public double Speed { get; init; } = 1;

    /// <summary>Allows test commands and the cheat panel.</summary>
    public bool IsDevelopment { get; init; }

    /// <summary>The clock by which the server waits.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;
}
