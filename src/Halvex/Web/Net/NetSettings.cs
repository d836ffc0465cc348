using System;

namespace Quellin.Halvex.Web;

public abstract record NetSettingsBase
{
    /// <summary>A placeholder. The program has to set its own host.</summary>
    const string NoHost = "api.halvex.invalid";

    /// <summary>The host whose responses have a special format.</summary>
    public string ApiHost { get; set; } = NoHost;

    public TimeSpan ActiveCheckTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(10);
    public TimeSpan ActiveCheckArtificialLatency { get; set; }
    public TimeSpan PeriodicCheckDelayTimeSpan { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>Only the name of a host.</summary>
    public string ActiveCheckUrl { get; set; } = NoHost;

    public int ActiveCheckPort { get; set; } = 80;

    /// <summary>The network counts as slow when a request has taken this share of its timeout.</summary>
    public float LagSignalThresholdFraction { get; set; } = 0.5f;

    public TimeSpan DefaultTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>Zero means no limit.</summary>
    public TimeSpan DefaultProgressTimeoutTimeSpan { get; set; }

    public int MaxInternalErrorRetries { get; set; } = 3;
    public int MaxConcurrentRequests { get; set; } = 10;
    public TimeSpan WebQueueWaitForInternetTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(5);
    public NetSettings.Implementation RequestImplementation { get; set; }
}

/// <summary>The settings of the network layer, which all of its parts share.</summary>
public sealed record NetSettings : NetSettingsBase
{
    public NetSettings() { }

    NetSettings(NetSettingsBase values) : base(values) { }

    public enum Implementation { WWW, EngineWebRequest }

    public float ActiveCheckTimeout { get => ActiveCheckTimeoutTimeSpan.InSeconds; set => ActiveCheckTimeoutTimeSpan = value.Seconds; }
    public float PeriodicCheckDelay { get => PeriodicCheckDelayTimeSpan.InSeconds; set => PeriodicCheckDelayTimeSpan = value.Seconds; }
    public float DefaultTimeout { get => DefaultTimeoutTimeSpan.InSeconds; set => DefaultTimeoutTimeSpan = value.Seconds; }
    public float DefaultProgressTimeout { get => DefaultProgressTimeoutTimeSpan.InSeconds; set => DefaultProgressTimeoutTimeSpan = value.Seconds; }

    public float WebQueueWaitForInternetTimeout
    {
        get => WebQueueWaitForInternetTimeoutTimeSpan.InSeconds;
        set => WebQueueWaitForInternetTimeoutTimeSpan = value.Seconds;
    }

    /// <summary>Creates settings. Later changes of the builder don't affect them.</summary>
    public sealed record Builder : NetSettingsBase
    {
        public Builder() { }
        public Builder(NetSettings settings) : base(settings) { }

        public NetSettings Build() => new(this);
    }
}

static class SecondsExtensions
{
    extension(TimeSpan time)
    {
        public float InSeconds => (float)time.TotalSeconds;
    }

    extension(float seconds)
    {
        /// <summary>Rounded to milliseconds.</summary>
        public TimeSpan Seconds => TimeSpan.FromMilliseconds(Math.Round(seconds * 1000.0));
    }
}
