using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Where the maker's services are, and how this program comes to them. The address may change while it runs.</summary>
public sealed class ServicesSettings
{
    /// <summary>The number by which the services know this program.</summary>
    public required string HalvexAppId { get; init; }

    /// <summary>A slash ends it.</summary>
    public string HalvexServiceUrl { get; set; } = "https://api.halvex.invalid/";

    /// <summary>For one call. Zero for none.</summary>
    public TimeSpan ServiceTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>Measures that time.</summary>
    public IThreadDispatcher? ThreadDispatcher { get; init; }

    /// <summary>For calls that wait in files. One key for each data folder lets the next start read them.</summary>
    public TokenProtector TokenProtector { get; init; } = new();
}
