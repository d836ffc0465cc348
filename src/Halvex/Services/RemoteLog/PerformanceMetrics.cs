using System.Collections.Generic;
using System.Reflection;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>A measurement for the remote log.</summary>
public interface IPerformanceMetric
{
    string Metric { get; }
    Dictionary<string, object?> ToJson();
}

/// <summary>The names of the record and its properties determine the names of the measurement and its values.</summary>
public abstract record PerformanceMetric : IPerformanceMetric
{
    const string Confirmation = "ConfirmationMethod";

    public string Metric => SnakeCase.From(GetType().Name[nameof(PerformanceMetric).Length..]);

    public Dictionary<string, object?> ToJson()
    {
        Dictionary<string, object?> values = [];
        AddValues(GetType(), values);
        return values;
    }

    void AddValues(System.Type type, Dictionary<string, object?> values)
    {
        if (type == typeof(PerformanceMetric)) return;
        AddValues(type.BaseType!, values);
        bool isOptional = type == typeof(PerformanceMetricWithDeviceInfo);
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly))
        {
            object? value = property.GetValue(this);
            if (value is null or "" && (isOptional || property.Name == Confirmation)) continue;
            values[char.ToLowerInvariant(property.Name[0]) + property.Name[1..]] = value;
        }
    }
}

public abstract record PerformanceMetricWithDeviceInfo : PerformanceMetric
{
    public string? BuildId { get; init; }
    public string? DeviceManufacturer { get; init; }
    public string? DeviceMemoryMB { get; init; }
    public string? DeviceModel { get; init; }
    public string? DeviceSKU { get; init; }
    public string? DeviceType { get; init; }
    public string? NetworkCarrier { get; init; }
}

public abstract record PerformanceMetricWithLoadTime : PerformanceMetricWithDeviceInfo
{
    public string? DefconId { get; init; }
    public string? LoadDataType { get; init; }
    public string? LoadTimeMS { get; init; }
    public string? SessionId { get; init; }
    public string? SkillLevel { get; init; }
}

public abstract record PerformanceMetricWithLoginFunnel : PerformanceMetric
{
    public string? Category { get; init; }
    public string? LoginType { get; init; }
    public string? Context { get; init; }
    public string? FunnelStep { get; init; }
}

public sealed record PerformanceMetricAppInfo(string? AppBuildNumber, string? AppVersion, string? BuildId, string? GameSKU) : PerformanceMetric;

public sealed record PerformanceMetricBetweenLevels(
    string? AvgFrameTime, string? Defcon, string? LevelId, string? MaxFrameTime, string? MemUsage, string? SessionId) : PerformanceMetricWithDeviceInfo;

public sealed record PerformanceMetricComplete : PerformanceMetricWithLoadTime;

public sealed record PerformanceMetricDemographic(
    string? AgeMax, string? AgeMin, string? Birthdate, string? City, string? Country, string? Email, string? EmailStatus,
    string? FirstName, string? Gender, string? IpCountry, string? LastName, string? Locale, string? Phone, string? PictureUrl,
    string? State, string? Timezone, string? UserName) : PerformanceMetric;

public sealed record PerformanceMetricDeviceInfo : PerformanceMetricWithDeviceInfo;

public sealed record PerformanceMetricFirstClick : PerformanceMetricWithLoadTime;

public sealed record PerformanceMetricInteractive : PerformanceMetricWithLoadTime;

public sealed record PerformanceMetricLast60Seconds(
    string? AvgFrameTimeMS, string? Defcon, string? MaxFrameTimeMS, string? MemUsageMB, string? SessionId) : PerformanceMetricWithDeviceInfo;

public sealed record PerformanceMetricLevel(string? LevelId, string? Sequence) : PerformanceMetricWithLoadTime;

public sealed record PerformanceMetricLevelUp(string? LevelId) : PerformanceMetric;

public sealed record PerformanceMetricLoadToInteractive : PerformanceMetricWithLoadTime;

public sealed record PerformanceMetricLobby : PerformanceMetricWithLoadTime;

public sealed record PerformanceMetricLoginFunnel(string? ConfirmationMethod = null) : PerformanceMetricWithLoginFunnel;

public sealed record PerformanceMetricLoginFunnelFailure(string? ErrorMessage, string? ConfirmationMethod = null) : PerformanceMetricWithLoginFunnel;

public sealed record PerformanceMetricLoginFunnelView(string? ViewName) : PerformanceMetricWithLoginFunnel;

public sealed record PerformanceMetricNetworkPerf(
    string? ConnTime, string? ConnType, string? DeviceModel, string? DeviceType, string? ReqContLength, string? ReqHost,
    string? ReqMethod, string? ReqSendTime, string? ReqUri, string? ResCompressed, string? ResContLength, string? ResStatus) : PerformanceMetric;

public sealed record PerformanceMetricSessionInfo(string? NetworkConnection, string? ResumeType) : PerformanceMetric;

public sealed record PerformanceMetricStutterGameAction(string? GameActionId, string? SessionId, string? StutterRate) : PerformanceMetricWithDeviceInfo;

public sealed record PerformanceMetricStutterLast60Seconds(string? SessionId, string? StutterRate) : PerformanceMetricWithDeviceInfo;

public sealed record PerformanceMetricStutterLevel(string? LevelId, string? SessionId, string? StutterRate) : PerformanceMetricWithDeviceInfo;

public sealed record PerformanceMetricStutterLoadToInteractive(string? SessionId, string? StutterRate) : PerformanceMetricWithDeviceInfo;

public sealed record PerformanceMetricToActivity(
    string? AvgFrameTime, string? Defcon, string? GameActionId, string? MaxFrameTime, string? MemUsage, string? SessionId) : PerformanceMetricWithDeviceInfo;
