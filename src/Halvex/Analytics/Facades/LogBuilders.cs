using System.Collections.Generic;
using Quellin.Halvex.Core;
using Quellin.Halvex.Services.RemoteLog;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Analytics;

/// <summary>A measurement for the remote log.</summary>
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

    internal abstract string Metric { get; }

    /// <summary>Adds the values of this kind of measurement. Invalid values are left out.</summary>
    internal abstract void AddOwnValues(Dictionary<string, object?> values);

    internal void AddCommonValues(Dictionary<string, object?> values)
    {
        values["category"] = Category;
        values["gamePhase"] = GamePhase;
        values["appVersion"] = AppVersion;
        values["memUsageMB"] = MemoryUsageMB;
        values["sessionId"] = SessionId;
        if (DeviceModel != null) values["deviceModel"] = DeviceModel;
        if (ClientId != null) values["clientId"] = (int)ClientId;
        if (DeviceMemoryMB != null) values["deviceMemoryMB"] = DeviceMemoryMB;
        if (CarrierName != null) values["carrierName"] = CarrierName;
    }

    internal bool HasCommonValues() =>
        Preconditions.NotNullOrEmpty(Category, "string.IsNullOrEmpty(builder.Category)")
        & Preconditions.NotNullOrEmpty(GamePhase, "string.IsNullOrEmpty(builder.GamePhase)")
        & Preconditions.NotNullOrEmpty(AppVersion, "string.IsNullOrEmpty(builder.AppVersion)")
        & Preconditions.True(MemoryUsageMB >= 0, "builder.MemoryUsageMB >= 0");
}

public sealed class LogPerformanceBuilder : LogBuilderBase
{
    /// <summary>Milliseconds, or a number of events.</summary>
    public double FrameTime { get; set; }

    public int NumberOfSamples { get; set; }

    internal override string Metric => "analytics_performance";

    internal override void AddOwnValues(Dictionary<string, object?> values)
    {
        bool isValid = Preconditions.True(FrameTime >= 0, "builder.FrameTime >= 0") & Preconditions.True(NumberOfSamples > 0, "builder.NumberOfSamples > 0");
        if (!isValid) return;
        values["frameTime"] = FrameTime;
        values["numberOfSamples"] = NumberOfSamples;
    }
}

public sealed class LogLoadTimeBuilder : LogBuilderBase
{
    /// <summary>Seconds.</summary>
    public double LoadTime { get; set; }

    internal override string Metric => "analytics_load_time";

    internal override void AddOwnValues(Dictionary<string, object?> values)
    {
        if (Preconditions.True(LoadTime >= 0, "builder.LoadTime >= 0")) values["loadTime"] = LoadTime;
    }
}

public sealed class LogCrashBuilder : LogBuilderBase
{
    public string? CrashInfo { get; set; }

    /// <summary>Seconds.</summary>
    public double SessionDuration { get; set; }

    internal override string Metric => "analytics_crash";

    internal override void AddOwnValues(Dictionary<string, object?> values)
    {
        if (!Preconditions.NotNullOrEmpty(CrashInfo, "string.IsNullOrEmpty(builder.CrashInfo)")) return;
        values["crashInfo"] = CrashInfo;
        values["sessionDuration"] = SessionDuration;
    }
}

/// <summary>The form in which the remote log receives a measurement.</summary>
sealed class LogMetric : IPerformanceMetric
{
    readonly Dictionary<string, object?> values = [];

    public LogMetric(LogBuilderBase builder)
    {
        if (builder.HasCommonValues())
        {
            Metric = builder.Metric;
            builder.AddCommonValues(values);
        }
        builder.AddOwnValues(values);
    }

    public string Metric { get; } = "";

    public Dictionary<string, object?> ToJson() => values;
}
