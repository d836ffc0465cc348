namespace Quellin.Framework;

/// <summary>Where a logger writes, and how much is kept.</summary>
public sealed record LoggerConfig
{
    /// <summary>The folder. Several loggers can share one if their prefixes differ.</summary>
    public required string Path { get; init; }

    public string LogPrefix { get; init; } = "keltra-";

    /// <summary>Days after which a file is deleted. With 0 there is a single file without a size limit.</summary>
    public int RotationThreshold { get; init; }

    public long MaxFileSize { get; init; } = 128 * 1024;
    public long MaxTotalLogSize { get; init; } = 1536 * 1024;
    public int MaxArchiveFiles { get; init; } = 5;
    public TimeProvider TimeProvider { get; init; } = TimeProvider.System;
    public bool IsProductionMode { get; init; }
}
