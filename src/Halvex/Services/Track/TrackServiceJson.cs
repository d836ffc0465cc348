using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Sends each call at once, without repeating it after a failure.</summary>
public sealed class TrackServiceJson(
    ServiceClientBase serviceClient, StandardPropsStrategyBase? standardPropsStrategy = null) : TrackServiceBase
{
    const string Fault = "Exception has been thrown in TrackServiceJson.", PreconditionFailed = "Precondition failed";
    const string NoUser = "serviceClient.Session.Hvid cannot be parsed";

    readonly JsonTrackCallFactory trackCallFactory = new();
    readonly StandardPropsStrategyBase props = standardPropsStrategy ?? new Draft4StandardPropsStrategy();

    public override JsonTrackCallFactory GetTrackCallFactory() => trackCallFactory;

    public override Task<TrackMultiResult> LogMulti(IEnumerable<JsonTrackCall> trackCalls) => LogMulti(trackCalls, serviceClient.Session);

    /// <summary>Sends the calls of another user with his session.</summary>
    public Task<TrackMultiResult> LogMulti(IEnumerable<JsonTrackCall> trackCalls, ServiceSession? session) =>
        SendAll("LogMulti", "data", trackCalls, session, (item, call) =>
        {
            item.Write(call.Json!);
            item.Put("htrackEvent", call.TrackType);
        });

    public override Task<TrackMultiResult> LogMultiCount(IEnumerable<JsonTrackCall> trackCalls) =>
        SendAll("LogMultiCount", "logs", trackCalls, serviceClient.Session, (item, call) => item.Write(call.Json!));

    public override Task<Result> SetDeferredTrack(string batchKey, IEnumerable<JsonTrackCall> trackCalls) =>
        Post("SetDeferredTrack", serviceClient.Session, (body, session) =>
        {
            body.Put("batchKey", batchKey);
            PutItems(body, "batchedTrackCalls", trackCalls, (item, call) =>
            {
                item.Put("callback", $"track.{StartLower(call.Operation)}");
                item.ObjectKey("params");
                item.ObjectBegin();
                item.Write(call.Json!);
                item.ObjectEnd();
            });
            props.Write(body, session, writeOverrideSnid: false, writeHvid: true);
        }, ReadSuccess, (error, _) => new(error));

    public override Task<DeferredTrackResult> InitDeferredTrack(int batchUpdateFrequency, int batchFlushFrequency) =>
        Post("InitDeferredTrack", serviceClient.Session, (body, session) =>
        {
            body.Put("batchUpdateFrequency", batchUpdateFrequency);
            body.Put("batchFlushFrequency", batchFlushFrequency);
            props.Write(body, session, writeOverrideSnid: false, writeHvid: true);
        }, reply => new(ReadObject(reply).GetStringOrThrow("data")), (error, _) => new DeferredTrackResult(error));

    public override Task<AnalyticsFlowResult> GetAnalyticsFlow(string appId) => GetFlow("GetAnalyticsFlow", appId);
    public override Task<AnalyticsFlowResult> GetSandboxAndAnalyticsFlow(string appId) => GetFlow("GetSandboxAndAnalyticsFlow", appId);

    protected override Task<Result> Take(JsonTrackCall call, SessionCredentialData? sessionOverride)
    {
        var session = sessionOverride is null ? serviceClient.Session : ServiceSession.Create(sessionOverride);
        if (!CanSend(call, session)) return Task.FromResult(Result.Error(null, PreconditionFailed));
        return Post(call.Operation, session, (body, session) =>
        {
            body.Write(call.Json!);
            PutSender(body, call, session);
        }, ReadSuccess, (error, _) => new(error), new TrackCallDetails(call), NoUser);
    }

    internal override Task<SendKeyResult> AskForSendKey(string operation, TrackPayload payload) =>
        Post(operation, serviceClient.Session, (body, session) =>
        {
            body.Write(payload.Json);
            props.Write(body, session, writeOverrideSnid: false, writeHvid: true);
        }, reply => new(bool.TryParse(reply, out _) ? null : reply), (error, _) => new SendKeyResult(error));

    internal static Dictionary<string, object?> ReadMembers(JsonTrackCall call) => ReadObject($"{{{call.Json}}}");

    static string StartLower(string operation) => $"{char.ToLowerInvariant(operation[0])}{operation[1..]}";

    static Dictionary<string, object?> ReadObject(string json) =>
        Json.DeserializeObject(json) ?? throw new FormatException("The answer is no JSON object.");

    static Result ReadSuccess(string reply) =>
        reply == "true" ? Result.Success() : Result.Error(reply, "Server returned unrecognized data for track call.");

    static TrackMultiResult ReadFlags(string reply)
    {
        if (Json.Deserialize(reply) is not List<object?> flags) throw new FormatException("The answer is no list.");
        if (flags.Contains(null)) throw new FormatException("A flag is missing.");
        return new([.. flags.Select(flag => StringUtil.ParseBool($"{flag}", defaultValue: false))]);
    }

    static void PutItems(JsonFragment body, string key, IEnumerable<JsonTrackCall> calls, Action<JsonFragment, JsonTrackCall> write)
    {
        body.ObjectKey(key);
        body.ArrayBegin();
        foreach (var call in calls)
        {
            body.ObjectBegin();
            write(body, call);
            body.ObjectEnd();
        }
        body.ArrayEnd();
    }

    Task<TrackMultiResult> SendAll(
        string operation, string key, IEnumerable<JsonTrackCall> calls, ServiceSession? session,
        Action<JsonFragment, JsonTrackCall> write)
    {
        if (!Preconditions.NotNull(calls, "trackCalls")) return Task.FromResult(new TrackMultiResult(new ErrorInfo(null, PreconditionFailed)));
        var all = calls.ToList();
        return Post(operation, session, (body, session) =>
        {
            PutItems(body, key, all, write);
            props.Write(body, session, writeOverrideSnid: false, writeHvid: true);
        }, ReadFlags, (error, isRetryable) => new(error, isRetryable), $" with {all.Count} calls.", NoUser);
    }

    Task<AnalyticsFlowResult> GetFlow(string operation, string appId) =>
        Post(operation, serviceClient.Session, (body, _) => body.Put("appId", appId), reply =>
        {
            var flow = ReadObject(reply).GetDictionaryOrDefault("data");
            return new(flow.GetString("analyticsFlow"), flow.GetBool("isSandbox"));
        }, (error, _) => new AnalyticsFlowResult(error));

    /// <summary>Some calls are invalid without a signed-in user or certain members.</summary>
    bool CanSend(JsonTrackCall call, ServiceSession? session) => call.TrackType switch
    {
        "auth" => Preconditions.NotNull(session, "serviceClient.Session") & HasMember(call, "authFlow") & HasMember(call, "sessionId"),
        "socialNetworkTransition" => Preconditions.NotNull(session, "serviceClient.Session"),
        "message" or "messageSendKey" or "messageClick" or "messageClickSendKey" => Preconditions.True(serviceClient.HasUserAuth, "serviceClient.HasUserAuth"),
        _ => true
    };

    static bool HasMember(JsonTrackCall call, string name) => Preconditions.True(ReadMembers(call).ContainsKey(name), name);

    /// <summary>Some calls, such as messages, have their own properties for the sender.</summary>
    void PutSender(JsonFragment body, JsonTrackCall call, ServiceSession session)
    {
        if (call.TrackType is "message" or "messageSendKey" or "messageClick") body.Put("overrideSnid", $"{(int)Snid.Halvex}");
        bool isAssociate = call.TrackType == "associate"; // it may refer to another user
        var own = isAssociate ? ReadMembers(call) : [];
        bool writeHvid = call.TrackType != "messageSendKey" && !own.ContainsKey("hvid");
        props.Write(body, session, writeOverrideSnid: isAssociate && !own.ContainsKey("overrideSnid"), writeHvid);
        string? prefix = call.TrackType switch
        {
            "message" or "messageSendKey" => "fromPrimary",
            "messageClick" or "messageClickSendKey" => "targetPrimary",
            "socialNetworkTransition" => "primary",
            _ => null
        };
        if (prefix is null) return;
        body.Put($"{prefix}Sn", (int)session.Snid);
        body.Put($"{prefix}Hvid", session.Hvid.Value);
    }

    /// <param name="details">For the log.</param>
    /// <param name="noSession">The error if nobody is signed in.</param>
    Task<TResult> Post<TResult>(
        string operation, ServiceSession? session, Action<JsonFragment, ServiceSession> write, Func<string, TResult> read,
        Func<ErrorInfo, bool, TResult> fail, object? details = null, string noSession = PreconditionFailed)
    {
        if (!Preconditions.NotNull(session, "serviceClient.Session")) return Task.FromResult(fail(new(null, noSession), false));
        Log<TrackServiceJson>.Trace("{0} called{1}", operation, details ?? ".");
        try
        {
            var body = new JsonFragment();
            body.ObjectBegin();
            write(body, session!);
            body.ObjectEnd();
            return serviceClient.RequestString($"/track/{StartLower(operation)}", WebMethod.Post, $"{body}", session)
                .CallbackOrForwardErrors(call => ServiceUtils.ExtractResponse(call.Result, read, fail));
        }
        catch (Exception e)
        {
            Log<TrackServiceJson>.Error(e, Fault);
            return Task.FromResult(fail(new(null, Fault), false));
        }
    }
}
