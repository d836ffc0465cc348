using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>How a game has ended.</summary>
/// <param name="players">Who sat at the table then, by seat.</param>
/// <param name="playerPosition">The seat from which the table is seen.</param>
/// <param name="isPlayer">False for who watches.</param>
public sealed record GameResultData(GameResultResponse response, User?[] players, bool isSolo, int playerPosition, bool isPlayer)
{
    public GameResult[] Results => response.results ?? [];

    /// <summary>Nothing for who watches.</summary>
    public GameResult? OwnResult => isPlayer ? response.ResultOf(playerPosition) : null;

    public User? PlayerAt(int seat) => players.ElementAtOrDefault(seat);
}
