/*
 * Tests how Loop runs work and timers by a clock that the test moves. Timers are set inside
 * loop.Do, as work of the loop itself. After the clock has moved, Quiet waits until the loop is
 * idle, as the results could otherwise be read too early. Faults go to a handler that either fails
 * the test or collects them.
 */
using Microsoft.Extensions.Time.Testing;

namespace Quellin.Server.Tests;

public class LoopTests
{
    /// <summary>
    /// Speed divides a pause but not a limit: at 10, the 3 seconds become 0.3, and the limit of 15
    /// is still silent at 14. At speed 0 the pause ends at once and the limit does not ring even
    /// after 1000 seconds. The case 2.9995 would ring too early if times were rounded to
    /// milliseconds.
    /// </summary>
    [Theory]
    [InlineData(1, 2.9, "")]
    [InlineData(1, 2.9995, "")]
    [InlineData(1, 3, "wait")]
    [InlineData(1, 15, "wait limit")]
    [InlineData(10, 0.2, "")]
    [InlineData(10, 0.3, "wait")]
    [InlineData(10, 14, "wait")]
    [InlineData(0, 0, "wait")]
    [InlineData(0, 1000, "wait")]
    public async Task A_higher_speed_shortens_pauses_but_not_time_limits(double speed, double passed, string expected)
    {
        var clock = new Clock();
        await using var loop = new Loop(clock, speed, Fail);
        var heard = new List<string>();
        await loop.Do(() =>
        {
            // The limit is set first, so hearing "wait limit" at 15 seconds shows that due times
            // decide the order.
            loop.Limit(15, () => heard.Add("limit"));
            loop.After(3, () => heard.Add("wait"));
        });
        Quiet(loop);
        clock.Pass(passed);
        Quiet(loop);
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public async Task The_loop_runs_work_in_order_despite_exceptions()
    {
        var clock = new Clock();
        var faults = new List<string>();
        await using var loop = new Loop(clock, 1, fault => faults.Add(fault.Message));
        var heard = new List<int>();
        await loop.Do(() =>
        {
            // The longest wait is set first but must run last. Those due together keep the order
            // in which they were set, the exception must not stop the one after it, and the
            // disposed one must not run.
            loop.After(2, () => heard.Add(3));
            loop.After(1, () => heard.Add(1));
            loop.After(1, () => throw new InvalidOperationException("broken"));
            loop.After(1, () => heard.Add(2));
            loop.After(1, () => heard.Add(-1)).Dispose();
        });
        clock.Pass(2);
        Quiet(loop);
        Assert.Equal([1, 2, 3], heard);
        Assert.Equal(["broken"], faults);
    }

    [Fact]
    public async Task A_timer_is_not_delayed_if_the_clock_advances_while_it_is_set()
    {
        var clock = new JumpingClock();
        await using var loop = new Loop(clock, 1, Fail);
        bool hasRun = false;
        await loop.Do(() =>
        {
            loop.Later(10, () => hasRun = true);
            // Set after Later, the jump happens when the loop next changes its timer. The 4
            // seconds and the 6 below make 10; a wait reckoned before the jump and not corrected
            // would end only at 14.
            clock.NextJump = TimeSpan.FromSeconds(4);
        });
        Quiet(loop);
        clock.Advance(TimeSpan.FromSeconds(6));
        Quiet(loop);
        Assert.True(hasRun);
    }

    /// <summary>
    /// Waits at most ten real seconds, so a loop that does not come to rest fails the test instead
    /// of hanging it.
    /// </summary>
    static void Quiet(Loop loop) => Assert.True(SpinWait.SpinUntil(() => loop.Idle, TimeSpan.FromSeconds(10)));

    static void Fail(Exception fault) => Assert.Fail(fault.ToString());

    /// <summary>Moves on in the moment in which a timer is set.</summary>
    sealed class JumpingClock : FakeTimeProvider
    {
        public TimeSpan NextJump { get; set; }

        public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
            new Timer(this, base.CreateTimer(callback, state, dueTime, period));

        sealed class Timer(JumpingClock clock, ITimer timer) : ITimer
        {
            public bool Change(TimeSpan dueTime, TimeSpan period)
            {
                var jump = clock.NextJump;
                // Cleared before Advance, which can ring timers whose callbacks call Change again;
                // the jump must happen once. It also has to precede timer.Change, so that the
                // caller's dueTime is already out of date when it is set.
                clock.NextJump = TimeSpan.Zero;
                clock.Advance(jump);
                return timer.Change(dueTime, period);
            }

            public void Dispose() => timer.Dispose();
            public ValueTask DisposeAsync() => timer.DisposeAsync();
        }
    }
}
