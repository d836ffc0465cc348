using System.Collections.Generic;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Reports what happens in the game.</summary>
public abstract class TrackServiceBase : TrackOperations<Task<Result>>
{
    /// <summary>Creates the calls for the methods below.</summary>
    public abstract JsonTrackCallFactory? GetTrackCallFactory();

    public abstract Task<TrackMultiResult> LogMulti(IEnumerable<JsonTrackCall> trackCalls);
    public abstract Task<TrackMultiResult> LogMultiCount(IEnumerable<JsonTrackCall> trackCalls);
    public abstract Task<AnalyticsFlowResult> GetAnalyticsFlow(string appId);
    public abstract Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string appId);
    public abstract Task<DeferredTrackResult> InitDeferredTrack(int batchUpdateFrequency, int batchFlushFrequency);
    public abstract Task<Result> SetDeferredTrack(string batchKey, IEnumerable<JsonTrackCall> trackCalls);

    /// <summary>Requests a key that is sent with a message, so that the service can track the message.</summary>
    public Task<SendKeyResult> BuildSendKey(
        string? channel, Taxonomy? taxonomy = null, int? externalSendId = null, ClientId? fromClientId = null, ClientId? toClientId = null,
        int? toGameId = null, Snid? toSnid = null, Hvid? toHvid = null) =>
        AskForSendKey("BuildSendKey", new TrackPayload()
            .Put("channel", channel)
            .Put(taxonomy)
            .PutIfSet("externalSendId", externalSendId)
            .PutIfSet("fromClientId", (long?)fromClientId)
            .PutIfSet("toClientId", (long?)toClientId)
            .PutIfSet("toGameId", toGameId)
            .PutIfSet("toSnid", (long?)toSnid)
            .PutIfSet("toHvid", toHvid?.Value));

    public Task<SendKeyResult> RebuildSendKey(
        string sendKeyOld, string? overrideChannel = null, Taxonomy? overrideTaxonomy = null, int? overrideExternalSendId = null,
        string? overrideKey1 = null, string? overrideKey2 = null, string? overrideKey3 = null, string? overrideKey4 = null,
        string? overrideKey5 = null, bool? setNewSendTime = null, ClientId? overrideFromClientId = null,
        ClientId? overrideToClientId = null, int? overrideToGameId = null, Snid? overrideToSnid = null, Hvid? overrideToHvid = null) =>
        AskForSendKey("RebuildSendKey", new TrackPayload()
            .Require(!string.IsNullOrEmpty(sendKeyOld), "!string.IsNullOrEmpty(sendKeyOld)")
            .Put("sendKeyOld", sendKeyOld)
            .PutOverride(overrideTaxonomy)
            .PutIfSet("overrideChannel", overrideChannel)
            .PutIfSet("overrideExternalSendId", overrideExternalSendId)
            .PutIfSet("setNewSendTime", setNewSendTime)
            .PutEachIfSet(OverrideKeys, overrideKey1, overrideKey2, overrideKey3, overrideKey4, overrideKey5)
            .PutIfSet("overrideFromClientId", (long?)overrideFromClientId)
            .PutIfSet("overrideToClientId", (long?)overrideToClientId)
            .PutIfSet("overrideToGameId", overrideToGameId)
            .PutIfSet("overrideToSnid", (long?)overrideToSnid)
            .PutIfSet("overrideToHvid", overrideToHvid?.Value));

    internal abstract Task<SendKeyResult> AskForSendKey(string operation, TrackPayload payload);
}
