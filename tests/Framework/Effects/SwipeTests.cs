/*
 * Plays a finger on the stage with a press, moves and a release, and collects the directions that
 * SwipeBroadcaster sends through the signal.
 */
using Quellin.Engine;
using SkiaSharp;

namespace Quellin.Framework.Tests;

public class SwipeTests
{
    [Theory]
    [InlineData(300, 100, 310, 20, SwipeDirection.Up)]
    [InlineData(300, 300, 700, 380, SwipeDirection.Right)]
    [InlineData(300, 300, 340, 300, null)] // too short
    [InlineData(300, 450, 300, 200, null)] // began in the lower half
    public void A_swipe_is_reported_only_if_it_begins_in_the_upper_half(float x, float y, float toX, float toY, SwipeDirection? expected)
    {
        using var stage = new Stage();
        var told = new List<SwipeDirection>();
        var signal = new SwipeDetectedSignal();
        signal.Add(told.Add);
        _ = new SwipeBroadcaster(stage, signal);
        // The second swipe shows that the first leaves nothing behind, so an expected direction
        // must arrive twice.
        for (int i = 0; i < 2; i++)
        {
            stage.Press(new(x, y));
            // A quarter is exact as a float, so share reaches 1 and the fifth move ends at the
            // target.
            for (float share = 0; share <= 1; share += 0.25f)
            {
                stage.Move(new SKPoint(float.Lerp(x, toX, share), float.Lerp(y, toY, share)));
                stage.Step(0.02f);
            }
            stage.Release(new(toX, toY));
            stage.Step(0.02f);
        }
        Assert.Equal(expected is { } direction ? [direction, direction] : [], told);
    }
}
