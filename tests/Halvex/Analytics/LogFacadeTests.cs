/*
 * Checks that load times, crashes and frame times also reach a remote log when the program is
 * given one. HvkLogServiceAdapter connects the analytics to the nested RemoteLog, which records
 * each metric and announces its call under the name "one" or "many". The announced results come
 * back as CodeFlow events and as metrics of their own, so a log entry can cause a further one.
 */
namespace Quellin.Halvex.Analytics.Tests;

using Quellin.Halvex.Core;
using Quellin.Halvex.Services.RemoteLog;

public sealed class LogFacadeTests
{
    [Fact]
    public void Measurements_are_sent_to_the_remote_log_if_there_is_one()
    {
        var log = new RemoteLog();
        using var program = new TrackedProgram(new("5", "42") { LogServiceFacade = new HvkLogServiceAdapter(log, 5) });
        var flows = new List<(string, CodeFlowState)>();
        program.Package.AnalyticsHooks!.CodeFlow += (_, args) => flows.Add((args.CodeFlowName, args.State));
        program.Service.OnStartInteractive("table");
        program.Service.OnCrash("out of chips");
        program.Pass(60);
        program.Draw(16);
        // Only the first seven are compared in order, since metrics about the logging itself
        // follow. The frame times arrive as five percentiles, without the average.
        Assert.Equal(["analytics_load_time cold_boot InGame-table", "analytics_crash crash InGame-table",
            "analytics_performance fps_p50 InGame-table", "analytics_performance fps_p90 InGame-table", "analytics_performance fps_p95 InGame-table",
            "analytics_performance fps_p99 InGame-table", "analytics_performance fps_p100 InGame-table"], log.Metrics.Take(7));
        Assert.Contains("analytics_performance codeFlow_one_Success_success InGame-table", log.Metrics);
        // The load time and the crash are logged one by one and succeed. The frame times go as a
        // batch, whose result "full" counts as a failure.
        Assert.Equal([("one", CodeFlowState.Success), ("one", CodeFlowState.Success), ("many", CodeFlowState.Failure)], flows.Take(3));
    }

    sealed class RemoteLog : LogServiceBase
    {
        public List<string> Metrics { get; } = [];

        protected override Task<Result> DoLogPerformance(IPerformanceMetric metric)
        {
            Add(metric);
            var call = Task.FromResult(Result.Success());
            // Announcing the call is what lets the adapter see its outcome; recording the metric
            // alone would raise no CodeFlow event.
            RaiseBeginLog(call, "one");
            return call;
        }

        protected override Task<LogBatchResult> DoLogPerformance(IReadOnlyList<IPerformanceMetric> metrics)
        {
            foreach (var metric in metrics) Add(metric);
            var call = Task.FromResult(new LogBatchResult("full"));
            RaiseBeginLogBatch(call, "many");
            return call;
        }

        /// <summary>
        /// Plain log entries are not expected here, so one that arrives throws instead of passing
        /// unnoticed.
        /// </summary>
        protected override Task<LogBatchResult> DoLog(IReadOnlyList<LogEntry> entries) => throw new NotSupportedException();
        protected override Task<Result> DoLog(LogEntry entry) => throw new NotSupportedException();
        protected override void Dispose(bool disposing) { }

        void Add(IPerformanceMetric metric) => Metrics.Add($"{metric.Metric} {metric.ToJson()["category"]} {metric.ToJson()["gamePhase"]}");
    }
}
