namespace Quellin.Game;

public static class LevelUpHelper
{
    const int Highest = 100;

    /// <summary>The chips that a player gets for reaching a level.</summary>
    public static int GetPrize(int level) => 50 * (Math.Clamp(level, 1, Highest) + 1);
}
