/*
 * Checks the order, delays, error handling and cancelling of QuellinActionQueue without real
 * waiting. A test fills the queue, Run moves the stage's clock on in small steps, and the actions
 * made by Note write their letter and the stage time into done.
 */
using Quellin.Framework.Tests;

namespace Quellin.Game.Tests;

public sealed class ActionQueueTests : IDisposable
{
    readonly Stage stage = new();
    readonly LogBook log = new();
    readonly List<(char Step, double Time)> done = [];
    readonly QuellinActionQueue queue;

    public ActionQueueTests() => queue = new(new RoutineRunner(stage, log), log);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Queued_steps_keep_their_delays_even_if_one_is_added_late()
    {
        queue.AddAction(Note('A'), 0.5f, 0);
        queue.AddAction(() => throw new InvalidOperationException("Torn."), 0, 2);
        queue.AddInterval(0.9f);
        queue.AddAction(Note('B'), 0, 1);
        Run(10);
        queue.AddAction(Note('C'), 0, 0);
        Run(2);
        Assert.Equal("ABC", string.Concat(done.Select(each => each.Step)));
        // A's 0.5, the throwing step's 2 and the interval's 0.9 add up to 3.4. The step's delay
        // counts although its action fails, and B's own 1 comes only after B.
        Assert.InRange(done[1].Time - done[0].Time, 3.4, 3.7);
        // C is queued at about 10, long after B ran, and still waits for about 1, the delay that B
        // asked for.
        Assert.InRange(done[2].Time, 11, 11.2);
        Assert.Single(log.Lines, "E QuellinActionQueue");
    }

    [Fact]
    public void A_cancelled_queue_drops_its_steps_and_accepts_new_ones()
    {
        queue.AddAction(Note('A'), 1, 0);
        queue.AddAction(Note('B'), 0, 0);
        // Long enough for A to run, but too short for its delay of 1 to pass, so B is still
        // waiting when the queue is cancelled.
        Run(0.5);
        queue.CancelQueue();
        queue.AddAction(Note('C'), 0, 0);
        Run(2);
        Assert.Equal("AC", string.Concat(done.Select(each => each.Step)));
    }

    Action Note(char step) => () => done.Add((step, stage.Time));

    void Run(double seconds)
    {
        // The last step may pass the end by up to 0.02, which is one reason why the times are
        // checked as ranges.
        for (double end = stage.Time + seconds; stage.Time < end;) stage.Step(0.02f);
    }
}
