/*
 * Gives a CoinTextAnimator a callback that collects the texts it shows, then compares the last
 * text or the whole list.
 */
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public sealed class CounterTests : IDisposable
{
    readonly Stage stage = new();
    readonly List<string> shown = [];
    readonly CoinTextAnimator counter;

    public CounterTests() => counter = stage.Root.Add(new CoinTextAnimator(shown.Add));

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_new_amount_while_counting_continues_from_the_shown_value()
    {
        counter.Animate(1_000, 2_000, 2);
        stage.Run(0.5);
        string before = shown[^1];
        counter.Animate(2_000, 1_500, 1);
        // The count is still under way, so the new start value 2,000 must not appear.
        Assert.Equal(before, shown[^1]);
        stage.Run(5);
        Assert.Equal("1,500", shown[^1]);
        Assert.Empty(counter.Children); // the differences were removed
    }

    [Fact]
    public void A_hidden_counter_shows_the_new_amount_at_once()
    {
        counter.Active = false;
        counter.Animate(1_000, 1_234_567_890, 2);
        // The exact list proves that no values in between were shown.
        Assert.Equal(["1.23 B"], shown);
    }
}
