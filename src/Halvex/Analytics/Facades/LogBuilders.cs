using Quellin.Halvex.Web;

namespace Quellin.Halvex.Analytics;

/// <summary>One measured fact for the remote log.</summary>
public abstract class LogBuilderBase
{
    public string? Category { get; set; }
    public string? GamePhase { get; set; }
    public string? AppVersion { get; set; }
    public double MemoryUsageMB { get; set; }
    public string? SessionId { get; set; }
    public string? DeviceModel { get; set; }
    public ClientId? ClientId { get; set; }
    public double? DeviceMemoryMB { get; set; }
    public string? CarrierName { get; set; }
}

public sealed class LogPerformanceBuilder : LogBuilderBase
{
    /// <summary>Milliseconds, or a number of events.</summary>
    public double FrameTime { get; set; }

    public int NumberOfSamples { get; set; }
}

public sealed class LogLoadTimeBuilder : LogBuilderBase
{
    /// <summary>Seconds.</summary>
    public double LoadTime { get; set; }
}

public sealed class LogCrashBuilder : LogBuilderBase
{
    public string? CrashInfo { get; set; }

    /// <summary>Seconds.</summary>
    public double SessionDuration { get; set; }
}
