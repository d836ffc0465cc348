using Quellin.Protocol;

namespace Quellin.Game;

static class GameTypes
{
    /// <summary>The plain mode: thirteen cards for each, no jokers and no kitty.</summary>
    public static bool IsPlain(this GameType type) => type is GameType.Tamble or GameType.TambleSolo;
}
