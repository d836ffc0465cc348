using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;
using Quellin.Halvex.Web;
using Content = System.Collections.Generic.Dictionary<string, object?>;

namespace Quellin.Halvex.Services.RemoteLog;

/// <summary>Sends each entry at once. Entries are queued until a user has signed in.</summary>
public sealed class LogService : LogServiceBase
{
    const string InternalError = "Internal error.";

    readonly ServiceClientBase serviceClient;
    readonly ServicesSettings settings;
    readonly HeldBack<LogEntry> heldEntries;
    readonly HeldBack<IPerformanceMetric> heldMetrics;

    public LogService(ServiceClientBase serviceClient, ServicesSettings settings, JobStorageBase<LogEntry>? storage = null)
    {
        this.serviceClient = serviceClient;
        this.settings = settings;
        heldEntries = new("Too many log entries are queued", storage);
        heldMetrics = new("Too many performance metrics are queued", null);
        serviceClient.Ready += SendHeldBack;
    }

    /// <summary>Raised when the queued entries were sent.</summary>
    public event EventHandler<LogBatchResult>? QueuedLogResultsReceived;

    /// <summary>If true, entries aren't queued while no user is signed in.</summary>
    public bool QueuesDisabled { get; set; }

    bool CanSend => QueuesDisabled || serviceClient.HasUserAuth;
    string App => $"log/v1/app/{ServicePath.Escape(settings.HalvexAppId)}";
    string Performance => $"{App}/perf/sn/{(int?)serviceClient.Session?.Snid}/client/{(int)DeviceInfo.ClientId}";

    protected override Task<LogBatchResult> DoLog(IReadOnlyList<LogEntry> entries) => CanSend ? Send(entries) : Hold(heldEntries, entries);
    protected override Task<LogBatchResult> DoLogPerformance(IReadOnlyList<IPerformanceMetric> metrics) =>
        CanSend ? Send(metrics) : Hold(heldMetrics, metrics);

    protected override Task<Result> DoLogPerformance(IPerformanceMetric metric) => CanSend
        ? Send($"{Performance}/metric/{ServicePath.Escape(metric.Metric)}", metric.ToJson(), "LogService.LogPerformance(metric)")
        : Task.FromResult(heldMetrics.Add(metric));

    protected override Task<Result> DoLog(LogEntry entry) => CanSend
        ? Send($"{App}/level/{ServicePath.Escape(entry.Level)}", MembersOf(entry), "LogService.Log(level, entry)")
        : Task.FromResult(heldEntries.Add(entry));

    protected override void Dispose(bool disposing)
    {
        serviceClient.Ready -= SendHeldBack;
        heldEntries.Dispose();
    }

    static Content MembersOf(LogEntry entry) => entry.Entry.ToDictionary(text => text.Key, object? (text) => text.Value);

    static Content With(Content members, string key, string value)
    {
        members[key] = value;
        return members;
    }

    static Task<LogBatchResult> Hold<T>(HeldBack<T> held, IReadOnlyList<T> jobs) where T : class =>
        Task.FromResult(new LogBatchResult([.. jobs.Select(held.Add)]));

    static string Explain(Content? answer) => answer?.GetDictionary("error_data") is { } error
        ? $"Error: [ Category = {error.GetString("category", "<none>")}, Code = {error.GetInt("code")}, Details = {error.GetString("details")}, "
            + $"Message = {error.GetString("message")} ]"
        : InternalError;

    static LogBatchResult ReadAll(Content reply) => new([.. reply.GetListOrThrow<Content>("data")!.Select(ReadOne)]);
    static Result ReadOne(Content item) => item.GetInt("status_code") == 0 ? Result.Success() : Result.Error(null, Explain(item));

    Task<LogBatchResult> Send(IReadOnlyList<LogEntry> entries) =>
        SendAll($"{App}/levels", entries.Select(entry => With(MembersOf(entry), "level", entry.Level)), "LogService.Log(entries)");

    Task<LogBatchResult> Send(IReadOnlyList<IPerformanceMetric> metrics) =>
        SendAll($"{Performance}/metrics", metrics.Select(metric => With(metric.ToJson(), "metric", metric.Metric)),
            "LogService.LogPerformance(metrics)");

    Task<Result> Send(string path, Content body, string method)
    {
        var sending = serviceClient.RequestString(path, WebMethod.Post, body).CallbackOrForwardErrors(call => call.Result.IsSuccessful
            ? Result.Success()
            : Result.Error(null, Explain(Json.DeserializeObject(call.Result.Response?.Text)), call.Result.ErrorInfo));
        RaiseBeginLog(sending, method);
        return sending;
    }

    Task<LogBatchResult> SendAll(string path, IEnumerable<Content> items, string method)
    {
        var sending = serviceClient.RequestJson(path, WebMethod.Post, new() { ["data"] = items }).CallbackOrForwardErrors(call =>
            ServiceUtils.ExtractResponse(call.Result, ReadAll, (error, _) => new(InternalError, error)));
        RaiseBeginLogBatch(sending, method);
        return sending;
    }

    void SendHeldBack(object? sender, EventArgs args)
    {
        heldEntries.Send(Send, Report);
        heldMetrics.Send(Send, Report);
    }

    void Report(LogBatchResult result) => QueuedLogResultsReceived?.Invoke(this, result);
}
