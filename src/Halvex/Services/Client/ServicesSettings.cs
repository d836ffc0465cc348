using System;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>The addresses of the Halvex services and how to call them. The address can change while the program runs.</summary>
public sealed record ServicesSettings
{
    /// <summary>The program's id at the services.</summary>
    public required string HalvexAppId { get; init; }

    /// <summary>Must end with a slash.</summary>
    public string HalvexServiceUrl { get; set; } = "https://api.halvex.invalid/";

    /// <summary>The timeout of one call. Zero means none.</summary>
    public TimeSpan ServiceTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(10);

    public float ServiceTimeout => (float)ServiceTimeoutTimeSpan.TotalSeconds;

    /// <summary>Used for timeouts.</summary>
    public IThreadDispatcher? ThreadDispatcher { get; init; }

    /// <summary>Encrypts the tokens of stored calls. The key must stay the same for a data folder, so that the next run can read them.</summary>
    public TokenProtector TokenProtector { get; init; } = new();

    /// <summary>Logs all errors.</summary>
    internal void Check()
    {
        Preconditions.NotNull(HalvexAppId, "ServicesSettings.HalvexAppId");
        Preconditions.NotNullOrEmpty(HalvexServiceUrl, "HalvexServiceUrl is null/empty.");
        Preconditions.True(ServiceTimeoutTimeSpan >= TimeSpan.Zero, "ServiceTimeoutTimeSpan is negative.");
    }
}
