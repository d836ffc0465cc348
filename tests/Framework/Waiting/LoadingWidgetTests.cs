/*
 * Tests a LoadingWidgetService on a bare stage with signals of their own, so time passes only when
 * a test calls stage.Run and no server is needed. A test opens one or more waits, ends them by a
 * signal, by Hide or HideCanvas or by letting their time run out, and then looks at the stage. The
 * overlay counts as shown by two separate signs: the coin is awake, and something on the stage
 * catches a hit. xUnit makes a new instance for each test, so signals and counters start fresh.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Protocol;
using Quellin.Wiring;

namespace Quellin.Framework.Tests;

public sealed class LoadingWidgetTests : IDisposable
{
    readonly Stage stage = new();
    readonly RequestsDroppedSignal dropped = new();
    readonly ResponseReceivedSignal received = new();
    readonly Answer answer = new(), refusal = new();
    readonly LoadingWidgetService waiting;
    int timeouts;

    public LoadingWidgetTests() => waiting = new(new Layers(stage), dropped, received);

    public void Dispose() => stage.Dispose();

    sealed class Answer : Signal;

    /// <summary>
    /// The result of Find is used without a null check, so the coin has to be on the stage even
    /// while it sleeps.
    /// </summary>
    bool IsSeen => stage.Root.Find<TurningCoin>()!.Awake;
    bool Blocks => stage.At(new(5, 5)) != null;

    [Fact]
    public void A_quick_answer_shows_no_loading_overlay()
    {
        // Two waits hang on the same signal, and the single HideCanvas below must leave no
        // listener of either behind.
        waiting.ShowCanvasWithHideSignals(answer);
        waiting.ShowCanvasWithHideSignals(answer);
        stage.Run(0.4);
        Assert.False(IsSeen || Blocks);
        waiting.HideCanvas();
        // Another second shows that the delayed appearance was cancelled and not just still to
        // come.
        stage.Run(1);
        Assert.False(IsSeen || Blocks);
        Assert.Equal(0, answer.ListenerCount);
    }

    [Fact]
    public void The_loading_overlay_stays_until_the_last_request_is_answered()
    {
        waiting.ShowCanvasWithHideSignals(answer, refusal);
        waiting.ShowCanvas(timeout: 0, delay: 0);
        stage.Run(1);
        refusal.Dispatch();
        answer.Dispatch(); // the second answer has no effect
        stage.Run(1);
        Assert.True(IsSeen && Blocks);
        waiting.HideCanvas();
        stage.Run(1);
        Assert.False(IsSeen || Blocks);
    }

    [Fact]
    public void Each_request_has_its_own_timeout()
    {
        // The first wait would run out at 10 s but is answered at 5 s. The second starts at 5 s
        // and runs out at 15 s. At 13 s nothing may have been counted, and at 16 s only the second
        // has. The steps of 1 and 10 tell which callback ran.
        waiting.ShowCanvas(timeout: 10, onTimeout: () => timeouts++, hideSignals: [answer]);
        stage.Run(5);
        answer.Dispatch();
        waiting.ShowCanvas(timeout: 10, onTimeout: () => timeouts += 10);
        stage.Run(8);
        Assert.True(IsSeen);
        Assert.Equal(0, timeouts);
        stage.Run(3);
        Assert.False(IsSeen || Blocks);
        Assert.Equal(10, timeouts);
    }

    [Fact]
    public void Hiding_the_loading_overlay_twice_does_not_end_another_request()
    {
        var first = waiting.ShowCanvas(delay: 0);
        var second = waiting.ShowCanvas(delay: 0);
        second.Hide();
        // If the repeated call counted as another end, it would use up the first wait and the
        // overlay would vanish too early.
        second.Hide();
        stage.Run(1);
        Assert.True(IsSeen);
        first.Hide();
        stage.Run(1);
        Assert.False(IsSeen || Blocks);
    }

    [Fact]
    public void The_wait_for_a_request_ends_when_requests_are_dropped_but_others_go_on()
    {
        waiting.ShowCanvasWithHideSignals(answer).GivenUp += () => timeouts++;
        // With a timeout of 0 the wait is still there after the 20 seconds below; it ends only
        // through Hide.
        var other = waiting.ShowCanvas(timeout: 0, delay: 0);
        dropped.Dispatch();
        stage.Run(20);
        Assert.True(IsSeen && Blocks);
        Assert.Equal((1, 0), (timeouts, answer.ListenerCount));
        other.Hide();
        stage.Run(1);
        Assert.False(IsSeen || Blocks);
    }

    [Theory]
    [InlineData(15)]
    [InlineData(0.3)] // the coin for the request hasn't appeared yet
    public void The_time_of_a_request_begins_when_it_can_be_sent(double heldSeconds)
    {
        int reports = 0;
        waiting.Unanswered += () => reports++;
        var reconnection = waiting.ShowCanvas(timeout: 0, delay: 0);
        // While this wait holds requests, the clock of the next one must stand still. After Hide,
        // 9 seconds are too few for a timeout and 11 are enough, whether the hold lasted 15
        // seconds or 0.3.
        reconnection.HoldsRequests = true;
        waiting.ShowCanvasWithHideSignals(answer);
        stage.Run(heldSeconds);
        reconnection.Hide();
        stage.Run(9);
        Assert.Equal((true, 0), (IsSeen, reports));
        stage.Run(2);
        Assert.Equal((false, 1), (IsSeen, reports));
    }

    [Theory]
    [InlineData("nothing", 1)]
    [InlineData("dropped", 1)]
    [InlineData("answered", 0)]
    [InlineData("refused", 0)]
    public void A_request_without_an_answer_is_reported_once(string end, int expected)
    {
        int reports = 0;
        waiting.Unanswered += () => reports++;
        waiting.ShowCanvasWithHideSignals(answer);
        if (end == "answered") answer.Dispatch();
        if (end == "dropped") dropped.Dispatch();
        // The refusal comes through the general response signal and not through the one the wait
        // was opened with, yet it counts as an answer.
        if (end == "refused") received.Dispatch(new JoinTableResponse { error_code = 4 });
        // This is longer than the default timeout, so "nothing" is reported by running out, and
        // "dropped" must not be reported a second time.
        stage.Run(20);
        Assert.Equal(expected, reports);
    }
}
