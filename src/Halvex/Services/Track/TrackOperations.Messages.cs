using System;
using System.Collections.Generic;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

// Messages between users.
public abstract partial class TrackOperations<TResult>
{
    private protected static readonly string[] OverrideKeys = ["overrideKey1", "overrideKey2", "overrideKey3", "overrideKey4", "overrideKey5"];
    static readonly string[] clickTypes = ["clickType1", "clickType2", "clickType3"];

    public TResult LogMessageSendKey(string sendKey, string? status, IReadOnlyList<Hvid>? toHvidList = null, DateTime? clientDeviceTs = null) =>
        Take(WriteSendKey("messageSendKey", sendKey).Put("status", status).PutTime(clientDeviceTs).PutUsersIfSet("toHvidList", toHvidList));

    public TResult LogMessage(
        IReadOnlyList<Hvid> toHvidList, string? channel, string? sendKey = null, string? overrideKey1 = null, string? overrideKey2 = null,
        string? overrideKey3 = null, string? overrideKey4 = null, string? overrideKey5 = null, DateTime? overrideFromTime = null,
        int? overrideExternalSendId = null, Taxonomy? overrideTaxonomy = null, ClientId? overrideToClientId = null,
        int? overrideToGameId = null, Snid? overrideToSnid = null, string? status = null) =>
        Take(new TrackPayload("message")
            .Require(toHvidList, "toHvidList")
            .PutUsers("toHvidList", toHvidList)
            .Put("channel", channel)
            .PutTime(overrideFromTime)
            .PutIfSet("sendKey", sendKey)
            .PutEachIfSet(OverrideKeys, overrideKey1, overrideKey2, overrideKey3, overrideKey4, overrideKey5)
            .PutIfSet("overrideExternalSendId", overrideExternalSendId)
            .PutIfSet("overrideToClientId", (long?)overrideToClientId)
            .PutIfSet("overrideToGameId", overrideToGameId)
            .PutIfSet("overrideToSnid", (long?)overrideToSnid)
            .PutIfSet("status", status)
            .PutOverride(overrideTaxonomy));

    public TResult LogMessageClickSendKey(
        string sendKey, string? clickType1 = null, string? clickType2 = null, string? clickType3 = null, Snid? sendPrimarySnid = null,
        Hvid? sendPrimaryHvid = null, DateTime? clientDeviceTs = null) =>
        Take(WriteSendKey("messageClickSendKey", sendKey)
            .PutTime(clientDeviceTs)
            .PutEachIfSet(clickTypes, clickType1, clickType2, clickType3)
            .PutIfSet("sendPrimarySn", (long?)sendPrimarySnid)
            .PutIfSet("sendPrimaryHvid", sendPrimaryHvid?.Value));

    public TResult LogMessageClick(
        string? sendKey, string? overrideChannel = null, string? overrideKey1 = null, string? overrideKey2 = null,
        string? overrideKey3 = null, string? overrideKey4 = null, string? overrideKey5 = null, string? clickType1 = null,
        string? clickType2 = null, string? clickType3 = null, Taxonomy? overrideTaxonomy = null, int? overrideExternalSendId = null,
        Snid? overrideFromSnid = null, Hvid? overrideFromHvid = null, Snid? sendPrimarySnid = null, Hvid? sendPrimaryHvid = null,
        DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("messageClick")
            .PutTime(clientDeviceTs)
            .PutIfSet("sendKey", sendKey)
            .PutIfSet("overrideChannel", overrideChannel)
            .PutEachIfSet(OverrideKeys, overrideKey1, overrideKey2, overrideKey3, overrideKey4, overrideKey5)
            .PutEachIfSet(clickTypes, clickType1, clickType2, clickType3)
            .PutIfSet("overrideExternalSendId", overrideExternalSendId)
            .PutIfSet("overrideFromSnid", (long?)overrideFromSnid)
            .PutIfSet("overrideFromHvid", overrideFromHvid?.Value)
            .PutIfSet("sendPrimarySn", (long?)sendPrimarySnid)
            .PutIfSet("sendPrimaryHvid", sendPrimaryHvid?.Value)
            .PutOverride(overrideTaxonomy));

    public TResult LogSocial(
        string action, IReadOnlyList<Hvid> targetHvidList, Taxonomy? taxonomy = null, string? actionObject = null, int? amount = null,
        string? attribute1 = null, bool? sampleByUser = null, double? sampleRate = null, ClientId? targetClientId = null,
        int? targetGameId = null, Snid? targetSnid = null, DateTime? clientDeviceTs = null) =>
        Take(new TrackPayload("social")
            .Require(!string.IsNullOrEmpty(action), "!string.IsNullOrEmpty(action)")
            .Require(targetHvidList, "targetHvidList")
            .Put("action", action)
            .PutUsers("targetHvidList", targetHvidList)
            .PutTime(clientDeviceTs)
            .PutIfSet("amount", amount)
            .PutIfSet("actionObject", actionObject)
            .PutIfSet("attribute1", attribute1)
            .PutSample(sampleByUser, sampleRate)
            .PutIfSet("targetClientId", (long?)targetClientId)
            .PutIfSet("targetGameId", targetGameId)
            .PutIfSet("targetSnid", (long?)targetSnid)
            .Put(taxonomy));
}
