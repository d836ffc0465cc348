/*
 * Runs an orbit of radius 100 and compares its rounded position: with Frequency 2 a quarter turn
 * takes half a second, a full turn two seconds.
 */
using Quellin.Engine;

namespace Quellin.Framework.Tests;

public sealed class OrbitTests
{
    [Theory]
    [InlineData(0.5, 0, 100)]
    [InlineData(1, -100, 0)]
    [InlineData(2, 100, 0)]
    public void The_position_follows_radius_and_frequency(double seconds, float x, float y)
    {
        using var stage = new Stage();
        var orbit = stage.Root.Add(new OrbitBehaviour { Radius = 100, Frequency = 2 });
        stage.Run(seconds);
        Assert.Equal((x, y), (MathF.Round(orbit.Position.X), MathF.Round(orbit.Position.Y)));
    }
}
