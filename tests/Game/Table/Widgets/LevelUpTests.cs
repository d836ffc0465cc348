namespace Quellin.Game.Tests;

public class LevelUpTests
{
    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 100)]
    [InlineData(37, 1_900)]
    [InlineData(250, 5_050)]
    public void Prizes_grow_up_to_the_hundredth_level(int level, int prize) => Assert.Equal(prize, LevelUpHelper.GetPrize(level));
}
