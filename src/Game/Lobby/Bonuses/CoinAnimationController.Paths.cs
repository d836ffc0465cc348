using System.Numerics;
using Quellin.Wiring;

namespace Quellin.Game;

public sealed class PlayPathCoinAnimationSignal : Signal<CoinAnimationController.PathCoinAnimData, Action>;

public sealed partial class CoinAnimationController
{
    /// <summary>Coins that fly one after the other along a smooth way. Durations are in seconds.</summary>
    /// <param name="Path">Points that the coins pass; they start at the first.</param>
    /// <param name="ScaleDuration">Of a coin's growth, and again of its shrinking.</param>
    public sealed record PathCoinAnimData(Vector2[] Path, int CoinAmount, float DelayBetweenCoins, float Duration, float ScaleDuration,
        Func<float, float> Ease);
}
