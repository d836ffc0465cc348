namespace Quellin.Game;

public static class LevelUpHelper
{
    const int Highest = 100;

    /// <summary>The chips that a new level brings.</summary>
    public static int GetPrize(int level) => 50 * (Math.Clamp(level, 1, Highest) + 1);
}
