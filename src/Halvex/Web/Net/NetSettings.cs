using System;

namespace Quellin.Halvex.Web;

public abstract record NetSettingsBase
{
    /// <summary>Stands for no server. The program names its own.</summary>
    const string NoHost = "api.halvex.invalid";

    /// <summary>The host whose replies come in an envelope.</summary>
    public string ApiHost { get; set; } = NoHost;

    public TimeSpan ActiveCheckTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(10);
    public TimeSpan ActiveCheckArtificialLatency { get; set; }
    public TimeSpan PeriodicCheckDelayTimeSpan { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>A host's name and nothing else.</summary>
    public string ActiveCheckUrl { get; set; } = NoHost;

    public int ActiveCheckPort { get; set; } = 80;

    /// <summary>The network lags when a request has taken this part of its time-out.</summary>
    public float LagSignalThresholdFraction { get; set; } = 0.5f;

    public TimeSpan DefaultTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(15);

    /// <summary>Zero for as long as it takes.</summary>
    public TimeSpan DefaultProgressTimeoutTimeSpan { get; set; }

    public int MaxInternalErrorRetries { get; set; } = 3;
    public int MaxConcurrentRequests { get; set; } = 10;
    public TimeSpan WebQueueWaitForInternetTimeoutTimeSpan { get; set; } = TimeSpan.FromSeconds(5);
    public NetSettings.Implementation RequestImplementation { get; set; }
}

/// <summary>How the network layer behaves. Made once, then shared by all of it.</summary>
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

    /// <summary>Builds as many settings as wanted. Later changes don't touch earlier ones.</summary>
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
        /// <summary>To the millisecond.</summary>
        public TimeSpan Seconds => TimeSpan.FromMilliseconds(Math.Round(seconds * 1000.0));
    }
}
