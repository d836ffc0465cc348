/*
 * Tests RoutineChain, which runs actions, pauses and linked chains one after the other and then
 * raises OnFinish, and the picture size of ScreenshotUtil. Each step adds a word to told and
 * OnFinish adds "end", so the list shows the order.
 */
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public sealed class ChainTests : IDisposable
{
    readonly Stage stage = new();
    readonly RoutineRunner runner;
    readonly List<string> told = [];
    readonly RoutineChain chain;

    public ChainTests()
    {
        runner = new(stage, new LogBook());
        chain = new(runner);
        chain.OnFinish += () => told.Add("end");
    }

    public void Dispose() => stage.Dispose();

    Action Tell(string what) => () => told.Add(what);

    [Fact]
    public void Actions_without_a_pause_are_done_before_the_start_returns()
    {
        chain.Add(Tell("one")).Link(new RoutineChain(runner).Add(Tell("two"))).Start();
        Assert.Equal(["one", "two", "end"], told);
    }

    [Theory]
    [InlineData(false, "one, two, end"), InlineData(true, "one, end")]
    public void A_pause_holds_up_what_follows_and_a_stop_is_heard_after_it(bool stop, string expected)
    {
        chain.Add(Tell("one")).Delay(0.3f).Add(Tell("two")).Start();
        stage.Run(0.2);
        Assert.Equal(["one"], told);
        // Comes at 0.2 seconds, within the pause of 0.3. "two" is dropped, but OnFinish is still
        // raised once the pause is over.
        if (stop) chain.Stop();
        stage.Run(0.2);
        Assert.Equal(expected, string.Join(", ", told));
    }

    [Fact]
    public void A_chain_can_be_a_step_of_another_one()
    {
        var inner = new RoutineChain(runner).Delay(0.3f).Add(Tell("inner"));
        // The outer chain waits for the whole inner routine, including its pause. Only the outer
        // one has an OnFinish listener, so there is one "end".
        chain.Add(inner.StartRoutine).Add(Tell("outer")).Start();
        stage.Run(0.2);
        Assert.Empty(told);
        stage.Run(0.2);
        Assert.Equal(["inner", "outer", "end"], told);
    }

    /// <summary>
    /// The longer side is limited to 1280: 720 * 1280 / 1281 is 719.4 and gives 719, while 1197 *
    /// 1280 / 2128 is exactly 720 and must not drop to 719. A limit of 3000 doesn't enlarge the
    /// picture.
    /// </summary>
    [Theory]
    [InlineData(1281, 720, 719)]
    [InlineData(2128, 1197, 720)]
    public void A_picture_of_the_window_has_the_size_that_was_asked_for(int width, int height, int smallHeight)
    {
        using var window = SkiaSharp.SKSurface.Create(new SkiaSharp.SKImageInfo(width, height));
        stage.Draw(window.Canvas, new(width, height));
        var sizes = new List<(int, int)>();
        foreach (int longest in new[] { 1280, 3000 })
            new ScreenshotUtil(stage, runner).TakeScreenshot(picture => sizes.Add((picture.Image.Width, picture.Image.Height)), longest);
        Assert.Empty(sizes);
        stage.Run(0.1);
        Assert.Equal([(1280, smallHeight), (width, height)], sizes);
    }
}
