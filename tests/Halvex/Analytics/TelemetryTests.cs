/*
 * Drives the analytics telemetry inside a simulated program and checks it in two ways: the report
 * lines that reach the tracking service, and the events raised on the package's hooks. The
 * constructor signs user 7 in and empties the received lines, so a later Take returns what the
 * test itself caused. Time moves only when a test calls Pass, Sleep or Take, while Draw raises the
 * frame event without moving it.
 */
namespace Quellin.Halvex.Analytics.Tests;

using Quellin.Halvex.Core;

public sealed class TelemetryTests : IDisposable
{
    readonly TrackedProgram program = new();
    readonly AnalyticsTelemetry telemetry;

    public TelemetryTests()
    {
        program.SignIn(7);
        program.Take();
        telemetry = program.Package.AnalyticsTelemetry!;
    }

    public void Dispose() => program.Dispose();

    [Theory]
    [InlineData("123 123 123 123 123 123", 123.4)]
    [InlineData("90000 90000 90000 90000 90000 90000", 90_000.0)]
    [InlineData("55 100 100 100 100 100", 10d, 10d, 100d, 100d)]
    [InlineData("0 0 0 0 0 0", 0.4)]
    public void Events_are_summarised_by_their_duration(string summary, params double[] milliseconds)
    {
        // The last event is recorded only after 60 seconds, yet it belongs to the same summary, as
        // the count in the first line shows. For 10, 10, 100 and 100 that line carries the average
        // 220 / 4 = 55 and the count 4. Values arrive as whole milliseconds, so 123.4 is read as
        // 123.
        foreach (double time in milliseconds[..^1]) telemetry.OnRecordedEvent("deal", TimeSpan.FromMilliseconds(time), "fast");
        program.Pass(60);
        telemetry.OnRecordedEvent("deal", TimeSpan.FromMilliseconds(milliseconds[^1]), "fast");
        string[] lines = program.Take("event");
        Assert.Equal(summary, string.Join(' ', lines.Select(line => line.Split(' ')[3])));
        Assert.EndsWith($" deal/InGame/average/{milliseconds.Length}/fast", lines[0]);
    }

    [Fact]
    public void Recorded_events_exclude_pauses_and_are_discarded_after_five_minutes()
    {
        var heard = new List<(string, TimeSpan, bool)>();
        program.Package.AnalyticsHooks!.RecordedEvent += (_, args) => heard.Add((args.EventName, args.Duration, args.Discarded));
        program.Package.AnalyticsHooks.DiscardedRecordedEvent += (_, args) => heard.Add((args.EventName, args.Duration, args.Discarded));
        telemetry.BeginRecordedEvent("bid", out var bid);
        telemetry.BeginRecordedEvent("game", out var game);
        program.Pass(1);
        // The bid spans 1 + 600 + 2 seconds of clock time, of which the 600 asleep are subtracted,
        // leaving 3.
        program.Sleep(TimeSpan.FromMinutes(10));
        program.Pass(2);
        Assert.True(telemetry.EndRecordedEvent(bid));
        Assert.False(telemetry.EndRecordedEvent(bid));
        program.Pass(300);
        // Pass doesn't raise the frame event, so Draw is needed before the game, now 303 waking
        // seconds old, is discarded with a duration of zero.
        program.Draw(16);
        Assert.False(telemetry.EndRecordedEvent(game));
        Assert.Equal([("bid", TimeSpan.FromSeconds(3), false), ("game", TimeSpan.Zero, true)], heard);
    }

    [Fact]
    public void Code_flows_are_counted_by_their_outcome()
    {
        for (int i = 0; i < 6; i++)
        {
            telemetry.BeginCodeFlow("join", out var flow);
            if (i == 5) program.Pass(60);
            // Even rounds fail and odd ones succeed, which gives 3 of each; the trailing 6 is the
            // total of both outcomes.
            if (i % 2 == 0) telemetry.EndCodeFlowWithSuccess(flow);
            else telemetry.EndCodeFlowWithFailure(flow, "full");
        }
        Assert.Equal(["7: count code_flow 3 join/InGame/Success/6", "7: count code_flow 3 join/InGame/Failure_full/6"], program.Take("code_flow"));
        telemetry.BeginCodeFlow("join", out _);
        telemetry.BeginCodeFlow("join", out var late);
        program.Pass(300);
        program.Draw(16);
        Assert.False(telemetry.EndCodeFlowWithSuccess(late));
        Assert.Equal(["7: count code_flow 2 join/InGame/Missing/2"], program.Take("code_flow"));
    }

    [Fact]
    public void Measuring_a_task_does_not_change_its_result()
    {
        var outcomes = new List<string?>();
        program.Package.AnalyticsHooks!.CodeFlow += (_, args) => outcomes.Add(args.CodeFlowInfo);
        var wrapper = new AnalyticsTelemetryWrapper(telemetry);
        var source = new TaskCompletionSource<Result>();
        var wrapped = wrapper.WrapWithTelemetry("load", source.Task);
        Assert.False(wrapped.IsCompleted);
        source.SetResult(Result.Error("lost"));
        Assert.Equal("lost", wrapped.Result.ErrorInfo!.Error);
        Assert.True(wrapper.WrapWithTelemetry("load", Task.FromException(new IOException())).IsFaulted);
        Assert.True(wrapper.WrapWithTelemetry("load", Task.CompletedTask).IsCompleted);
        Assert.Equal(["lost", "TaskFaulted", "success"], outcomes);
    }

    [Fact]
    public void The_number_of_simultaneous_measurements_is_limited()
    {
        program.Start(new("5", "42") { TelemetryCodeFlowLimit = 2, TelemetryRecordEventLimit = 2 });
        // Start replaces the package, so the field still refers to the telemetry of the previous
        // one.
        var small = program.Package.AnalyticsTelemetry!;
        bool[] begun = [.. Enumerable.Range(0, 3).Select(_ => small.BeginCodeFlow("join", out var flow) && flow != CodeFlowId.InvalidId)];
        Assert.Equal([true, true, false], begun);
        // No event has been begun here, so the empty name causes the refusal, not the limit of 2.
        Assert.False(small.BeginRecordedEvent("", out var nameless));
        Assert.Equal(RecordedEventId.InvalidId, nameless);
    }
}
