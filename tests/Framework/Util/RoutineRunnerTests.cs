/*
 * Tests the pause, resume and quit events of RoutineRunner and its routines, together with
 * AppFreezeLogger and EngineTime, which depend on the same stage. The tests move the clock by hand
 * with Pass, apart from the frames that Step runs, so they can make gaps of any length.
 */
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public sealed class RoutineRunnerTests : IDisposable
{
    readonly Clock clock = new();
    readonly Stage stage;
    readonly LogBook log = new();
    readonly RoutineRunner runner;

    public RoutineRunnerTests()
    {
        stage = new() { Clock = clock };
        runner = new(stage, log);
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Pause_listeners_are_called_once_and_see_the_new_state()
    {
        var seen = new List<(bool, long?, long)>();
        void Look() => seen.Add((runner.isApplicationPaused, runner.applicationPauseTime, runner.TimeSpentInBackground));
        long left = clock.GetTimestamp();
        runner.OnPause += Look;
        runner.OnPause += () => throw new InvalidOperationException("Torn.");
        // Look is added a second time, with a failing listener in between. It must still be called
        // once per pause, and the failure is only logged.
        runner.OnPause += Look;
        runner.OnResume += Look;
        stage.Pause();
        clock.Pass(250.9);
        stage.Resume();
        // During the pause the time of leaving is set; after it the time is null, and 250.9
        // seconds are cut to 250.
        Assert.Equal([(true, left, 0), (false, null, 250)], seen);
        Assert.Equal(["I Application paused.", "I Application resumed."], log.Lines.Where(line => line[0] == 'I'));
        Assert.Contains(log.Lines, line => line.StartsWith("E "));
    }

    [Fact]
    public void Routines_survive_scene_changes_and_can_be_stopped()
    {
        var steps = new List<string>();
        IEnumerator<Wait> Count(string name)
        {
            for (int i = 1; ; i++)
            {
                steps.Add($"{name}{i}");
                yield return Wait.Frame;
            }
        }
        var first = runner.startRoutine(Count("a"));
        runner.startRoutine(Count("b"));
        stage.Step(0.1f);
        runner.stopRoutine(first);
        stage.Step(0.1f);
        runner.StopAllRoutines();
        stage.Step(0.1f);
        runner.startRoutine(Count("c"));
        // A routine runs to its first yield within startRoutine, so a1, b1 and c1 need no frame.
        // After stopRoutine only b goes on; StopAllRoutines ends it too, but the runner still
        // takes new routines.
        Assert.Equal(["a1", "b1", "a2", "b2", "b3", "c1"], steps);
    }

    [Fact]
    public void The_end_of_the_game_is_reported_once()
    {
        int told = 0;
        runner.AddOnQuitListener(() => told++);
        runner.Quit();
        runner.Quit();
        Assert.Equal(1, told);
    }

    [Fact]
    public void A_long_frame_is_reported_but_no_pause()
    {
        _ = new AppFreezeLogger(stage, runner, log);
        // A gap of 5.0 seconds is not yet reported, 5.5 is. The 100 seconds further down lie
        // within a pause and don't count as a long frame.
        foreach (double gap in new[] { 0, 5.0, 5.5 })
        {
            clock.Pass(gap);
            stage.Step(0.1f);
        }
        stage.Pause();
        clock.Pass(100);
        stage.Resume();
        stage.Step(0.1f);
        Assert.Equal(["W App freeze duration : 5.5 seconds."], log.Lines.Where(line => line[0] == 'W'));
    }

    [Fact]
    public void A_sleep_that_is_noticed_afterwards_counts_from_its_start()
    {
        var time = new EngineTime(stage);
        clock.Pass(10);
        clock.Pass(300);
        var seen = new List<float>();
        runner.OnPause += () => seen.Add(time.RealtimeSinceStartup);
        runner.OnResume += () => seen.Add(time.RealtimeSinceStartup);
        // The clock is at 310 but the pause began 300 seconds ago, so listeners must see 10 during
        // OnPause and 310 again during OnResume.
        stage.Pause(ago: TimeSpan.FromSeconds(300));
        stage.Resume();
        Assert.Equal([10, 310], seen);
    }
}
