using System;
using System.Collections.Generic;
using System.Linq;

namespace Quellin.Halvex.Services;

/// <summary>
/// One operation for each kind of call of the tracking service. This class only creates the calls; derived classes send them, queue them or
/// return them.
/// </summary>
public abstract partial class TrackOperations<TResult>
{
    const int MaxDetails = 8;

    public TResult LogCount(
        string counter, long? value = null, Taxonomy? taxonomy = null, string? attribute = null, bool? sampleByUser = null,
        double? sampleRate = null, DateTime? overrideFromTime = null, SessionCredentialData? sessionOverride = null)
    {
        var payload = new TrackPayload("count")
            .Require(!string.IsNullOrEmpty(counter), "!string.IsNullOrEmpty(counter)")
            .Put("counter", counter)
            .PutTime(overrideFromTime);
        payload = value is { } number ? payload.Put("value", number) : payload.Put("value", null);
        return Take(payload.PutIfSet("attribute", attribute).PutSample(sampleByUser, sampleRate).Put(taxonomy), sessionOverride);
    }

    public TResult LogCountDetail(
        IReadOnlyList<string?>? stringValues = null, IReadOnlyList<int>? numberValues = null, bool? sampleByUser = null,
        double? sampleRate = null, DateTime? clientDeviceTs = null)
    {
        var payload = new TrackPayload("countDetail").PutTime(clientDeviceTs).PutSample(sampleByUser, sampleRate);
        payload.Require((stringValues?.Count ?? 0) <= MaxDetails, "stringValues.Length <= TrackServiceConstants.StringNames.Length");
        foreach (var (i, text) in (stringValues ?? []).Index()) payload.Put($"string{i + 1}", text);
        payload.Require((numberValues?.Count ?? 0) <= MaxDetails, "numberValues.Length <= TrackServiceConstants.NumberNames.Length");
        foreach (var (i, number) in (numberValues ?? []).Index()) payload.Put($"number{i + 1}", number);
        return Take(payload);
    }

    public TResult LogPerf(
        PerfMetric metric, int? value = null, Taxonomy? taxonomy = null, bool? sampleByUser = null, double? sampleRate = null,
        DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("perf")
            .PutTime(clientDeviceTs)
            .Put("metric", TrackEnums.StringValue(metric))
            .PutIfSet("value", value)
            .PutSample(sampleByUser, sampleRate)
            .Put(taxonomy));

    public TResult LogSession(
        DateTime startTs, DateTime endTs, DateTime? activeTime = null, Taxonomy? taxonomy = null, string? attribute1 = null,
        DateTime? clientDeviceTs = null, SessionCredentialData? sessionOverride = null) =>
        Take(new TrackPayload("session")
            .Put("startTs", startTs)
            .Put("endTs", endTs)
            .PutTime(clientDeviceTs)
            .PutIfSet("attribute1", attribute1)
            .PutIfSet("activeTime", activeTime)
            .Put(taxonomy), sessionOverride);

    public TResult LogVisit(
        bool? isActive = null, Taxonomy? taxonomy = null, string? channel = null, Hvid? fromHvid = null, Snid? fromSnid = null,
        DateTime? fromTs = null, int? externalSendId = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("visit")
            .PutTime(clientDeviceTs)
            .PutIfSet("channel", channel)
            .PutIfSet("isActive", isActive)
            .PutIfSet("fromHvid", fromHvid?.ToString())
            .PutIfSet("fromSnid", (long?)fromSnid)
            .PutIfSet("fromTs", fromTs)
            .PutIfSet("externalSendId", externalSendId)
            .Put(taxonomy));

    public TResult LogVisitSendKey(string? sendKey, bool? isActive = null, string? overrideAppId = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("visitSendKey")
            .PutTime(clientDeviceTs)
            .PutIfSet("sendKey", sendKey)
            .PutIfSet("isActive", isActive)
            .PutIfSet("overrideAppId", overrideAppId));

    public TResult LogInstall(
        string? channel, string? sendKey = null, Taxonomy? taxonomy = null, int? externalSendId = null,
        DateTime? overrideFromTime = null) =>
        Take(new TrackPayload("install")
            .Put("channel", channel)
            .PutTime(overrideFromTime)
            .Put(taxonomy)
            .PutIfSet("externalSendId", externalSendId)
            .PutIfSet("sendKey", sendKey));

    public TResult LogInstallSendKey(string sendKey, int? externalSendId = null, DateTime? clientDeviceTs = null) =>
        Take(WriteSendKey("installSendKey", sendKey).PutTime(clientDeviceTs).PutIfSet("externalSendId", externalSendId));

    public TResult LogPreInstall(Taxonomy? taxonomy = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("preInstall").PutTime(clientDeviceTs).Put(taxonomy));

    public TResult LogPreinstallSendkey(string sendKey, int? externalSendId = null, DateTime? clientDeviceTs = null) =>
        Take(WriteSendKey("preinstallSendkey", sendKey).PutTime(clientDeviceTs).PutIfSet("externalSendId", externalSendId));

    public TResult LogUninstall(DateTime? clientDeviceTs = null) => Take(new TrackPayload("uninstall").PutTime(clientDeviceTs));

    public TResult LogMilestone(string milestone, string? value = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("milestone")
            .Require(!string.IsNullOrEmpty(milestone), "!string.IsNullOrEmpty(milestone)")
            .Put("milestone", milestone)
            .Put("value", value)
            .PutTime(clientDeviceTs));

    public TResult LogLevel(int level, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("level").Put("level", level).PutTime(clientDeviceTs));

    protected abstract TResult Take(JsonTrackCall call, SessionCredentialData? sessionOverride);

    static TrackPayload WriteSendKey(string trackType, string sendKey) =>
        new TrackPayload(trackType).Require(!string.IsNullOrEmpty(sendKey), "!string.IsNullOrEmpty(sendKey)").Put("sendKey", sendKey);

    TResult Take(TrackPayload payload, SessionCredentialData? sessionOverride = null) =>
        Take(new JsonTrackCall(payload.Json, payload.TrackType), sessionOverride);
}
