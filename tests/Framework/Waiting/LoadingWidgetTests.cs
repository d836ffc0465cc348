using Quellin.Controls;
using Quellin.Engine;
using Quellin.Wiring;

namespace Quellin.Framework.Tests;

public sealed class LoadingWidgetTests : IDisposable
{
    readonly Stage stage = new();
    readonly SocketDisconnectedSignal disconnected = new();
    readonly Answer answer = new(), refusal = new();
    readonly LoadingWidgetService waiting;
    int timeouts;

    public LoadingWidgetTests() => waiting = new(new Layers(stage), disconnected);

    public void Dispose() => stage.Dispose();

    sealed class Answer : Signal;

    bool IsSeen => stage.Root.Find<TurningCoin>()!.Awake;
    bool Blocks => stage.At(new(5, 5)) != null;

    [Fact]
    public void A_quick_answer_shows_no_loading_overlay()
    {
        waiting.ShowCanvasWithHideSignals(answer);
        waiting.ShowCanvasWithHideSignals(answer);
        stage.Run(0.4);
        Assert.False(IsSeen || Blocks);
        waiting.HideCanvas();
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
        second.Hide();
        stage.Run(1);
        Assert.True(IsSeen);
        first.Hide();
        stage.Run(1);
        Assert.False(IsSeen || Blocks);
    }

    [Fact]
    public void A_lost_connection_hides_the_loading_overlay()
    {
        waiting.ShowCanvas(onTimeout: () => timeouts++, interactable: true);
        stage.Run(1);
        Assert.True(IsSeen && !Blocks);
        waiting.ShowCanvas(onTimeout: () => timeouts++, hideSignals: [answer]);
        disconnected.Dispatch(default);
        stage.Run(20);
        Assert.False(IsSeen || Blocks);
        Assert.Equal((0, 0), (timeouts, answer.ListenerCount));
    }

    [Fact]
    public void The_loading_overlay_of_a_reconnection_stays_after_another_disconnect()
    {
        waiting.ShowCanvas(timeout: 0, delay: 0, hideSignals: [answer]).OutlivesConnection = true;
        disconnected.Dispatch(default);
        stage.Run(20);
        Assert.True(IsSeen && Blocks);
        answer.Dispatch();
        stage.Run(1);
        Assert.False(IsSeen || Blocks);
    }

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(false, true, 1)]
    [InlineData(true, false, 0)]
    public void A_request_without_an_answer_is_reported_once(bool isAnswered, bool isDisconnected, int expected)
    {
        int reports = 0;
        waiting.Unanswered += () => reports++;
        waiting.ShowCanvasWithHideSignals(answer);
        if (isAnswered) answer.Dispatch();
        if (isDisconnected) disconnected.Dispatch(default);
        stage.Run(20);
        Assert.Equal(expected, reports);
    }
}
