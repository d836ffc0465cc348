/*
 * Checks prizes that fit 50 × level + 50, with the level held between 1 and 100: 37 gives 1,900.
 */
namespace Quellin.Game.Tests;

public class LevelUpTests
{
    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 100)]
    [InlineData(37, 1_900)]
    [InlineData(250, 5_050)]
    public void Level_prizes_rise_up_to_level_100(int level, int prize) => Assert.Equal(prize, LevelUpHelper.GetPrize(level));
}
