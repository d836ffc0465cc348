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
    public void A_change_while_it_counts_goes_on_from_what_is_shown_and_ends_on_the_last_amount()
    {
        counter.Animate(1_000, 2_000, 2);
        stage.Run(0.5);
        string before = shown[^1];
        counter.Animate(2_000, 1_500, 1);
        Assert.Equal(before, shown[^1]);
        stage.Run(5);
        Assert.Equal("1,500", shown[^1]);
        Assert.Empty(counter.Children); // the differences were removed
    }

    [Fact]
    public void Out_of_sight_it_shows_the_new_amount_at_once()
    {
        counter.Active = false;
        counter.Animate(1_000, 1_234_567_890, 2);
        Assert.Equal(["1.23 B"], shown);
    }
}
