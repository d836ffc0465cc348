using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>The result of a game.</summary>
/// <param name="players">The players at the end of the game, by seat.</param>
/// <param name="playerPosition">The seat at the bottom of the screen.</param>
/// <param name="isPlayer">False for a spectator.</param>
public sealed record GameResultData(GameResultResponse response, User?[] players, bool isSolo, int playerPosition, bool isPlayer)
{
    public GameResult[] Results => response.results ?? [];

    /// <returns>Null for a spectator.</returns>
    public GameResult? OwnResult => isPlayer ? response.ResultOf(playerPosition) : null;

    public User? PlayerAt(int seat) => players.ElementAtOrDefault(seat);
}
