/*
 * Checks how the chip counter animates balance changes, by stepping a bare stage in invented time.
 * Each test queues updates, runs 200 steps of 0.05, which is ten seconds, and looks at the label
 * with the difference and at the number finally shown.
 */
using Quellin.Look;

namespace Quellin.Game.Tests;

public class CurrencyCounterTests
{
    [Fact]
    public void Changes_of_the_balance_are_animated_one_after_the_other()
    {
        using var stage = new Stage();
        var counter = stage.Root.Add(new CurrencyCounter(Token.Chip, 176));
        var seen = new List<string>();
        counter.UpdateCurrency(1000, 2500, animate: true);
        // An update without a change must show no difference, which is why two texts are expected
        // from three updates.
        counter.UpdateCurrency(2500, 2500, animate: true);
        counter.UpdateCurrency(2500, 1500, animate: true);
        for (int i = 0; i < 200; i++)
        {
            stage.Step(0.05f);
            // A text is noted when it differs from the last one, so a label visible for many steps
            // counts once.
            if (counter.Find<Label>() is { Alpha: > 0 } difference && seen.LastOrDefault() != difference.Text) seen.Add(difference.Text);
        }
        Assert.Equal(["+1,500", "-1,000"], seen);
        Assert.Equal(1500, counter.Shown);
    }

    [Fact]
    public void A_gain_after_a_loss_is_shown_in_full()
    {
        using var stage = new Stage();
        var counter = stage.Root.Add(new CurrencyCounter(Token.Chip, 176));
        counter.UpdateCurrency(2500, 1500, animate: true);
        counter.UpdateCurrency(1500, 3000, animate: true);
        double seconds = 0;
        for (int i = 0; i < 200; i++)
        {
            stage.Step(0.05f);
            // Adds up the time at nearly full opacity: 30 steps make the required 1.5 seconds.
            if (counter.Find<Label>() is { Text: "+1,500", Alpha: > 0.9f }) seconds += 0.05;
        }
        Assert.InRange(seconds, 1.5, 2);
    }

    [Fact]
    public void A_balance_set_without_animation_replaces_running_animations()
    {
        using var stage = new Stage();
        var counter = stage.Root.Add(new CurrencyCounter(Token.Chip, 176));
        counter.UpdateCurrency(1000, 2500, animate: true);
        counter.UpdateCurrency(2500, 1500, animate: true);
        for (int i = 0; i < 200; i++)
        {
            // One second has passed by now, with the two animated changes queued. Neither may
            // overwrite 4000 later or leave its label visible.
            if (i == 20) counter.UpdateCurrency(1500, 4000, animate: false);
            stage.Step(0.05f);
        }
        Assert.Equal(4000, counter.Shown);
        Assert.Equal(0, counter.Find<Label>()!.Alpha);
    }
}
